/*
 * Appends added texts to fixed base texts: Push and Pop change a separate list, and result
 * rebuilds the joined one when read after a change.
 */
namespace GameLogic.Server;

/// <summary>Texts to which others are added.</summary>
public class ServerStringAddRule(string[] baseValues) : ServerSkillPropRuleBase
{
    private readonly string[] m_baseValues = baseValues;
    private readonly List<string> m_addParts = [];
    private readonly List<string> m_result = [];

    /// <summary>The same list at every call.</summary>
    public List<string> result
    {
        get
        {
            if (IsDirty())
            {
                // Refilled in place, so a list that a caller has kept changes too.
                m_result.Clear();
                m_result.AddRange(m_baseValues);
                m_result.AddRange(m_addParts);
                ResetDirty();
            }
            return m_result;
        }
    }

    public void Push(string[] values)
    {
        m_addParts.AddRange(values.Where(static value => !string.IsNullOrEmpty(value)));
        SetDirty();
    }

    public void Pop(string[] values)
    {
        foreach (string value in values)
        {
            // Takes out the first equal text only: one pushed twice remains once, and an absent
            // one is ignored.
            m_addParts.Remove(value);
        }
        SetDirty();
    }

    public void Clear()
    {
        m_addParts.Clear();
        // A list kept by a caller is empty from here until the next read brings the base texts
        // back.
        m_result.Clear();
        SetDirty();
    }
}
