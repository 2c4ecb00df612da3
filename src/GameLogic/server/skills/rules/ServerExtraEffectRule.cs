namespace GameLogic.Server;

/// <summary>Buffs that a skill may give to those whom it hits, each with its own chance.</summary>
public class ServerExtraEffectRule : ServerSkillPropRuleBase
{
    private readonly List<float> m_extraRatios = [];
    private readonly List<string> m_extraEffects = [];

    public List<float> extraRatios => m_extraRatios;

    public List<string> extraEffects => m_extraEffects;

    public void Push(float ratio, string effect)
    {
        if (!string.IsNullOrEmpty(effect))
        {
            m_extraRatios.Add(ratio);
            m_extraEffects.Add(effect);
        }
    }

    /// <summary>Removes the first effect of this name with this chance.</summary>
    public void Pop(float ratio, string effect)
    {
        for (int i = 0; i < m_extraEffects.Count; i++)
        {
            if (m_extraEffects[i] == effect && IsSame(m_extraRatios[i], ratio))
            {
                m_extraRatios.RemoveAt(i);
                m_extraEffects.RemoveAt(i);
                return;
            }
        }
    }

    public void Clear()
    {
        m_extraRatios.Clear();
        m_extraEffects.Clear();
    }

    private static bool IsSame(float a, float b) => Math.Abs(a - b) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8f * float.Epsilon);
}
