using System.Numerics;

namespace GameLogic.Server;

/// <summary>Somebody whom the hero has called to his side for a while.</summary>
public class ServerPartnerProp : ServerFrendlyProp
{
    private Timer? m_timer;

    public PartnerInfo partnerInfo { get; private set; } = null!;

    public void Init(PartnerInfo info, Vector3 position)
    {
        partnerInfo = info;
        this.position = position;
        Reset();
    }

    /// <summary>Begins the partner's time; he dies at its end.</summary>
    /// <param name="ratio">The share of the time that his row gives him.</param>
    public void StartTimeLine(float ratio)
    {
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, _ => Kill(""));
        m_timer.Init(partnerInfo.lifeTime * ratio, 1);
        m_timer.Start();
    }

    public override void Reset()
    {
        base.Reset();
        Load(partnerInfo);
        m_base[Stat.MaxMpValue] = mpValue = int.MaxValue;
        m_base[Stat.MaxHpValue] = hpValue = partnerInfo.baseHP;
    }

    public override void Allocate()
    {
        base.Allocate();
        uniqueId = GuidUtils.CreatePartnerID();
    }

    public override void Recycle()
    {
        base.Recycle();
        uniqueId = "";
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    public override VarStore ToStore() => base.ToStore().AddString(partnerInfo.enemyID).AddString(partnerInfo.model);

    public override string ToString() => $"{uniqueId} {partnerInfo?.enemyID}: HP {hpValue}";
}
