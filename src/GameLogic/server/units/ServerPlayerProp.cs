using System.Globalization;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>The hero: his numbers, and what the game server says of the account.</summary>
public partial class ServerPlayerProp : ServerFrendlyProp
{
    private const int FIRST_GATE = 1001;

    /// <summary>With the ids that they had, since a buff that has ended may lie on another unit by now.</summary>
    private readonly List<(ServerBaseBuff Buff, int UniqueId)> m_defaultBuffs = [];

    public ServerPlayerProp() => uniqueId = GuidUtils.CreatePlayerID();

    /// <summary>The row of his level.</summary>
    public HeroInfo heroInfo { get; private set; } = null!;

    public long gold { get; private set; }

    /// <summary>The highest gate that is open to him.</summary>
    public int passGateLevel { get; private set; } = FIRST_GATE;

    /// <summary>The gates for which a gift waits; 0 once it is claimed.</summary>
    public int passGateGift { get; private set; }

    public string userName { get; private set; } = "";

    /// <summary>What he has learned, a bit for each lesson.</summary>
    public int guidanceId { get; private set; }

    /// <summary>The gate that he entered last.</summary>
    public int location { get; private set; }

    /// <summary>Takes over the account. What he owns is read elsewhere.</summary>
    public void Load(G2C_GetUserInfo userInfo)
    {
        uniqueId = userInfo.UniqueId.ToString(CultureInfo.InvariantCulture);
        exp = userInfo.Exp;
        level = userInfo.Level;
        gold = userInfo.Gold;
        passGateLevel = userInfo.GateLevel;
        userName = userInfo.UserName;
        guidanceId = userInfo.GuidanceId;
    }

    public void LoadProtoBaseProp(G2C_RefreshBaseProp message)
    {
        exp = message.Exp;
        level = message.Level;
        gold = message.Gold;
        passGateLevel = message.GateLevel;
    }

    public void LoadGuidance(G2C_RefreshGuidance message) => guidanceId = message.GuidanceId;

    public void ReloadUserName(G2C_ChangeUserName message) => userName = message.UserName;

    public void SetPassLevel(int gateLevel, int giftLevel)
    {
        passGateLevel = gateLevel;
        passGateGift = giftLevel;
    }

    /// <summary>The player has taken his gifts.</summary>
    public void ResetGateGift() => passGateGift = 0;

    public void SetLocation(int gateLevel) => location = gateLevel;

    public void Init(HeroInfo info)
    {
        ReLoad(info);
        Reset();
    }

    /// <summary>Takes over another level's row. Health, mana and buffs stay.</summary>
    public void ReLoad(HeroInfo info)
    {
        heroInfo = info;
        Load(info);
        m_base[Stat.MaxHpValue] = info.baseHP;
        m_base[Stat.MaxMpValue] = info.baseMP;
        m_base[Stat.HpRec] = info.baseHPRec;
        m_base[Stat.MpRec] = info.baseMPRec;
    }

    public virtual void ResetHp() => hpValue = maxHpValue;

    public virtual void ResetMp() => mpValue = maxMpValue;

    /// <summary>Adds a buff that comes with his level.</summary>
    public void AddDefaultBuff(ServerBaseBuff buff)
    {
        m_defaultBuffs.Add((buff, buff.uniqueId));
        AddBuff(buff);
        ServerBuffFactory.Ins.RecycleRefused(buff);
    }

    public void ClearDefaultBuff()
    {
        foreach ((ServerBaseBuff buff, int id) in m_defaultBuffs)
        {
            if (buff.uniqueId == id)
            {
                RemoveBuff(buff);
            }
        }
        m_defaultBuffs.Clear();
    }

    public override void ClearBuff()
    {
        base.ClearBuff();
        m_defaultBuffs.Clear();
    }

    public override void Reset()
    {
        base.Reset();
        ResetHp();
        ResetMp();
    }

    public override void Recycle()
    {
        base.Recycle();
        m_equips.Clear();
        m_defaultBuffs.Clear();
        passGateGift = location = 0;
    }

    public override VarStore ToStore() => base.ToStore()
        .AddString(heroInfo.id.ToString(CultureInfo.InvariantCulture))
        .AddString(heroInfo.model)
        .AddFloat(heroInfo.flashDis)
        .AddInt(heroInfo.needExp)
        .AddInt(exp)
        .AddInt64(gold)
        .AddInt(passGateLevel)
        .AddInt(passGateGift)
        .AddString(userName)
        .AddInt(guidanceId);

    public override string ToString() => $"{uniqueId} {userName}: level {level}, HP {hpValue}, MP {mpValue}";
}
