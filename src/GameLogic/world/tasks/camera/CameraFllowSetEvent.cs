namespace GameLogic.Client;

/// <summary>Lets the camera follow the hero in another way.</summary>
public class CameraFllowSetEvent : CameraEventBase
{
    public CameraSetInfo setInfo { get; set; } = new();

    protected override TreeStatus OnUpdate()
    {
        Send(EventDefine.CAMERA_FLLOWSET, CreateStore(animationCurve).AddObject(setInfo));
        return TreeStatus.Success;
    }
}
