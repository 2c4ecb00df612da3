using System.Numerics;

namespace GameLogic.Client;

/// <summary>Leads the camera to another way of following. One that it has already changes nothing.</summary>
public class CameraFllowSet : CameraBase
{
    private CameraController? m_controller;
    private Vector3 m_formRotateValue;
    private Vector3 m_toRotateValue;
    private Vector3 m_fromDistanceValue;
    private Vector3 m_toDistanceValue;
    private bool m_isFllowing;

    protected override void OnAwake() => m_controller = GetComponent<CameraController>();

    protected override void RecivedEvent(VarStore store)
    {
        if (m_controller == null || store.GetObject() is not CameraSetInfo preset || !m_controller.TrySetCameraIndex(preset))
        {
            return;
        }
        (m_toRotateValue, m_toDistanceValue) = (preset.rotate, preset.distance);
        m_formRotateValue = m_controller.angle with { Y = Near(m_controller.angle.Y, m_toRotateValue.Y) };
        m_fromDistanceValue = m_controller.distance;
        m_controller.StartSetAngle();
        m_controller.StartSetDistance();
        m_isFllowing = true;
    }

    protected override void DoLateUpdate(float factor)
    {
        if (m_isFllowing)
        {
            m_controller!.SetDistance(Maths.Lerp(m_fromDistanceValue, m_toDistanceValue, factor));
            m_controller.SetAngle(Maths.Lerp(m_formRotateValue, m_toRotateValue, factor));
        }
    }

    protected override void OnEnd()
    {
        if (m_isFllowing && m_controller != null)
        {
            m_controller.SetAngle(m_toRotateValue);
            m_controller.EndSetAngle();
            m_controller.SetDistance(m_toDistanceValue);
            m_controller.EndSetDistance();
        }
        m_isFllowing = false;
        base.OnEnd();
    }
}
