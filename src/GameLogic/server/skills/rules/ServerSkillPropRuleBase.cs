namespace GameLogic.Server;

/// <summary>How one number of a skill comes about. The result is only calculated when somebody asks after a change.</summary>
public abstract class ServerSkillPropRuleBase
{
    /// <summary>Adds the value to the base.</summary>
    protected const int ADD = 1;

    /// <summary>Adds the value to the factor, which begins with 1.</summary>
    protected const int MULTIPLY = 3;

    /// <summary>Turns a share of one element into another.</summary>
    protected const int CONVERT = 5;

    protected bool m_isDirty = true;

    public void SetDirty() => m_isDirty = true;

    public void ResetDirty() => m_isDirty = false;

    public bool IsDirty() => m_isDirty;
}
