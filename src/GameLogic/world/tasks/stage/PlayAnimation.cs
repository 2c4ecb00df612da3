using System.Numerics;

namespace GameLogic.Client;

/// <summary>Plays a clip to its end, and can let the unit slide meanwhile. Loops only begin here.</summary>
public class PlayAnimation : ActionTask
{
    private DynamicUnit m_dynamicUnit = null!;
    private Vector3 m_tarMovePos;
    private bool m_isLoop;

    public string animationName { get; set; } = "";

    /// <summary>How far the unit slides.</summary>
    public float moveDistance { get; set; }

    /// <summary>Which share of the remaining way a second covers.</summary>
    public float moveSpeed { get; set; }

    /// <summary>Where it slides, as the unit sees it.</summary>
    public Vector3 direction { get; set; }

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>()!;

    protected override void OnStart()
    {
        m_tarMovePos = Transform.Position + Transform.DirectionToWorld(direction) * moveDistance;
        m_isLoop = m_dynamicUnit.IsLoop(animationName);
        m_dynamicUnit.PlayAnimation(animationName);
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_isLoop || !m_dynamicUnit.IsPlaying(animationName))
        {
            return TreeStatus.Success;
        }
        if (moveDistance > 0f && !BehaviorUtils.MovePosition(Transform.Position, ref m_tarMovePos, moveSpeed, out Vector3 next))
        {
            Transform.Position = next;
        }
        return TreeStatus.Running;
    }
}
