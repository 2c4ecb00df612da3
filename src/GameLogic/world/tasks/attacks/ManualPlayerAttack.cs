/*
 * Chooses an opening in OnStart and plays it out in OnUpdate through fields that both share. Begin
 * notes the start time, from which the effect and the hit are timed, and sets the flag without
 * which OnUpdate fails. Each update then moves the hero, shows the effect and looks for hits until
 * they are reported; the end of the clip ends the task.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero strikes because the player wants it: at the nearest monster, after a leap at a farther one, or into the air.</summary>
public class ManualPlayerAttack : AttackBase
{
    private Player m_player = null!;
    private bool m_isTeleporting;
    private Vector3 m_teleportPos;

    public bool isTeleport { get; set; }

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float teleportSpeedValue { get; set; } = 10f;

    [RowOf(typeof(AssetsInfo))]
    public string teleportEffectName { get; set; } = "";

    public bool isAutoLookAtTarget { get; set; } = true;

    protected override void OnAwake()
    {
        base.OnAwake();
        m_player = GetComponent<Player>()!;
    }

    protected override void OnStart()
    {
        if (m_player.IsPlaying(animationName))
        {
            // Without Begin the flag m_isPlayAnim stays false, so OnUpdate fails and the running
            // clip is not restarted.
            return;
        }
        int reach = m_player.unitProp.attackRangeValue;
        if (UnitManager.Ins.GetNearstEnemy(Transform, reach, out Monster? near, out _))
        {
            Begin(isAutoLookAtTarget ? near : null);
            // Begin has stored its argument, which is null when the hero does not turn by himself,
            // so the target is set again after it.
            m_attackTargetObj = near;
            m_isAnimationMove = false;
        }
        else if (isTeleport && UnitManager.Ins.GetTeleportTarget(Transform.Position, reach, ((PlayerProp)m_player.unitProp).teleportValue, out Monster? far))
        {
            // Stops short by both radii plus the margin of 0.2 in GetTeleportPos: radii of 0.5 and
            // 0.5 end the leap 1.2 from the monster's centre.
            m_teleportPos = BehaviorUtils.GetTeleportPos(Transform.Position, far.Transform.Position, far.radius + m_player.radius);
            m_isTeleporting = true;
            Begin(far);
            BehaviorUtils.PlayEffect(m_player, teleportEffectName);
        }
        else
        {
            Begin(null);
            m_isAnimationMove = animationMoveDis > 0f;
            m_tarMovePos = Transform.Position + Transform.DirectionToWorld(animationDire) * animationMoveDis;
        }
        m_player.PlayAnimation(animationName);
        base.OnStart();
    }

    protected override TreeStatus OnUpdate()
    {
        if (!m_isPlayAnim)
        {
            return TreeStatus.Failure;
        }
        if (m_isTeleporting)
        {
            m_isTeleporting = !BehaviorUtils.MovePosition(Transform.Position, ref m_teleportPos, teleportSpeedValue, out Vector3 next);
            // On arrival next is only the default vector, so the hero keeps his place; writing it
            // would put him at the world's origin.
            Transform.Position = m_isTeleporting ? next : Transform.Position;
        }
        PlayEffect(effectName);
        MoveToward();
        if (!m_isPlayHud)
        {
            // Hits are searched anew each update, so those reported are the ones in range when the
            // hit time has passed, not at the start.
            List<DynamicUnit> units = ListPool<DynamicUnit>.Get();
            UnitManager.Ins.GetHitUnits(Transform, hitRange, typeof(Monster), ref units);
            SendAllEvent(units);
            ListPool<DynamicUnit>.Release(units);
        }
        return m_player.IsPlaying(animationName) ? TreeStatus.Running : TreeStatus.Success;
    }
}
