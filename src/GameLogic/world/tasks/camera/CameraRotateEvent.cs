using System.Numerics;

namespace GameLogic.Client;

/// <summary>Turns the camera from one view to another, all the way that lies between the numbers.</summary>
public class CameraRotateEvent : CameraEventBase
{
    /// <summary>In degrees.</summary>
    public Vector3 fromValue { get; set; }

    /// <inheritdoc cref="fromValue"/>
    public Vector3 toValue { get; set; }

    protected override TreeStatus OnUpdate()
    {
        Send(EventDefine.CAMERA_ROTATE, CreateStore(animationCurve).AddVector3(fromValue).AddVector3(toValue));
        return TreeStatus.Success;
    }
}
