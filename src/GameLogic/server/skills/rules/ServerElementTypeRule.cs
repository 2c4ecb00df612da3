namespace GameLogic.Server;

/// <summary>The elements of a skill's damage: all made stronger alike, then shares of some turned into others.</summary>
public class ServerElementTypeRule(float[] baseValue) : ServerSkillPropRuleBase
{
    private readonly float[] m_baseValue = baseValue;
    private readonly float[] m_result = new float[baseValue.Length];

    /// <summary>By the id of what brought them. They work one after the other, each on what the one before left.</summary>
    private readonly Dictionary<long, Operater> m_operaters = [];

    // A double for the same reason as in ServerFloatAddRule.
    private double m_multiplyPart;

    /// <summary>The same array at every call.</summary>
    public float[] result
    {
        get
        {
            if (IsDirty())
            {
                Calculate();
                ResetDirty();
            }
            return m_result;
        }
    }

    public void Push(long id, int key, float ratio, float[] values)
    {
        if (key == MULTIPLY)
        {
            m_multiplyPart += ratio;
        }
        else if (key == CONVERT && values.Length >= 2)
        {
            m_operaters[id] = new Operater((byte)values[0], (byte)values[1], ratio);
        }
        else if (key == CONVERT)
        {
            LogUtils.Warning("ServerIntensityRule::Push failed. elementType length less than 2.");
        }
        SetDirty();
    }

    public void Pop(long id, int key, float ratio, float[] values)
    {
        if (key == MULTIPLY)
        {
            m_multiplyPart -= ratio;
        }
        else if (key == CONVERT && values.Length >= 2)
        {
            m_operaters.Remove(id);
        }
        SetDirty();
    }

    public void Clear()
    {
        m_operaters.Clear();
        m_multiplyPart = 0d;
        SetDirty();
    }

    private void Calculate()
    {
        float factor = Math.Max(0f, 1f + (float)m_multiplyPart);
        for (int i = 0; i < m_result.Length; i++)
        {
            m_result[i] = m_baseValue[i] * factor;
        }
        foreach ((byte from, byte to, float share) in m_operaters.Values)
        {
            if (from < m_result.Length && to < m_result.Length)
            {
                float moved = share * m_result[from];
                m_result[from] = MathUtils.Round(Math.Max(0f, m_result[from] - moved), 1);
                m_result[to] = MathUtils.Round(Math.Max(0f, m_result[to] + moved), 1);
            }
        }
    }

    /// <summary>The element that gives, the one that receives, and the share that moves.</summary>
    private readonly record struct Operater(byte idx_0, byte idx_1, float coefficients);
}
