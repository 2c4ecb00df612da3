namespace GameLogic.UI;

/// <summary>The script that handles every scene change.</summary>
public class LuaSceneManager : LuaManager<ILuaSceneManager>, ILuaSceneManager
{
    public const string LUA_NAME = "LuaSceneManager";

    public bool Create() => Create(LUA_NAME);

    public virtual void Init() => Tell(static script => script.Init());

    public virtual void OnLeaveScene(int type) => Tell(script => script.OnLeaveScene(type));

    /// <summary>The payload stays the caller's.</summary>
    public virtual void OnEnterScene(int type, VarStore? store) => Tell(script => script.OnEnterScene(type, store));

    public virtual void ResetGame() => Tell(static script => script.ResetGame());

    public virtual void GoBackLogin() => Tell(static script => script.GoBackLogin());
}
