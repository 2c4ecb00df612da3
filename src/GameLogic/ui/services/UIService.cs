namespace GameLogic.UI;

/// <summary>
/// The services of screens, and the order in which those were opened that one can go back from. The game's own are known
/// by the full names of their classes, the others by their scripts.
/// </summary>
public class UIService : LuaServiceBaseManager
{
    /// <summary>The screens that <see cref="Back"/> closes, the newest last. A screen may be in it several times.</summary>
    protected List<string> m_mStack { get; } = [];

    public override void Open<T>(VarStore? varStore)
    {
        if (OpenGround<T>(varStore))
        {
            m_mStack.Add(typeof(T).FullName!);
        }
    }

    /// <summary>Opens a screen and destroys the payload afterwards.</summary>
    public void OpenWith<T>(VarStore varStore) where T : BaseService
    {
        Open<T>(varStore);
        varStore.Destroy();
    }

    /// <summary>Opens a screen that <see cref="Back"/> does not close; false when it did not start or was running already.</summary>
    public bool OpenGround<T>(VarStore? varStore = null) where T : BaseService => Open(typeof(T).FullName!, varStore);

    public override void Close<T>()
    {
        bool isClosed = StateRunning<T>() && Stop<T>();
        if (StateStoped<T>())
        {
            isClosed |= Destroy<T>();
        }
        if (isClosed)
        {
            m_mStack.Remove(typeof(T).FullName!);
        }
    }

    public override void LuaOpen(string luaName, VarStore? varStore = null)
    {
        if (LuaOpenGround(luaName, varStore))
        {
            m_mStack.Add(luaName);
        }
    }

    /// <inheritdoc cref="OpenGround"/>
    public bool LuaOpenGround(string luaName, VarStore? varStore = null) => Open(luaName, varStore, LuaCreate);

    public bool LuaCreate(string luaName) => LuaCreate<LuaPanelService>(luaName);

    public bool LuaStart(string luaName) => Start(luaName, null);

    public bool LuaStop(string luaName) => Stop(luaName);

    public bool LuaDestroy(string luaName) => Destroy(luaName);

    /// <summary>Closes the screen that was opened last; false when there is none.</summary>
    public bool Back() => CloseAt(m_mStack.Count - 1);

    /// <summary>Closes all screens that <see cref="Back"/> would close, the oldest first.</summary>
    public void CloseAllPopService()
    {
        while (CloseAt(0))
        {
        }
    }

    /// <summary>Whether there is a screen for <see cref="Back"/> to close.</summary>
    public bool HasPopService() => m_mStack.Count > 0;

    /// <summary>Whether a screen runs that is not in the list. Without a list, whether there is any at all.</summary>
    public bool HasRunningService(string[]? CullingService)
    {
        if (CullingService is null or [])
        {
            return m_services.Count > 0;
        }
        foreach (string key in m_services.Keys)
        {
            if (!CullingService.Contains(key) && StateRunning(key))
            {
                LogUtils.Warning(key, "Has Running");
                return true;
            }
        }
        return false;
    }

    public override bool DestroyAllService()
    {
        bool isDone = base.DestroyAllService();
        if (isDone)
        {
            m_mStack.Clear();
        }
        return isDone;
    }

    private bool CloseAt(int index)
    {
        if ((uint)index >= (uint)m_mStack.Count)
        {
            return false;
        }
        string key = m_mStack[index];
        m_mStack.RemoveAt(index);
        Close(key);
        return true;
    }
}
