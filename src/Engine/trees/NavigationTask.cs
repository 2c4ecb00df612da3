using System.Numerics;

namespace Velmora.Engine;

/// <summary>A task that walks its object with the object's <see cref="NavigationAgent"/>.</summary>
public abstract class NavigationTask : ActionTask
{
    /// <summary>Units a second; 0 leaves the agent as fast as it is.</summary>
    public SharedFloat Speed { get; set; } = 0f;

    /// <summary>Degrees a second; 0 leaves the agent as it is.</summary>
    public SharedFloat AngularSpeed { get; set; } = 0f;

    /// <summary>How near to the destination is near enough.</summary>
    public SharedFloat ArriveDistance { get; set; } = 0.2f;

    /// <summary>Whether the agent stands still when the task ends; else it walks on.</summary>
    public SharedBool StopOnTaskEnd { get; set; } = true;

    /// <summary>Whether the object turns to where it goes while the task is active.</summary>
    public SharedBool UpdateRotation { get; set; } = true;

    protected NavigationAgent Agent { get; private set; } = null!;

    protected internal override void OnAwake()
    {
        Agent = GetComponent<NavigationAgent>()!;
        if (Agent == null)
        {
            throw new InvalidOperationException("The object has no NavigationAgent.");
        }
    }

    protected override void OnStart()
    {
        Agent.Speed = Speed.Value > 0f ? Speed.Value : Agent.Speed;
        Agent.AngularSpeed = AngularSpeed.Value > 0f ? AngularSpeed.Value : Agent.AngularSpeed;
        Agent.IsStopped = false;
        Agent.UpdateRotation = UpdateRotation.Value;
    }

    protected override void OnEnd()
    {
        if (StopOnTaskEnd.Value)
        {
            Stop();
        }
    }

    protected internal override void OnPause(bool paused) => Agent.IsStopped = paused;

    protected void SetDestination(Vector3 destination)
    {
        Agent.IsStopped = false;
        Agent.Destination = destination;
    }

    protected virtual bool HasArrived() => !Agent.PathPending && Agent.RemainingDistance <= ArriveDistance.Value;

    protected void Stop() => Agent.ResetPath();
}
