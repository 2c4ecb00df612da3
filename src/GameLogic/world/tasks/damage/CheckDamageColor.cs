namespace GameLogic.Client;

/// <summary>Lets the unit flash in a colour when it is hurt.</summary>
public class CheckDamageColor : CheckDamageBase
{
    private Color m_orgianColor;
    private float m_curTime;

    public Color attackColor { get; set; }

    /// <summary>Seconds from the server's word to the flash.</summary>
    public float attackColorStartTime { get; set; }

    /// <summary>How many seconds it lasts.</summary>
    public float attackColorTime { get; set; }

    protected override void DamageStart() => API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK_COLOR, ReceivedEvent);

    protected override void DamageEnd() => API.NetEvent.Remove(NetEventId.SERVER_CLIENT_ATTACK_COLOR, ReceivedEvent);

    protected override void OnAwake()
    {
        base.OnAwake();
        m_orgianColor = m_dynamicUnit.color;
    }

    protected override void ReceivedEvent(VarStore varStore)
    {
        if (varStore.GetString() == m_dynamicUnit.unitId)
        {
            base.ReceivedEvent(varStore);
            m_curTime = (float)Time.Real;
        }
    }

    protected override TreeStatus OnDamageUpdate()
    {
        float time = (float)Time.Real - m_curTime;
        if (time > attackColorStartTime + attackColorTime)
        {
            return TreeStatus.Success;
        }
        if (time > attackColorStartTime)
        {
            m_dynamicUnit.SetColor(attackColor);
        }
        return TreeStatus.Running;
    }

    protected override void Restore() => m_dynamicUnit.SetColor(m_orgianColor);
}
