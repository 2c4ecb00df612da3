using System.Numerics;

namespace GameLogic.Client;

public class CameraRotate : CameraBase
{
    private CameraController? m_controller;
    private Vector3 m_fromValue;
    private Vector3 m_toValue;
    private bool m_isTurning;

    protected override void OnAwake() => m_controller = GetComponent<CameraController>();

    protected override void RecivedEvent(VarStore store)
    {
        (m_fromValue, m_toValue) = (store.GetVector3(), store.GetVector3());
        if (m_controller != null)
        {
            m_isTurning = true;
            m_controller.StartSetAngle();
        }
    }

    protected override void DoLateUpdate(float factor)
    {
        if (m_isTurning)
        {
            m_controller!.SetAngle(Maths.Lerp(m_fromValue, m_toValue, factor));
        }
    }

    protected override void OnEnd()
    {
        if (m_isTurning && m_controller != null)
        {
            m_controller.SetAngle(m_toValue);
            m_controller.EndSetAngle();
        }
        m_isTurning = false;
        base.OnEnd();
    }
}
