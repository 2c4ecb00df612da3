/*
 * Carries the hero to a point just short of the monster that sharedTargetUnit holds. OnStart fixes
 * endPos on the line between both and starts the clip and the effect; OnUpdate warps the agent
 * step by step until MovePosition reports the end, and OnEnd calls Idel. The end point does not
 * follow a monster that moves; only the hero's gaze does.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero leaps at the chosen monster.</summary>
public class PlayerTeleport : ActionTask
{
    private Player m_player = null!;
    private NavigationAgent m_navMeshAgent = null!;
    private Vector3 endPos;

    public SharedUnit sharedTargetUnit { get; set; } = new();

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float TeleportValue { get; set; }

    public string animationName { get; set; } = "";

    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    /// <summary>How far from the middle of the monster a leap ends.</summary>
    public static float GetStopDistance(Player player, Monster target) => (target.radius + player.radius) * 2f;

    protected override void OnAwake()
    {
        m_player = GetComponent<Player>()!;
        m_navMeshAgent = GetComponent<NavigationAgent>()!;
    }

    protected override void OnStart()
    {
        if (sharedTargetUnit.Value is not Monster target)
        {
            return;
        }
        Vector3 goal = target.Transform.Position with { Y = 0f };
        // Two radii of 0.5 give a stop distance of 2: from x = 10 towards a monster at x = 4 he
        // lands at x = 6, on his own side of it.
        endPos = goal + Maths.Normalize(Transform.Position with { Y = 0f } - goal) * GetStopDistance(m_player, target);
        m_player.Teleport();
        m_player.PlayAnimation(animationName);
        BehaviorUtils.PlayEffect(m_player, effectName);
    }

    protected override TreeStatus OnUpdate()
    {
        // With no monster in the variable the task ends at once, as OnStart has then set no end
        // point.
        if (sharedTargetUnit.Value is not Monster)
        {
            return TreeStatus.Success;
        }
        // One that dies meanwhile waits in its pool, far away.
        DynamicUnit? target = sharedTargetUnit.living;
        if (target != null)
        {
            BehaviorUtils.LookAt(Transform, target.Transform.Position);
        }
        if (BehaviorUtils.MovePosition(Transform.Position, ref endPos, TeleportValue, out Vector3 next))
        {
            return TreeStatus.Success;
        }
        m_navMeshAgent.Warp(next);
        return TreeStatus.Running;
    }

    protected override void OnEnd() => m_player.Idel();
}
