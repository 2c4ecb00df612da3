namespace GameLogic.Client;

/// <summary>Shakes the camera when the unit lands a critical hit.</summary>
public class CheckAttackCrit : CameraEventBase
{
    private DynamicUnit? m_dynamicUnit;
    private bool m_eventReceived;

    public float shakeStrength { get; set; } = 0.2f;

    public float rate { get; set; } = 14f;

    protected override void OnAwake()
    {
        base.OnAwake();
        m_dynamicUnit = GetComponent<DynamicUnit>();
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK, OnAttackHandler);
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_eventReceived)
        {
            Send(EventDefine.CAMERA_SHAKE, CreateStore(animationCurve).AddFloat(shakeStrength).AddFloat(rate));
        }
        return TreeStatus.Success;
    }

    protected override void OnEnd() => m_eventReceived = false;

    protected override void OnBehaviorComplete()
    {
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_ATTACK, OnAttackHandler);
        m_dynamicUnit = null;
        m_eventReceived = false;
    }

    private void OnAttackHandler(VarStore varStore)
    {
        if (m_dynamicUnit != null && varStore.GetString() == m_dynamicUnit.unitId)
        {
            varStore.GetString();
            m_eventReceived |= (AtkType)varStore.GetEnum() is AtkType.Crit or AtkType.CritDead;
        }
    }
}
