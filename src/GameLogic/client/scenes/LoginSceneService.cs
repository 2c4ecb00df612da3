using GameLogic.Screens;
using Launch.Lua;

namespace GameLogic.Client;

/// <summary>The scene in which the player logs in. New announcements come first.</summary>
public class LoginSceneService : BaseService
{
    [RowOf(typeof(SoundInfo))] private const int MUSIC = 10001;

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        API.Sound.PlayBGSound(MUSIC);
        if (Config.IsShowAnnouncement())
        {
            API.UIService.Open<BillboardPanelService>(null);
        }
        API.UIService.Open<LoginPanelService>(null);
        API.Sdk.Umeng.Collect(UmengColloct.GAME_ENTER_LOGIN_SCENE);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        API.UIService.Close<LoginPanelService>();
        return true;
    }
}
