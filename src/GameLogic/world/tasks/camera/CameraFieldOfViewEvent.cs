namespace GameLogic.Client;

/// <summary>Lets the camera see less or more for a moment.</summary>
public class CameraFieldOfViewEvent : CameraEventBase
{
    /// <summary>In degrees.</summary>
    public float fromFieldOfView { get; set; } = 30f;

    /// <inheritdoc cref="fromFieldOfView"/>
    public float toFieldOfView { get; set; } = 30f;

    protected override TreeStatus OnUpdate()
    {
        Send(EventDefine.CAMERA_FIELDOFVIEW, CreateStore(animationCurve).AddFloat(fromFieldOfView).AddFloat(toFieldOfView));
        return TreeStatus.Success;
    }
}
