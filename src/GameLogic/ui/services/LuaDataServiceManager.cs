namespace GameLogic.UI;

/// <summary>The services that keep the player's data.</summary>
public abstract class LuaDataServiceManager : LuaServiceBaseManager
{
    public override void LuaOpen(string luaName, VarStore? varStore = null) => Open(luaName, varStore, LuaCreate<LuaDataService>);
}
