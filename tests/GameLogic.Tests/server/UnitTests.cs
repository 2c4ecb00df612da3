using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class UnitTests
{
    [Theory]
    [InlineData(Stat.AttackValue, 60, Bonus.AtkAdd, 17, Bonus.AtkPct, 15, 88)]
    [InlineData(Stat.DefenseValue, 70, Bonus.DefAdd, 30, Bonus.DefPct, 20, 120)]
    [InlineData(Stat.HitValue, 1000, Bonus.HitAdd, 50, Bonus.HitPct, 10, 1155)]
    [InlineData(Stat.EvdValue, 40, Bonus.EvdAdd, 5, Bonus.EvdPct, -100, 0)]
    [InlineData(Stat.SpeedValue, 4, Bonus.SpdAdd, -9, Bonus.SpdPct, 50, 0)]
    [InlineData(Stat.AttackSpdValue, 100, Bonus.AtkSpdAdd, 25, Bonus.HPAdd, 0, 80)]
    [InlineData(Stat.AttackSpdValue, 100, Bonus.AtkSpdAdd, -50, Bonus.HPAdd, 0, 200)]
    [InlineData(Stat.AttackSpdValue, 100, Bonus.AtkSpdAdd, -100, Bonus.HPAdd, 0, 10000)]
    [InlineData(Stat.AttackSpdValue, 1, Bonus.AtkSpdAdd, 1, Bonus.HPAdd, 0, 0)]
    [InlineData(Stat.CrtRate, 5, Bonus.CrtPct, -8, Bonus.BeCrtRedPct, 99, -3)]
    [InlineData(Stat.CrtDmgRate, 50, Bonus.CrtDmgPct, 25, Bonus.CrtPct, 99, 75)]
    [InlineData(Stat.AttackRangeValue, 3, Bonus.AtkRadiusAdd, 2, Bonus.AtkAdd, 99, 5)]
    [InlineData(Stat.KillMPRec, 0, Bonus.KillRecMPAdd, 7, Bonus.HitRecMPAdd, 99, 7)]
    [InlineData(Stat.CDRedPct, 0, Bonus.CDRedPct, 20, Bonus.CastSpdPct, 99, 20)]
    [InlineData(Stat.ThunderDmgPct, 0, Bonus.ThunderDmgPct, 11, Bonus.ThunderDmgRedPct, 99, 11)]
    [InlineData(Stat.SealEffectRedPct, 0, Bonus.SealEffectRedPct, 9, Bonus.SealEffectPct, 99, 9)]
    [InlineData(Stat.MaxMpValue, int.MaxValue, Bonus.MPAdd, 50, Bonus.MPPct, 10, int.MaxValue)]
    public void Bonuses_make_the_numbers(Stat stat, int own, Bonus add, int amount, Bonus pct, int percent, int expected)
    {
        using UnitGame game = new(new BuffRow("A") { Bonuses = [(add, amount), (pct, percent)] });
        ServerMonsterProp unit = UnitGame.Monster(new MonsterInfo
        {
            baseAtk = own, baseDef = own, baseHit = own, baseEvd = own, baseSpd = own, baseAtkSpd = own, baseCrt = own, baseCrtDmg = own, atkRadius = own, baseHP = 100,
        });
        UnitGame.Give(unit, "A");
        Assert.Equal(expected, unit[stat]);
        VarStore record = unit.ToStore();
        Assert.Equal(expected, record.GetInt(1 + (int)stat));
        Assert.Equal(unit.uniqueId, record.GetString(0));
    }

    [Fact]
    public void Health_and_mana_stay_within_their_limits_and_the_end_is_told()
    {
        using UnitGame game = new();
        ServerMonsterProp unit = UnitGame.Monster();
        game.Listen(unit);
        unit.AddHp(0);
        unit.AddHp(5);
        unit.AddMp(5);
        unit.ReduceMp(0);
        Assert.Empty(game.Take());
        Assert.Equal(int.MaxValue, unit.mpValue);
        unit.ReduceMp(30);
        unit.AddMp(50);
        unit.ReduceHp(AtkType.None, 40, "Hero");
        unit.AddHp(70);
        unit.ReduceHp(AtkType.Miss, 0, "Hero");
        Assert.Equal(["2008 30 2147483617", "2007 30 2147483647", "2006 0 40 60", "2005 40 100", "2006 1 0 100"], game.Take());
        unit.ReduceHp(AtkType.Crit, 150, "Hero");
        Assert.Equal(["2006 2 150 0", "2014 Hero"], game.Take());
        Assert.True(unit.dead);
    }

    [Theory]
    [InlineData(50, 0, 50, 75, 150)]
    [InlineData(50, 10, 0, 55, 110)]
    // Nobody dies of a lower maximum.
    [InlineData(1, 0, -90, 1, 10)]
    [InlineData(50, 0, -100, 1, 0)]
    public void Health_and_mana_keep_their_shares_of_maxima_that_change(int hp, int add, int percent, int then, int max)
    {
        using UnitGame game = new(new BuffRow("A") { Bonuses = [(Bonus.HPAdd, add), (Bonus.HPPct, percent), (Bonus.MPPct, -50)] });
        ServerPlayerProp unit = UnitGame.Hero(new HeroInfo { baseHP = 100, baseMP = 400 });
        (unit.hpValue, unit.mpValue) = (hp, 300);
        game.Listen(unit);
        ServerBaseBuff buff = ServerBuffFactory.Ins.Get("A", "")!;
        unit.AddBuff(buff);
        Assert.Equal((then, max, 150, 200), (unit.hpValue, unit.maxHpValue, unit.mpValue, unit.maxMpValue));
        unit.RemoveBuff(buff);
        Assert.Equal((100, 300, 400), (unit.maxHpValue, unit.mpValue, unit.maxMpValue));
        Assert.InRange(unit.hpValue, 1, 100);
        // Nobody has lost or gained anything.
        Assert.Equal(["2000 A", "2001 A", "2013"], game.Take().Distinct().Order());
    }

    [Theory]
    [InlineData(5, 1, 20, 0, 500, "2005 18 518")]
    [InlineData(0, 1, 0, 3, 500, "2005 10 510", "2007 33 33")]
    [InlineData(0, -1, 0, -1, 5, "2006 5 10 0", "2014 ", "2008 11 0")]
    [InlineData(0, 0, 0, 0, 500)]
    public void What_a_unit_regains_comes_every_three_seconds(int hpRec, int hpPercent, int healPower, int mpPercent, int hp, params string[] told)
    {
        using UnitGame game = new(new BuffRow("A") { Bonuses = [(Bonus.HPRecAdd, hpRec), (Bonus.HPRecPct, hpPercent), (Bonus.HealPowerPct, healPower), (Bonus.MPRecPct, mpPercent)] });
        ServerPlayerProp unit = UnitGame.Hero(new HeroInfo { baseHP = 1000, baseMP = 1100 });
        UnitGame.Give(unit, "A");
        (unit.hpValue, unit.mpValue) = (hp, 0);
        game.Listen(unit);
        game.Host.Run(2.9f);
        Assert.Empty(game.Take());
        game.Host.Run(0.2f);
        Assert.Equal(told, game.Take());
    }

    [Fact]
    public void Units_from_the_pool_begin_anew()
    {
        using UnitGame game = new(new BuffRow("A") { Bonuses = [(Bonus.AtkAdd, 5)] }, new BuffRow("Tough") { Bonuses = [(Bonus.HPPct, 50)] });
        ServerMonsterProp first = UnitGame.Monster();
        string id = first.uniqueId;
        UnitGame.Give(first, "A");
        first.dynamicProp.unDead = first.dynamicProp.blockDmg = first.dynamicProp.invincible = true;
        first.Kill("");
        ObjectPoolEx<ServerMonsterProp>.Release(first);
        Assert.True(first.isRecycle);

        // Buffs that it gets before its first reset count all the same, but the health is that of its row.
        ServerMonsterProp second = ObjectPoolEx<ServerMonsterProp>.Get();
        Assert.Same(first, second);
        UnitGame.Give(second, "A");
        UnitGame.Give(second, "Tough");
        second.Init(first.monsterInfo, default);
        game.Host.Run(0.2f);
        Assert.Equal((15, 150, 100), (second.attackValue, second.maxHpValue, second.hpValue));
        Assert.Equal((false, false, false), (second.isRecycle, second.dead, second.dynamicProp.isShielded));
        Assert.NotEqual(id, second.uniqueId);
        Assert.Matches("^Monster_[0-9A-F]{8}$", second.uniqueId);
        Assert.Empty(game.Log.Take());
    }
}
