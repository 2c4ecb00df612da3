/*
 * Hands a place to the navigation agent and runs until the agent has come within arriveDistance of
 * it. OnStart copies the target into m_destination; OnUpdate compares this copy with the agent's
 * own destination to tell whether the way has already been ordered.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero walks to a place. He heeds another one only when he has arrived.</summary>
public class PlayerMove : ActionTask
{
    private NavigationAgent m_navMeshAgent = null!;
    private Player m_player = null!;
    private Vector3 m_destination;

    public SharedFloat angularSpeed { get; set; } = 120f;

    public SharedFloat arriveDistance { get; set; } = 0.2f;

    public SharedBool updateRotation { get; set; } = true;

    public SharedVector3 targetPosition { get; set; } = new();

    protected override void OnAwake()
    {
        m_navMeshAgent = GetComponent<NavigationAgent>()!;
        m_player = GetComponent<Player>()!;
    }

    protected override void OnStart()
    {
        m_destination = targetPosition.Value;
        m_navMeshAgent.AngularSpeed = angularSpeed.Value;
        m_navMeshAgent.IsStopped = false;
    }

    protected override TreeStatus OnUpdate()
    {
        // Set in each update, so that a change of speedValue counts on the way too.
        m_navMeshAgent.Speed = m_player.unitProp.speedValue;
        if (Maths.Same(m_destination, m_navMeshAgent.Destination))
        {
            // The remaining distance counts only once the path is no longer pending; with the
            // default, 0.1 left is enough and 0.3 is not.
            bool hasArrived = !m_navMeshAgent.PathPending && m_navMeshAgent.RemainingDistance <= arriveDistance.Value;
            return hasArrived ? TreeStatus.Success : TreeStatus.Running;
        }
        m_navMeshAgent.UpdateRotation = m_navMeshAgent.UpdateUpAxis = updateRotation.Value;
        m_navMeshAgent.IsStopped = false;
        m_navMeshAgent.Destination = targetPosition.Value;
        return TreeStatus.Running;
    }

    protected override void OnPause(bool paused) => m_navMeshAgent.IsStopped = paused;
}
