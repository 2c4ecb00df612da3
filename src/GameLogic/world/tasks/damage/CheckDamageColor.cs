namespace GameLogic.Client;

/// <summary>Lets the unit flash when it is hurt, in the colour of the element that hurts it.</summary>
public class CheckDamageColor : CheckDamageBase
{
    /// <summary>Fire, ice, thunder and chaos.</summary>
    private static readonly Color[] s_elementColors = [Color.Hex("#FF7A3C"), Color.Hex("#7FD6F2"), Color.Hex("#FFE066"), Color.Hex("#B56CF0")];

    private Color m_orgianColor;
    private Color m_color;
    private float m_curTime;

    /// <summary>The colour for blows without an element. All flash as strongly as it is opaque.</summary>
    public Color attackColor { get; set; }

    /// <summary>Seconds from the server's answer to the flash.</summary>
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
            m_color = GetColor();
            m_curTime = (float)Time.Real;
        }
    }

    private Color GetColor()
    {
        float[] elements = m_dynamicUnit.hurtSkill?.elementType ?? [];
        int most = 0;
        for (int i = 1; i < elements.Length && i <= s_elementColors.Length; i++)
        {
            most = elements[i] > elements[most] ? i : most;
        }
        return most == 0 ? attackColor : s_elementColors[most - 1].WithAlpha(attackColor.A);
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
            m_dynamicUnit.SetColor(m_color);
        }
        return TreeStatus.Running;
    }

    /// <summary>A pause may last, and whoever was just hit would look pale all the time.</summary>
    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            Restore();
        }
    }

    protected override void Restore() => m_dynamicUnit.SetColor(m_orgianColor);
}
