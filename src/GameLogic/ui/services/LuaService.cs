using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>A service that is written as a script. Each step is first taken by the service itself, then by the script.</summary>
public abstract class LuaService : BaseService
{
    protected string LuaName = "";
    protected ILuaService? m_LuaRef;
    protected LuaTable? m_Self;

    /// <summary>What the script's Create has returned.</summary>
    public LuaTable? Self => m_Self;

    /// <summary>The name of the script.</summary>
    public override string ToString() => LuaName;

    /// <summary>Creates the service of a script.</summary>
    public virtual bool Create(string luaName)
    {
        LuaName = luaName;
        if (!Create())
        {
            return false;
        }
        try
        {
            string luaKey = "";
            m_LuaRef = (RunScript(ref luaKey)?[luaKey] as LuaTable)?.As<ILuaService>();
            return m_LuaRef is not null && m_LuaRef.Create(ref m_Self);
        }
        catch (Exception failure)
        {
            LogUtils.Error(GetType().Name, "::Create exception => ", failure.Message);
            return false;
        }
    }

    public override bool Start(VarStore varStore) => base.Start(varStore) && Ask(script => script.Start(varStore));

    public override bool Stop() => base.Stop() && Ask(static script => script.Stop());

    public override bool Reset() => base.Reset() && Ask(static script => script.Reset());

    public override bool Destroy()
    {
        if (!base.Destroy())
        {
            return false;
        }
        bool isDone = Ask(static script => script.Destroy());
        m_LuaRef = null;
        m_Self = null;
        return isDone;
    }

    /// <summary>Runs the service's script and gives its globals.</summary>
    /// <param name="luaKey">Becomes the name of the script's table among them.</param>
    protected abstract LuaTable? RunScript(ref string luaKey);

    private bool Ask(Func<ILuaService, bool> ask, [CallerMemberName] string step = "")
    {
        try
        {
            return m_LuaRef is not null && ask(m_LuaRef);
        }
        catch (Exception failure)
        {
            LogUtils.Error("LuaService::", step, " exception => ", failure.Message);
            return false;
        }
    }
}
