namespace GameLogic.UI;

/// <summary>A part of the player's data that a script keeps. It tells of changes by events.</summary>
public class LuaDataService : LuaService, IEventDispatcher
{
    private readonly EventDispatcher m_Dispatcher = new();

    public override bool Destroy()
    {
        bool isDone = base.Destroy();
        if (isDone)
        {
            m_Dispatcher.Destroy();
        }
        return isDone;
    }

    public virtual void AddEventListener(int type, OnBubbleEventHandler function) => m_Dispatcher.AddEventListener(type, function);

    public virtual bool DispatchEvent(int eventId, VarStore? varStore) => m_Dispatcher.DispatchEvent(eventId, varStore);

    public virtual bool HasEventListener(int type) => m_Dispatcher.HasEventListener(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler function) => m_Dispatcher.RemoveEventListener(type, function);

    public virtual void RemoveEventListeners() => m_Dispatcher.RemoveEventListeners();

    protected override LuaTable? RunScript(ref string luaKey) => XLuaManager.Ins.CreateLuaDataServiceEvn(LuaName, this, ref luaKey);
}
