using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>
/// Runs the game's scripts. Each panel, cell or service that is written as a script gets globals of its own, which fall
/// back to those of all; there "this" is the object for which the script works.
/// </summary>
public class XLuaManager : Singler<XLuaManager>, ISingler, IUpdate
{
    private LuaMachine? m_mLuaEnv;

    public virtual void OnInit() => UpdateManager.Ins.Add(this);

    /// <summary>Starts the script machine and runs what comes before all other scripts.</summary>
    public void InitLuaEnv()
    {
        try
        {
            m_mLuaEnv = new LuaMachine(name => LoadLuaFile(StringUtils.Combine(ResourceDefine.LUA_ROOT_PATH, name)));
            Run(m_mLuaEnv, ResourceDefine.LUA_GLOBAL_PATH, "Global.lua");
            Run(m_mLuaEnv, ResourceDefine.LUA_XLUA_HOTFIX_PATH, "HotfixMain.lua");
        }
        catch (Exception failure)
        {
            LogUtils.Error("XLuaManager::InitLuaEnv exception => ", failure.Message);
        }
    }

    /// <summary>Whether the scripts' patches are missing: "HotfixMain.lua" replaces this method by one that returns false.</summary>
    public bool CheckHotfix() => true;

    public virtual void Update() => m_mLuaEnv?.Tick();

    public void Destroy()
    {
        UpdateManager.Ins.Remove(this);
        DisposeLuaEnv();
    }

    /// <summary>Starts the scripts anew, with all patches.</summary>
    public void Restart()
    {
        DisposeLuaEnv();
        InitLuaEnv();
    }

    public LuaIPanel? CreatePanel(string luaName) =>
        Create(ResourceDefine.LUA_ROOT_MODULE, luaName, static (scriptEnv, luaKey) => new LuaIPanel(scriptEnv, luaKey));

    public LuaSubIPanel? CreateSubPanel(string luaName) =>
        Create(ResourceDefine.LUA_ROOT_MODULE, luaName, static (scriptEnv, luaKey) => new LuaSubIPanel(scriptEnv, luaKey));

    /// <summary>Puts a cell that is written in a script on the row of a list.</summary>
    public LuaScrollCell? CreateScrollCell(string luaName, SceneObject row) => Create(ResourceDefine.LUA_ROOT_MODULE, luaName, (scriptEnv, luaKey) =>
    {
        LuaScrollCell cell = row.AddComponent<LuaScrollCell>();
        cell.InitLuaEnv(scriptEnv, luaKey);
        return cell;
    });

    // Each of these runs the script of something that exists already, and gives the script's globals.
    public LuaTable? CreateLuaPanelServiceEvn(string luaName, LuaPanelService service, ref string luaKey) =>
        RunFor(service, ResourceDefine.LUA_ROOT_MODULE, luaName, ref luaKey);

    public LuaTable? CreateLuaSceneServiceEvn(string luaName, LuaSceneService service, ref string luaKey) =>
        RunFor(service, ResourceDefine.LUA_SCENE_SERVICE_PATH, luaName, ref luaKey);

    public LuaTable? CreateLuaDataServiceEvn(string luaName, LuaDataService service, ref string luaKey) =>
        RunFor(service, ResourceDefine.LUA_DATA_SERVICE_PATH, luaName, ref luaKey);

    public LuaTable? CreateLuaManagerEvn(string luaName, ILuaManager manager, ref string luaKey) =>
        RunFor(manager, ResourceDefine.LUA_MANAGER_PATH, luaName, ref luaKey);

    private LuaTable? RunFor(object owner, string folder, string luaName, ref string luaKey)
    {
        LuaTable? scriptEnv = CreateLuaEvn(folder, luaName, ref luaKey);
        if (scriptEnv is not null)
        {
            scriptEnv["this"] = owner;
        }
        return scriptEnv;
    }

    /// <summary>Runs a script for a new object, which becomes the script's "this".</summary>
    private T? Create<T>(string folder, string luaName, Func<LuaTable, string, T> make, [CallerMemberName] string operation = "") where T : class
    {
        string luaKey = "";
        if (CreateLuaEvn(folder, luaName, ref luaKey) is not { } scriptEnv)
        {
            return null;
        }
        try
        {
            T made = make(scriptEnv, luaKey);
            scriptEnv["this"] = made;
            return made;
        }
        catch (Exception failure)
        {
            LogUtils.Error("XLuaManager::", operation, " exception => ", failure.Message);
            return null;
        }
    }

    /// <summary>Runs a script with globals of its own, and gives these.</summary>
    /// <param name="luaKey">Becomes the script's name without its folders.</param>
    private LuaTable? CreateLuaEvn(string path, string luaName, ref string luaKey)
    {
        try
        {
            if (m_mLuaEnv is null)
            {
                throw new InvalidOperationException("The scripts have not been started.");
            }
            string luaPath = StringUtils.Combine(path, luaName, ".lua");
            string text = LoadLuaFile(luaPath);
            luaKey = Path.GetFileNameWithoutExtension(luaPath);
            LuaTable scriptEnv = m_mLuaEnv.NewEnvironment();
            m_mLuaEnv.Run(text, luaKey, scriptEnv);
            return scriptEnv;
        }
        catch (Exception failure)
        {
            LogUtils.Error("XLuaManager::CreateLuaEvn exception => ", failure.Message);
            return null;
        }
    }

    private void DisposeLuaEnv()
    {
        if (m_mLuaEnv is null)
        {
            return;
        }
        try
        {
            Run(m_mLuaEnv, ResourceDefine.LUA_XLUA_HOTFIX_PATH, "HotfixDispose.lua");
            m_mLuaEnv.Dispose();
            m_mLuaEnv = null;
        }
        catch (Exception failure)
        {
            LogUtils.Error("XLuaManager::DisposeLuaEnv exception => ", failure.Message);
        }
    }

    private static void Run(LuaMachine machine, string folder, string file) => machine.Run(LoadLuaFile(StringUtils.Combine(folder, file)), $"{file} chunk");

    /// <summary>The text of a script. A missing one is logged and counts as empty.</summary>
    private static string LoadLuaFile(string luaPath)
    {
        TextAsset? script = AssetSystem.Ins.LoadAsset<TextAsset>(luaPath, isResident: true);
        if (script == null)
        {
            LogUtils.Error("XLuaManager::LoadLuaFile load failed => ", luaPath);
            return "";
        }
        return script.Text;
    }
}
