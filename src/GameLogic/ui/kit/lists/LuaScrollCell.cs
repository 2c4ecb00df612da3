namespace GameLogic.UI.Kit;

/// <summary>What the script of a cell offers.</summary>
public interface ILuaScrollCell
{
    void Init();

    void SetData(object? value);

    void ClearData();

    void Destroy();
}

/// <summary>A cell whose behaviour is written in a script.</summary>
public class LuaScrollCell : SharpScrollCell, ILuaElements
{
    private ILuaScrollCell? m_LuaCell;

    /// <summary>The name of the script and of its table.</summary>
    public string LuaName { get; private set; } = "";

    SceneObject? ILuaElements.Elements => SceneObject;

    string ILuaElements.ElementsName => LuaName;

    protected override string LogName => LuaName;

    /// <summary>Takes the script by its globals.</summary>
    public void InitLuaEnv(LuaTable scriptEnv, string luaName)
    {
        LuaName = luaName;
        m_LuaCell = (scriptEnv[luaName] as LuaTable)?.As<ILuaScrollCell>();
    }

    public override void Init() => m_LuaCell?.Init();

    public override void SetData(object? data)
    {
        base.SetData(data);
        m_LuaCell?.SetData(data);
    }

    public override void ClearData()
    {
        m_LuaCell?.ClearData();
        base.ClearData();
    }

    public override void Destroy()
    {
        ILuaScrollCell? script = m_LuaCell;
        m_LuaCell = null;
        ((ILuaElements)this).RemoveListeners();
        script?.Destroy();
    }
}
