namespace GameLogic.UI;

/// <summary>Keeps services that are written as scripts, by the names of these.</summary>
public abstract class LuaServiceBaseManager : ServiceBaseManager
{
    /// <summary>Creates the service of a script where there is none, and starts it. The payload stays the caller's.</summary>
    public abstract void LuaOpen(string luaName, VarStore? varStore = null);

    /// <summary>Stops the service and destroys it, as far as it is there.</summary>
    public virtual void LuaClose(string luaName) => Close(luaName);

    public bool LuaStateRunning(string luaName) => StateRunning(luaName);

    public bool LuaStateStoped(string luaName) => StateStoped(luaName);

    public bool LuaStateDestroied(string luaName) => StateDestroied(luaName);

    public BaseService? LuaGet(string luaName) => Get(luaName);

    protected bool LuaCreate<T>(string luaName) where T : LuaService, new() => Create(luaName, static name =>
    {
        T service = new();
        return service.Create(name) ? service : null;
    });
}
