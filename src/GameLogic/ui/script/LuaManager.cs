using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>A script with callbacks for events of a part of the game. Its errors are logged and stop nothing else.</summary>
public abstract class LuaManager<T> : ILuaManager where T : class, ILuaManager
{
    private T? m_LuaRef;
    private LuaTable? m_Self;

    /// <summary>What the script's Create has returned.</summary>
    public LuaTable? Self => m_Self;

    /// <summary>Not used here: this step belongs to the script.</summary>
    public virtual bool Create(ref LuaTable? self) => false;

    public virtual void Destory() => Tell(static script => script.Destory());

    /// <summary>Runs the script; false when it is missing or its Create returns false. The latter still gets all callbacks.</summary>
    protected bool Create(string luaName)
    {
        try
        {
            string luaKey = "";
            m_LuaRef = (XLuaManager.Ins.CreateLuaManagerEvn(luaName, this, ref luaKey)?[luaKey] as LuaTable)?.As<T>();
            return m_LuaRef is not null && m_LuaRef.Create(ref m_Self);
        }
        catch (Exception failure)
        {
            Complain("Create", failure);
            return false;
        }
    }

    protected void Tell(Action<T> tell, [CallerMemberName] string what = "")
    {
        try
        {
            if (m_LuaRef is not null)
            {
                tell(m_LuaRef);
            }
        }
        catch (Exception failure)
        {
            Complain(what, failure);
        }
    }

    private void Complain(string what, Exception failure) => LogUtils.Error(GetType().Name, "::", what, " exception => ", failure.Message);
}
