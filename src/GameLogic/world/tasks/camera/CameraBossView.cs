namespace GameLogic.Client;

/// <summary>Leads the camera from the hero to his fight with a boss, or back. Its angle is the player's once he has turned it.</summary>
public class CameraBossView : CameraBase
{
    private BossView? m_view;
    private float m_fromValue;
    private float m_toValue;

    protected override void OnAwake() => m_view = GetComponent<BossView>();

    protected override void RecivedEvent(VarStore store) => (m_fromValue, m_toValue) = (m_view == null ? 0f : m_view.share, store.GetFloat());

    protected override void DoLateUpdate(float factor) => Show(Maths.Lerp(m_fromValue, m_toValue, factor));

    protected override void OnEnd()
    {
        base.OnEnd();
        Show(m_toValue);
    }

    private void Show(float share)
    {
        if (m_view != null)
        {
            m_view.share = share;
        }
    }
}
