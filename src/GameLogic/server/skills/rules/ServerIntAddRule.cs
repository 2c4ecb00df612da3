/*
 * Applies whole-number modifiers to a base value: Push and Pop change two running sums, and result
 * combines them when read after a change.
 */
namespace GameLogic.Server;

public class ServerIntAddRule(int baseValue) : ServerSkillPropRuleBase
{
    private readonly int m_baseValue = baseValue;
    private int m_addPart;
    private int m_multiplyPart;
    private int m_result;

    public int result
    {
        get
        {
            if (IsDirty())
            {
                // Base 3 with ADD 2 and MULTIPLY 1 gives 2 * 5 = 10. Only the factor stops at 0; a
                // negative sum stays negative.
                m_result = Math.Max(0, m_multiplyPart + 1) * (m_baseValue + m_addPart);
                ResetDirty();
            }
            return m_result;
        }
    }

    public void Push(int key, int value)
    {
        if (key == ADD)
        {
            m_addPart += value;
        }
        else if (key == MULTIPLY)
        {
            m_multiplyPart += value;
        }
        SetDirty();
    }

    public void Pop(int key, int value) => Push(key, -value);

    public void Clear()
    {
        m_addPart = m_multiplyPart = 0;
        SetDirty();
    }
}
