namespace GameLogic.UI;

/// <summary>A scene's service as a script.</summary>
public class LuaSceneService : LuaService
{
    protected override LuaTable? RunScript(ref string luaKey) => XLuaManager.Ins.CreateLuaSceneServiceEvn(LuaName, this, ref luaKey);
}
