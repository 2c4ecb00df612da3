namespace GameLogic.UI;

public class SceneService : LuaServiceBaseManager
{
    public override void LuaOpen(string luaName, VarStore? varStore = null) => Open(luaName, varStore, LuaCreate<LuaSceneService>);
}
