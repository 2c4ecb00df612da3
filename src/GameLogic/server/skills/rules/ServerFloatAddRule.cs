/*
 * Keeps one sum of flat amounts and one of percentages beside a base value, and combines them only
 * when the result is read after a change. Push and Pop both go through Change, which marks the
 * result dirty.
 */
namespace GameLogic.Server;

public class ServerFloatAddRule(float baseValue) : ServerSkillPropRuleBase
{
    private readonly float m_baseValue = baseValue;

    // In doubles sums of floats are exact, so a modifier that is removed leaves no rounding error.
    private double m_addPart;
    private double m_multiplyPart;
    private float m_result;

    public virtual float result
    {
        get
        {
            if (IsDirty())
            {
                // Base 10 with ADD 5 and MULTIPLY 0.2 gives 15 * 1.2 = 18. A multiply part of -1.5
                // stops at LowestFactor.
                m_result = (m_baseValue + (float)m_addPart) * Math.Max(LowestFactor, 1f + (float)m_multiplyPart);
                ResetDirty();
            }
            return m_result;
        }
    }

    protected virtual float LowestFactor => 0f;

    public void Push(int key, float value) => Change(key, value);

    /// <summary>
    /// Needs the same key and value as the Push that it undoes, since only the sums are kept.
    /// </summary>
    public void Pop(int key, float value) => Change(key, -value);

    public void Clear()
    {
        m_addPart = m_multiplyPart = 0d;
        SetDirty();
    }

    private void Change(int key, float value)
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
}

/// <summary>A number that percentages never lower below a quarter.</summary>
public class ServerUpperLimitFloatRule(float baseValue) : ServerFloatAddRule(baseValue)
{
    public const float LOWEST_FACTOR = 0.25f;

    protected override float LowestFactor => LOWEST_FACTOR;
}
