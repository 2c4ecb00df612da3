/*
 * Walks to a place that is copied once at the start; SeekBase steers and calls HasArrived, which
 * measures monsters and items differently.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero goes to what <see cref="CheckSeekEnemy"/> has found.</summary>
public class PlayerSeekEnemy : SeekBase
{
    private const float PICK_DISTANCE = 1f;

    private Vector3 m_position;
    private bool m_isDropItem;

    public string animationName { get; set; } = "";

    public SharedVector3 targetPosition { get; set; } = new();

    public SharedBool sharedIsDropItem { get; set; } = new();

    protected override Vector3 Target() => m_position;

    /// <summary>
    /// With an attack range of 3 and 2 left to go, he has arrived at a monster but not at an item.
    /// </summary>
    protected override bool HasArrived() =>
        !Agent.PathPending && (m_isDropItem ? Agent.RemainingDistance < PICK_DISTANCE : Agent.RemainingDistance <= m_dynamicUnit.unitProp.attackRangeValue);

    protected override void OnStart()
    {
        (m_position, m_isDropItem) = (targetPosition.Value, sharedIsDropItem.Value);
        // This calls Target(), so m_position must be set before.
        base.OnStart();
        if (MathUtils.Distance2D(m_position, Transform.Position) > m_dynamicUnit.unitProp.attackRangeValue)
        {
            m_dynamicUnit.PlayAnimation(animationName);
        }
    }
}
