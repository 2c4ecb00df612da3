namespace Velmora.BasicLib.Manager;

/// <summary>The frame loop of everything that is no component.</summary>
[TMonoSingleton("[Manager]/[Update]", dontDestroy = true)]
public class UpdateManager : TargetLoop<UpdateManager, IUpdate>
{
    protected override void Update() => RunPass(static target => target.Update());
}

/// <summary>The pass after all updates of a frame.</summary>
[TMonoSingleton("[Manager]/[LateUpdate]", dontDestroy = true)]
public class LateUpdateManager : TargetLoop<LateUpdateManager, ILateUpdate>
{
    protected override void LateUpdate() => RunPass(static target => target.LateUpdate());
}

/// <summary>The pass of each physics step.</summary>
[TMonoSingleton("[Manager]/[FixedUpdate]", dontDestroy = true)]
public class FixedUpdateManager : TargetLoop<FixedUpdateManager, IFixedUpdate>
{
    protected override void FixedUpdate() => RunPass(static target => target.FixedUpdate());
}
