/*
 * Gives a monster its numbers from its table record. Allocate draws a new id, and Init stores
 * record and position before it calls Reset, which fails without a record.
 */
using System.Numerics;

namespace GameLogic.Server;

public class ServerMonsterProp : ServerProp
{
    public MonsterInfo monsterInfo { get; private set; } = null!;

    /// <summary>The room or wave to which it belongs.</summary>
    public int gateIndex { get; set; }

    public int gateLevel { get; set; }

    /// <summary>What the kill is worth.</summary>
    public int gold { get; set; }

    public void Init(MonsterInfo info, Vector3 position)
    {
        monsterInfo = info;
        this.position = position;
        Reset();
    }

    public override void Reset()
    {
        base.Reset();
        Load(monsterInfo);
        exp = monsterInfo.exp;
        gold = monsterInfo.gold;
        // Bonuses on top of this maximum saturate in CalFinal instead of wrapping round to a
        // negative number.
        m_base[Stat.MaxMpValue] = mpValue = int.MaxValue;
        // It starts with the table's health; buffs raise only the maximum.
        m_base[Stat.MaxHpValue] = hpValue = monsterInfo.baseHP;
    }

    public override void Allocate()
    {
        base.Allocate();
        uniqueId = GuidUtils.CreateMonsterID();
    }

    public override void Recycle()
    {
        // The id is emptied only after the base class has finished its own clean-up.
        base.Recycle();
        uniqueId = "";
    }

    /// <summary>
    /// Appended behind the base record, so a reader must take these three last and in this order.
    /// </summary>
    public override VarStore ToStore() => base.ToStore().AddString(monsterInfo.enemyID).AddString(monsterInfo.model).AddInt(gateIndex);

    /// <summary>
    /// Works before the first Init as well, when there is no record yet.
    /// </summary>
    public override string ToString() => $"{uniqueId} {monsterInfo?.enemyID}: HP {hpValue}, gate {gateIndex}";
}
