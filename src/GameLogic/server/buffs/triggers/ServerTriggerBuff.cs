namespace GameLogic.Server;

/// <summary>
/// Changes no numbers but reacts: when its unit hits somebody, is hit, or gets another buff. Each kind has one of the three hooks,
/// which tell whether the buff has fired.
/// </summary>
public abstract class ServerTriggerBuff : ServerBaseBuff
{
    private const int ATTACK_HITS_TARGET = 2;
    private const int INJURED_HITS_SELF = 1;

    private int m_targetType;
    private int m_triggerTimes;

    /// <summary>The id of a buff, or a percentage.</summary>
    protected string m_param { get; private set; } = "";

    protected int m_chance { get; private set; }

    public override void Init(IServerBuffInfo? buffInfo, IServerAttrPackInfo? attrPackage)
    {
        base.Init(buffInfo, attrPackage);
        TriggerPackageInfo? trigger = API.Serializer.GetSerializer<TriggerPackageSerializer>()!.GetTriggerInfo(buffInfo!.TriggerEffectPkg);
        if (trigger is null)
        {
            LogUtils.Warning("TriggerPackage is null, so the buff never fires, buffId = ", buffInfo.BuffID, " triggerEffectPkg = ", buffInfo.TriggerEffectPkg);
        }
        m_param = trigger?.triggerParams ?? "";
        m_chance = trigger?.triggerChance ?? 0;
        m_targetType = trigger?.targetType ?? 0;
        m_triggerTimes = trigger?.triggerTimes ?? 0;
    }

    public virtual bool TriggerAttack(ServerCalResult result) => false;

    public virtual bool TriggerInjured(ServerCalResult result) => false;

    public virtual bool TriggerAddBuff(ServerBaseBuff buff) => false;

    /// <summary>Counts a firing and ends the buff with the last one.</summary>
    public void CheckBuffLifeEnd()
    {
        if (m_triggerTimes >= 1 && --m_triggerTimes == 0)
        {
            BuffEndOfLife();
        }
    }

    /// <summary>The unit that the buff affects when it reacts to an attack of its own unit.</summary>
    protected virtual ServerProp GetAttackOptionUnit(ServerCalResult result) => m_targetType == ATTACK_HITS_TARGET ? result.defense : result.attack;

    /// <summary>The unit that the buff affects when it reacts to an attack on its own unit.</summary>
    protected virtual ServerProp GetDefenseOptionUnit(ServerCalResult result) => m_targetType == INJURED_HITS_SELF ? result.defense : result.attack;

    /// <summary>Draws whether the buff fires this time.</summary>
    protected bool Roll() => m_chance > Chance.Range(0, 100);

    /// <summary>Puts the buff that the parameter names on a unit.</summary>
    protected bool Give(ServerProp unit, ServerProp creator)
    {
        // An earlier reaction to the same hit may have killed the unit.
        if (!unit.isRecycle && ServerBuffFactory.Ins.Get(m_param, creator.uniqueId) is { } buff)
        {
            unit.AddBuff(buff);
            ServerBuffFactory.Ins.RecycleRefused(buff);
        }
        return true;
    }

    /// <summary>The share of a value that the parameter names in percent.</summary>
    protected int Share(int value) => (int)(StringUtils.IntParse(m_param, 0) / 100f * value);
}
