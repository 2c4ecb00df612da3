namespace GameLogic.UI;

/// <summary>A screen's service as a script.</summary>
public class LuaPanelService : LuaService
{
    protected override LuaTable? RunScript(ref string luaKey) => XLuaManager.Ins.CreateLuaPanelServiceEvn(LuaName, this, ref luaKey);
}
