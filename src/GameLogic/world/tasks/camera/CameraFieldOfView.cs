namespace GameLogic.Client;

/// <summary>Lets the camera see less or more, and then as much as before.</summary>
public class CameraFieldOfView : CameraBase
{
    private Camera? m_camera;
    private float m_fromValue;
    private float m_toValue;
    private float m_fieldOfView;

    protected override void OnAwake() => m_camera = GetComponent<Camera>();

    protected override void OnStart()
    {
        m_fieldOfView = m_camera == null ? 0f : m_camera.FieldOfView;
        base.OnStart();
    }

    protected override void RecivedEvent(VarStore store) => (m_fromValue, m_toValue) = (store.GetFloat(), store.GetFloat());

    protected override void DoLateUpdate(float factor) => Show(m_fromValue * (1f - factor) + m_toValue * factor);

    protected override void OnEnd()
    {
        base.OnEnd();
        Show(m_fieldOfView);
    }

    private void Show(float fieldOfView)
    {
        if (m_camera != null)
        {
            m_camera.FieldOfView = fieldOfView;
        }
    }
}
