using Launch.Lua;

namespace GameLogic.Client;

/// <summary>The scene in which the player logs in.</summary>
public class LoginSceneService : BaseService
{
    private const int MUSIC = 10001;

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        API.Sound.PlayBGSound(MUSIC);
        API.Sdk.Umeng.Collect(UmengColloct.GAME_ENTER_LOGIN_SCENE);
        return true;
    }
}
