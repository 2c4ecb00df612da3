/*
 * Steers the agent to whatever Target() returns, which subclasses supply, and succeeds when
 * HasArrived() holds. OnStart sets the speed and the first destination; OnUpdate asks for the
 * target again, so a moving one is followed. A subclass must prepare what its Target() reads
 * before it calls base.OnStart.
 */
using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets the unit walk somewhere, always as fast as it can.</summary>
public abstract class SeekBase : NavigationTask
{
    protected DynamicUnit m_dynamicUnit = null!;

    /// <summary>Where to go.</summary>
    protected abstract Vector3 Target();

    protected override void OnAwake()
    {
        base.OnAwake();
        m_dynamicUnit = GetComponent<DynamicUnit>()!;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Agent.Speed = m_dynamicUnit.unitProp.speedValue;
        m_dynamicUnit.AddEventListener(UnitProp.PROP_REFRESH, OnSpeedChangeHandler);
        SetDestination(Target());
    }

    protected override TreeStatus OnUpdate()
    {
        if (HasArrived())
        {
            return TreeStatus.Success;
        }
        SetDestination(Target());
        return TreeStatus.Running;
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        // Without this the handler would go on setting the agent's speed after the task has ended.
        m_dynamicUnit.RemoveEventListener(UnitProp.PROP_REFRESH, OnSpeedChangeHandler);
    }

    private void OnSpeedChangeHandler(VarStore varStore) => Agent.Speed = m_dynamicUnit.unitProp.speedValue;
}
