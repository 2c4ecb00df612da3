namespace GameLogic.UI;

/// <summary>The script that opens and closes the data services which are written as scripts.</summary>
public class LuaDataManager : LuaManager<ILuaDataManager>, ILuaDataManager
{
    public const string LUA_NAME = "LuaDataServiceManager";

    public bool Create() => Create(LUA_NAME);

    public void LoginOpen() => Tell(static script => script.LoginOpen());

    public void LoginClose() => Tell(static script => script.LoginClose());

    public void OpenEntryService() => Tell(static script => script.OpenEntryService());

    public void CloseEntryService() => Tell(static script => script.CloseEntryService());

    public void Reset() => Tell(static script => script.Reset());
}
