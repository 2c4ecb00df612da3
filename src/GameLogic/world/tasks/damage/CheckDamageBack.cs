using System.Numerics;

namespace GameLogic.Client;

/// <summary>Throws the unit back when a blow wants that. Nothing hits it on the way.</summary>
public class CheckDamageBack : CheckDamageBase
{
    /// <summary>In frames.</summary>
    private const int MAX_COUNT = 20;

    private Vector3 m_beatBackPos;
    private float m_beatBackSpeed;
    private int m_count;

    protected override void DamageStart() => API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK_BACK, ReceivedEvent);

    protected override void DamageEnd() => API.NetEvent.Remove(NetEventId.SERVER_CLIENT_ATTACK_BACK, ReceivedEvent);

    protected override void ReceivedEvent(VarStore varStore)
    {
        if (varStore.GetString() != m_dynamicUnit.unitId || m_dynamicUnit.beAttackFly)
        {
            return;
        }
        base.ReceivedEvent(varStore);
        Vector3 place = Transform.Position;
        Vector3 away = Maths.Normalize(place - varStore.GetVector3()) with { Y = 0f };
        m_beatBackPos = place + away * varStore.GetFloat();
        m_beatBackSpeed = varStore.GetFloat();
        m_count = 0;
        m_dynamicUnit.BeAttackFly(true);
    }

    protected override TreeStatus OnDamageUpdate()
    {
        if (m_count >= MAX_COUNT || BehaviorUtils.MovePosition(Transform.Position, ref m_beatBackPos, m_beatBackSpeed, out Vector3 next))
        {
            return TreeStatus.Success;
        }
        Transform.Position = next;
        m_count++;
        return TreeStatus.Running;
    }

    protected override void Restore() => m_dynamicUnit.BeAttackFly(false);
}
