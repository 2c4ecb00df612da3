/*
 * Moves the unit towards a point beside the monster that OnStart fixes once, while OnUpdate keeps
 * turning it to where the monster is now. Hits are looked for along the way until SendAllEvent has
 * reported them. The task succeeds on arrival, whether or not the clip still plays, and also when
 * the chosen unit is no Monster.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The unit leaps at the chosen monster and strikes on the way.</summary>
public class PlayerTeleportAttack : AttackBase
{
    private Vector3 endPos;

    public SharedUnit sharedTargetUnit { get; set; } = new();

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float TeleportValue { get; set; }

    [RowOf(typeof(AssetsInfo))]
    public string TeleportEffectName { get; set; } = "";

    protected override void OnStart()
    {
        if (sharedTargetUnit.Value is not Monster target)
        {
            return;
        }
        endPos = BehaviorUtils.GetTeleportPos(Transform.Position, target.Transform.Position, target.radius + m_dynamicUnit.radius);
        // Begin is not called here, so the start time that PlayEffect and SendAllEvent count from
        // is set by hand.
        m_curTime = (float)Time.Real;
        m_dynamicUnit.Teleport();
        PlayAtOwnSpeed();
        BehaviorUtils.PlayEffect(m_dynamicUnit, TeleportEffectName);
        base.OnStart();
        LogUtils.Error("PlayerTeleportAttack::OnStart");
    }

    protected override TreeStatus OnUpdate()
    {
        if (sharedTargetUnit.Value is not Monster target)
        {
            return TreeStatus.Success;
        }
        BehaviorUtils.LookAt(Transform, target.Transform.Position);
        PlayEffect(effectName);
        if (!m_isPlayHud)
        {
            List<DynamicUnit> units = ListPool<DynamicUnit>.Get();
            GetUnits(ref units);
            SendAllEvent(units);
            ListPool<DynamicUnit>.Release(units);
        }
        // Each step covers a share of what is left: a TeleportValue of 10 and a frame of 0.02
        // seconds give a fifth. The steps shrink, and the leap counts as done within 0.2 of the
        // end. Where the floor ends earlier, endPos is moved to its edge.
        if (BehaviorUtils.MovePosition(Transform.Position, ref endPos, TeleportValue, out Vector3 next))
        {
            return TreeStatus.Success;
        }
        Transform.Position = next;
        return TreeStatus.Running;
    }

    protected override void OnEnd()
    {
        LogUtils.Error("PlayerTeleportAttack::OnEnd");
        base.OnEnd();
    }

    /// <summary>Adds those whom the attack hits.</summary>
    protected virtual void GetUnits<T>(ref List<T> units) where T : DynamicUnit => UnitManager.Ins.GetHitUnits(Transform, hitRange, typeof(Monster), ref units);
}
