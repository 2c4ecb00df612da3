namespace GameLogic.Server;

/// <summary>
/// Something that lies on a unit for a while, or for as long as the unit lives. The unit's <see cref="ServerDynamicProp"/> keeps it;
/// <see cref="ServerBuffFactory"/> makes it and takes it back, so whoever keeps one notes its <see cref="uniqueId"/> as well.
/// </summary>
public abstract class ServerBaseBuff : EventDispatcher, IPool
{
    /// <summary>The buff's time is over, or it has done all that it could; carries the buff.</summary>
    public const int BUFF_END_OF_LIFE = 1002;

    private const int POOLED = -1;

    private double m_startTime;

    /// <summary>The numbers that the buff lies on.</summary>
    public ServerDynamicProp? dynamicProp { get; set; }

    /// <summary>None for equipment without an extra buff.</summary>
    public IServerBuffInfo? buffInfo { get; private set; }

    /// <summary>New each time that the buff comes from its pool.</summary>
    public int uniqueId { get; set; } = POOLED;

    /// <summary>The unit to which the buff's deeds are credited.</summary>
    public string createrUid { get; private set; } = "";

    /// <summary>Whether the buff lies in its pool and belongs to nobody.</summary>
    internal bool isPooled => uniqueId == POOLED;

    /// <summary>Whether the last unit refused the buff, which then still belongs to whoever made it.</summary>
    internal bool isRefused { get; set; }

    /// <summary>Seconds of real time since the buff began, pauses included.</summary>
    public float runTime => (float)(Time.Real - m_startTime);

    /// <summary>Begins the buff's life.</summary>
    public virtual void Init(IServerBuffInfo? buffInfo, IServerAttrPackInfo? attrPackage)
    {
        this.buffInfo = buffInfo;
        m_startTime = Time.Real;
    }

    public void SetTriggerUid(string triggerUid) => createrUid = triggerUid;

    /// <summary>Ends the buff when its time is over. Called ten times a second.</summary>
    public virtual void Update()
    {
        if (buffInfo is { LifeTime: > 0f } && runTime >= buffInfo.LifeTime)
        {
            BuffEndOfLife();
        }
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate() => uniqueId = GuidUtils.GetID();

    public virtual void Recycle()
    {
        uniqueId = POOLED;
        createrUid = "";
        isRefused = false;
        RemoveEventListeners();
    }

    protected void BuffEndOfLife() => DispatchEvent(BUFF_END_OF_LIFE, VarStore.CreateVarStore().AddObject(this));
}
