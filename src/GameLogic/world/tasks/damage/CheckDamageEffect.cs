namespace GameLogic.Client;

/// <summary>Shows on the unit that a blow has hit it. Blows without a skill look like the last one that had one.</summary>
public class CheckDamageEffect : CheckDamageBase
{
    // When a crowd is hit, more lights would only add up to a white picture.
    private const int MOST_AT_ONCE = 10;
    private const float AT_ONCE_SECONDS = 0.1f;

    private static double s_firstTime;
    private static int s_shown;

    private bool m_beDamage;
    private float m_currTime;

    /// <summary>The clip for blows that shake the unit.</summary>
    public string animationName { get; set; } = "";

    public string effectName { get; set; } = "";

    /// <summary>Seconds from the server's word to the reaction.</summary>
    public float delayTime { get; set; } = -1f;

    public Slot slot { get; set; } = Slot.SelfBody;

    public bool isActiveDamageAnimation { get; set; }

    protected override void DamageStart() => API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK, ReceivedEvent);

    protected override void DamageEnd() => API.NetEvent.Remove(NetEventId.SERVER_CLIENT_ATTACK, ReceivedEvent);

    protected override void ReceivedEvent(VarStore varStore)
    {
        varStore.GetString();
        if (varStore.GetString() != m_dynamicUnit.unitId)
        {
            return;
        }
        varStore.GetEnum();
        m_beDamage = varStore.GetBool();
        string skillId = varStore.GetString();
        if (skillId.Length > 0 && API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(skillId) is { } skill)
        {
            effectName = skill.hitEffect;
        }
        base.ReceivedEvent(varStore);
        m_currTime = (float)Time.Real;
    }

    protected override TreeStatus OnDamageUpdate()
    {
        if ((float)Time.Real - m_currTime <= delayTime)
        {
            return TreeStatus.Running;
        }
        if (m_beDamage && isActiveDamageAnimation)
        {
            m_dynamicUnit.PlayAnimation(animationName);
        }
        if (m_dynamicUnit is Player || HasRoom())
        {
            m_dynamicUnit.PlayHudEffect(effectName, m_dynamicUnit.GetModelSlot(slot));
        }
        return TreeStatus.Success;
    }

    private static bool HasRoom()
    {
        if (Time.Real - s_firstTime > AT_ONCE_SECONDS)
        {
            (s_firstTime, s_shown) = (Time.Real, 0);
        }
        return s_shown++ < MOST_AT_ONCE;
    }
}
