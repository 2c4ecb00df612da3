namespace GameLogic.Client;

/// <summary>Lets a unit react to what the server says about a hit. An answer that comes between two runs of the task waits for the next one.</summary>
public abstract class CheckDamageBase : ActionTask
{
    protected DynamicUnit m_dynamicUnit = null!;

    /// <summary>Whether there is something to react to.</summary>
    protected bool m_eventReceived;

    private bool m_registered;

    protected abstract void DamageStart();

    protected abstract void DamageEnd();

    /// <summary>One step of the reaction.</summary>
    protected virtual TreeStatus OnDamageUpdate() => TreeStatus.Running;

    /// <summary>Notes that the answer is meant for this unit.</summary>
    protected virtual void ReceivedEvent(VarStore varStore)
    {
        m_eventReceived = true;
        if (m_dynamicUnit is Monster monster)
        {
            monster.damageActive = true;
        }
    }

    /// <summary>Takes back what the reaction has done to the unit, also when it was cut short.</summary>
    protected virtual void Restore()
    {
    }

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>()!;

    protected override void OnStart()
    {
        if (!m_registered)
        {
            m_registered = true;
            DamageStart();
        }
    }

    protected override TreeStatus OnUpdate() => m_eventReceived ? OnDamageUpdate() : TreeStatus.Success;

    protected override void OnEnd()
    {
        if (m_eventReceived)
        {
            Leave();
        }
    }

    protected override void OnBehaviorComplete() => Leave();

    private void Leave()
    {
        if (m_eventReceived)
        {
            Restore();
        }
        if (m_registered)
        {
            DamageEnd();
        }
        m_registered = m_eventReceived = false;
    }
}
