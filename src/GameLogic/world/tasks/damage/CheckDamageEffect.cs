using System.Numerics;

namespace GameLogic.Client;

/// <summary>Shows on the unit that a blow has hit it. Blows without a skill look like the last one that had one.</summary>
public class CheckDamageEffect : CheckDamageBase
{
    // When a crowd is hit, one light for several neighbours says as much. More would only add up to a white picture.
    private const float ROOM = 2.4f;
    private const float ROOM_SECONDS = 0.15f;

    /// <summary>The least seconds between two hit effects on the hero, who must stay visible.</summary>
    private const float HERO_SECONDS = 0.7f;

    /// <summary>Where the last lights were, and when. The oldest is the next to be replaced, so there are never more at once.</summary>
    private static readonly (Vector3 Place, double Time)[] s_lights = new (Vector3, double)[8];

    private static int s_oldest;
    private static double s_heroTime;

    private bool m_beDamage;
    private float m_currTime;

    /// <summary>The clip for blows that shake the unit.</summary>
    public string animationName { get; set; } = "";

    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    /// <summary>Seconds from the server's answer to the reaction.</summary>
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
            m_dynamicUnit.hurtSkill = skill;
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
        if (m_dynamicUnit is Player ? IsTimeForHero() : HasRoom(Transform.Position))
        {
            m_dynamicUnit.PlayHudEffect(effectName, m_dynamicUnit.GetModelSlot(slot));
        }
        return TreeStatus.Success;
    }

    private static bool IsTimeForHero()
    {
        if (Time.Real - s_heroTime < HERO_SECONDS)
        {
            return false;
        }
        s_heroTime = Time.Real;
        return true;
    }

    private static bool HasRoom(Vector3 place)
    {
        double recent = Time.Real - ROOM_SECONDS;
        foreach ((Vector3 other, double time) in s_lights)
        {
            if (time > recent && MathUtils.Distance2D(place, other) < ROOM)
            {
                return false;
            }
        }
        if (s_lights[s_oldest].Time > recent)
        {
            return false;
        }
        s_lights[s_oldest] = (place, Time.Real);
        s_oldest = (s_oldest + 1) % s_lights.Length;
        return true;
    }
}
