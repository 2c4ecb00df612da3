using System.Numerics;

namespace GameLogic.Server;

/// <summary>A unit that fights. It tells what happens to it by the events below; its id comes first in all but <see cref="PROP_DEAD"/>.</summary>
public abstract partial class ServerProp : ServerBaseProp
{
    /// <summary>A buff came or went; carries it.</summary>
    public const int PROP_ADD_NORMAL_BUFF = 2000;
    public const int PROP_REMOVE_NORMAL_BUFF = 2001;
    public const int PROP_RESTORE_BUFF = 2002;
    public const int PROP_ADD_TRIGGER_BUFF = 2003;
    public const int PROP_REMOVE_TRIGGER_BUFF = 2004;

    /// <summary>int gain, int health now; the same for mana.</summary>
    public const int PROP_ADD_HP = 2005;

    /// <summary>int <see cref="AtkType"/>, int loss, which may be more than the unit had, int health now.</summary>
    public const int PROP_REDUCE_HP = 2006;

    public const int PROP_ADD_MP = 2007;

    /// <summary>int loss, int mana now.</summary>
    public const int PROP_REDUCE_MP = 2008;

    /// <summary>A hit took nothing. The three have no payload.</summary>
    public const int PROP_UNDEAD_TRIGGER_BUFF = 2009;
    public const int PROP_BLOCKDAMGE_TRIGGER_BUFF = 2010;
    public const int PROP_INVINCIBLE_TRIGGER_BUFF = 2011;
    public const int PROP_HITBACK_TRIGGER_BUFF = 2012;

    /// <summary>The numbers have changed.</summary>
    public const int PROP_REFRESH = 2013;

    /// <summary>object unit, string id of the killer, which may be empty.</summary>
    public const int PROP_DEAD = 2014;

    public const int PROP_ADD_EQUIP_BUFF = 2015;
    public const int PROP_REMOVE_EQUIP_BUFF = 2016;
    public const int PROP_CLEAR_ALL_BUFF = 2017;

    /// <summary>Where the client last saw the unit, as all that follows.</summary>
    public Vector3 position { get; protected set; }

    public Vector3 forward { get; private set; }

    public Vector3 right { get; private set; }

    public bool isCanBeAttack { get; private set; }

    public float radius { get; private set; }

    /// <summary>From the unit's death until its next reset.</summary>
    public bool dead { get; set; }

    /// <summary>Takes over what the client reports, from the store's cursor on.</summary>
    public void UpdateClentInfo(VarStore varStore)
    {
        position = varStore.GetVector3();
        forward = varStore.GetVector3();
        right = varStore.GetVector3();
        isCanBeAttack = varStore.GetBool();
        radius = varStore.GetFloat();
    }

    public void AddHp(int value)
    {
        int gain = Gain(hpValue, value, maxHpValue);
        hpValue += gain;
        if (gain > 0)
        {
            DispatchEvent(PROP_ADD_HP, Store().AddInt(gain).AddInt(hpValue));
        }
    }

    public void AddMp(int value)
    {
        int gain = Gain(mpValue, value, maxMpValue);
        mpValue += gain;
        if (gain > 0)
        {
            DispatchEvent(PROP_ADD_MP, Store().AddInt(gain).AddInt(mpValue));
        }
    }

    /// <param name="attackUid">Who kills the unit if this is its end.</param>
    public void ReduceHp(AtkType type, int value, string attackUid)
    {
        hpValue = Less(hpValue, value);
        DispatchEvent(PROP_REDUCE_HP, Store().AddEnum(type).AddInt(value).AddInt(hpValue));
        if (hpValue < 1)
        {
            Kill(attackUid);
        }
    }

    public void ReduceMp(int value)
    {
        if (value != 0)
        {
            mpValue = Less(mpValue, value);
            DispatchEvent(PROP_REDUCE_MP, Store().AddInt(value).AddInt(mpValue));
        }
    }

    /// <summary>Keeps the unit's share of a maximum that has changed. Nobody dies of it.</summary>
    public void ResetMaxHp(int prevHp, int curMaxHp, int prevMaxHp) => hpValue = Math.Max(prevHp > 0 ? 1 : 0, Scale(prevHp, curMaxHp, prevMaxHp));

    /// <inheritdoc cref="ResetMaxHp"/>
    public void ResetMaxMp(int prevMp, int curMaxMp, int prevMaxMp) => mpValue = Scale(prevMp, curMaxMp, prevMaxMp);

    public virtual void Kill(string killUid)
    {
        dead = true;
        DispatchEvent(PROP_DEAD, VarStore.CreateVarStore().AddObject(this).AddString(killUid));
    }

    public override void Reset()
    {
        base.Reset();
        dead = false;
    }

    /// <summary>What all tables of units have.</summary>
    protected void Load(UnitInfo info)
    {
        m_base[Stat.SpeedValue] = info.baseSpd;
        m_base[Stat.AttackValue] = info.baseAtk;
        m_base[Stat.DefenseValue] = info.baseDef;
        m_base[Stat.AttackSpdValue] = info.baseAtkSpd;
        m_base[Stat.AttackRangeValue] = info.atkRadius;
        m_base[Stat.SightValue] = info.sight;
        m_base[Stat.HitValue] = info.baseHit;
        m_base[Stat.EvdValue] = info.baseEvd;
        m_base[Stat.CrtRate] = info.baseCrt;
        m_base[Stat.CrtDmgRate] = info.baseCrtDmg;
        m_base[Stat.AttackRangeType] = info.radiusType;
    }

    /// <summary>A payload that begins with the unit's id.</summary>
    private VarStore Store() => VarStore.CreateVarStore().AddString(uniqueId);

    private static int Gain(int now, int value, int max) => value == 0 ? 0 : (int)Math.Min(value, (long)max - now);

    private static int Less(int now, int value) => (int)Math.Clamp((long)now - value, 0, int.MaxValue);

    private static int Scale(int previous, int max, int previousMax) =>
        Math.Min(max, previousMax == 0 ? previous : int.CreateSaturating(MathF.Round(previous / (float)previousMax * max)));
}
