namespace GameLogic.Server;

/// <summary>A skill's numbers by its table row, and the modifiers that change them.</summary>
public class ServerDynamicSkillProp(SkillInfo info) : IServerSkillProp
{
    private readonly ServerFloatAddRule m_needMpRule = new(info.needMP);
    private readonly ServerElementTypeRule m_elementType = new(info.elementType);
    private readonly ServerUpperLimitFloatRule m_coolDown = new(info.coolDown);
    private readonly ServerExtraEffectRule m_extraEffects = new();

    /// <summary>In the order in which they came.</summary>
    private readonly List<ServerBuffInfoBase> m_serverSkillBuffs = [];

    // Below 0 a cast would give mana.
    public int needMP => Math.Max(0, (int)m_needMpRule.result);

    public float[] elementType => m_elementType.result;

    public float coolDown => Math.Max(0f, m_coolDown.result);

    public List<float> extraEffectRatios => m_extraEffects.extraRatios;

    public List<string> extraEffects => m_extraEffects.extraEffects;

    /// <summary>False when the modifier is there already.</summary>
    public bool AddSkillBuff(ServerBuffInfoBase buff)
    {
        if (m_serverSkillBuffs.Contains(buff))
        {
            return false;
        }
        Push(buff);
        m_serverSkillBuffs.Add(buff);
        return true;
    }

    /// <summary>False when there is no such modifier.</summary>
    public bool RemoveSkillBuff(ServerBuffInfoBase buff)
    {
        if (!m_serverSkillBuffs.Remove(buff))
        {
            return false;
        }
        m_needMpRule.Pop(buff.needMPKey, buff.needMPVaule);
        m_elementType.Pop(buff.uniqueId, buff.elementTypeKey, buff.elementTypeRatio, buff.elementTypeValue);
        m_coolDown.Pop(buff.coolDownKey, buff.coolDownVaule);
        m_extraEffects.Pop(buff.extraEffectRatio, buff.extraEffect);
        return true;
    }

    /// <summary>Reads all modifiers again, whose values may have changed.</summary>
    public void RefreshSkillBuff()
    {
        ClearRules();
        foreach (ServerBuffInfoBase buff in m_serverSkillBuffs)
        {
            Push(buff);
        }
    }

    public void ClearSkillBuff()
    {
        m_serverSkillBuffs.Clear();
        ClearRules();
    }

    private void Push(ServerBuffInfoBase buff)
    {
        m_needMpRule.Push(buff.needMPKey, buff.needMPVaule);
        m_elementType.Push(buff.uniqueId, buff.elementTypeKey, buff.elementTypeRatio, buff.elementTypeValue);
        m_coolDown.Push(buff.coolDownKey, buff.coolDownVaule);
        m_extraEffects.Push(buff.extraEffectRatio, buff.extraEffect);
    }

    private void ClearRules()
    {
        m_needMpRule.Clear();
        m_elementType.Clear();
        m_coolDown.Clear();
        m_extraEffects.Clear();
    }
}
