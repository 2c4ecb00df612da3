namespace GameLogic.Client;

/// <summary>Does nothing any more: critical hits shake the camera by <see cref="CheckAttackCrit"/>.</summary>
public class CameraShakeEvent : CameraEventBase
{
    protected override void OnStart() => LogUtils.Warning("CameraShakeEvent::OnStart already invalid !");
}
