using System.Numerics;

namespace GameLogic.Client;

/// <summary>Turns the camera until it looks where the unit looks.</summary>
public class SkillAEvent : CameraEventBase
{
    private Vector3 m_fromRotateValue;
    private Vector3 m_toRotateValue;

    public Curve rotateCurve { get; set; } = Ramp;

    protected override void OnStart()
    {
        CameraController? controller = m_camera == null ? null : m_camera.GetComponent<CameraController>();
        if (controller == null)
        {
            return;
        }
        m_toRotateValue = controller.angle with { Y = CameraBase.Near(Transform.Euler.Y, 0f) };
        m_fromRotateValue = controller.angle with { Y = CameraBase.Near(controller.angle.Y, m_toRotateValue.Y) };
    }

    protected override TreeStatus OnUpdate()
    {
        Send(EventDefine.CAMERA_ROTATE, CreateStore(rotateCurve).AddVector3(m_fromRotateValue).AddVector3(m_toRotateValue));
        return TreeStatus.Success;
    }
}
