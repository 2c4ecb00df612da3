using System.Numerics;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

// What is expected here was calculated by hand, step by step.
public sealed class HitTests : IDisposable
{
    private static readonly BuffRow[] s_buffs =
    [
        new("Hero")
        {
            Bonuses =
            [
                (Bonus.AtkAdd, 17), (Bonus.AtkPct, 15), (Bonus.FireDmgPct, 20), (Bonus.DmgAddPct, 10), (Bonus.CrtDmgPct, 75),
                (Bonus.HealPowerPct, 25), (Bonus.HitRecHPAdd, 3), (Bonus.KillRecHPAdd, 10),
            ],
        },
        new("Sharp") { Group = 2, Bonuses = [(Bonus.CrtPct, 100)] },
        new("OnHit", ServerBuffType.Hurt_Prop_Add),
        new("OnKill", ServerBuffType.Kill_Prop_Add),
        new("Vampire", ServerBuffType.Vampire) { Param = "5" },
        new("Monster") { Bonuses = [(Bonus.FireDmgRedPct, 40), (Bonus.IceDmgRedPct, 90), (Bonus.DmgRedPct, 30), (Bonus.BeCrtDmgRedPct, 15)] },
        new("Guard") { Group = 3, Bonuses = [(Bonus.DefAdd, 30), (Bonus.DefPct, 20)] },
        new("Thorns", ServerBuffType.Thorny) { Param = "20" },
        new("SecondLife", ServerBuffType.Undead) { Times = 1 },
        new("Block", ServerBuffType.BlockDmg) { Times = 2 },
        new("HitBack", ServerBuffType.HitBack),
        new("Reduction") { Bonuses = [(Bonus.DmgRedPct, 90)] },
    ];

    private readonly UnitGame _game = new(s_buffs);

    public HitTests()
    {
        TableGame.Give("Skill", "skillID,skillIntensity,elementType\nStrike,1.6,0;0.7;0.5;0;0\nTap,1,1\nShot,0;1,1");
        TableGame.Give("SkillItem", "itemID,skillID,itemType\nSItemStrike,Strike,0\nSItemTap,Tap,0\nSItemShot,Shot,0");
        Skill("SItemTap");
        _game.Log.Take();
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(42, 70, true, 42, AtkType.CritDead, 0, 209)]
    [InlineData(43, 70, true, 42, AtkType.Crit, 1, 197)]
    [InlineData(43, 70, false, 26, AtkType.None, 17, 199)]
    [InlineData(26, 70, false, 26, AtkType.Dead, 0, 211)]
    // A defence below the attack does nothing.
    [InlineData(500, 87, true, 124, AtkType.Crit, 376, 185)]
    public void A_hit_goes_step_by_step(int hp, int defense, bool isCrit, int hurt, AtkType type, int left, int heroHp)
    {
        (ServerPlayerProp hero, ServerMonsterProp monster) = Fighters(hp, defense);
        Give(hero, isCrit ? "Sharp" : "", "OnHit", "OnKill", "Vampire");
        Give(monster, defense == 70 ? "Guard" : "", "Thorns");
        hero.hpValue = 200;
        List<string> answers = [];
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK, store => answers.Add($"{store.GetString() == hero.uniqueId} {store.GetString() == monster.uniqueId} {store.GetInt()} {store.GetBool()} {store.GetString()}"));
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_ATTACK_BACK, store => answers.Add($"back {store.GetString() == monster.uniqueId} {store.GetVector3().X} {store.GetFloat()} {store.GetFloat()}"));

        ServerCalResult result = ServerManager.Ins.CalculationSkillDamage(hero, monster, Skill("SItemStrike"), segment: 1, beDamage: true, isBeakBack: true, 2f, 3f, Vector3.UnitX, isChangeColor: false);
        Assert.Equal((hurt, type, left, heroHp), (result.hurtValue, result.type, monster.hpValue, hero.hpValue));
        _game.Host.Step();
        // The client hears of every critical hit in the same way.
        Assert.Equal([$"True True {(isCrit ? 4 : 0)} True Strike", "back True 1 2 3"], answers);
    }

    [Theory]
    [InlineData(100, 50, 0, 0, 151)]
    [InlineData(100, 50, 50, 0, 227)]
    [InlineData(100, 100, 0, 0, 51)]
    [InlineData(100, 250, 0, 0, 17)]
    [InlineData(0, 250, 0, 0, 1)]
    // Some damage gets through every reduction.
    [InlineData(100, 50, 0, 90, 53)]
    public void Defence_counts_in_whole_steps(int attack, int defense, int critical, int reduction, int expected)
    {
        ServerMonsterProp attacker = UnitGame.Monster(new MonsterInfo { baseHP = 1, baseAtk = attack, baseHit = 1, baseCrt = critical > 0 ? 100 : 0, baseCrtDmg = critical });
        ServerMonsterProp defender = UnitGame.Monster(new MonsterInfo { baseHP = 1, baseDef = defense });
        Give(defender, reduction > 0 ? "Reduction" : "");
        Assert.Equal(expected, ServerCalculationUtils.DmgCal(attacker, defender, 1.5f, [1f, 0f, 0f, 0f, 0f]).hurtValue);
    }

    [Fact]
    public void The_same_attack_does_a_little_more_or_less()
    {
        (ServerPlayerProp hero, ServerMonsterProp monster) = Fighters(1000, 70);
        Give(hero, "Sharp");
        Give(monster, "Guard");
        ServerCalculationUtils.atkRng = 0.1f;
        int[] hits = [.. Enumerable.Range(0, 2000).Select(_ => ServerCalculationUtils.DmgCal(hero, monster, 1.6f, [0f, 0.7f, 0.5f, 0f, 0f]).hurtValue)];
        Assert.Equal((38, 46), (hits.Min(), hits.Max()));
    }

    [Theory]
    [InlineData(140, 200, 10, 774)]
    [InlineData(100, 200, 1, 500)]
    [InlineData(100, 200, 11, 600)]
    [InlineData(100, 0, 1, 1000)]
    [InlineData(0, 0, 1, 0)]
    public void Evasion_lets_some_attacks_miss(int hit, int evasion, int level, int ofThousand)
    {
        Chance.Seed(1);
        int hits = Enumerable.Range(0, 100_000).Count(_ => ServerCalculationUtils.IsHit(hit, evasion, level));
        Assert.InRange(hits / 100, ofThousand - 5, ofThousand + 5);
    }

    [Fact]
    public void A_miss_takes_nothing_but_a_shield()
    {
        ServerMonsterProp blind = UnitGame.Monster(new MonsterInfo { baseHP = 100, baseAtk = 10 });
        (ServerPlayerProp hero, _) = Fighters(1, 0);
        Give(hero, "Block", "Thorns");
        hero.dynamicProp.blockDmg = true;
        _game.Listen(hero);
        Assert.Equal((AtkType.Miss, 0), Strike(blind, hero));
        Strike(blind, hero);
        Assert.Equal(["2010", "2006 1 0 300"], _game.Take());
        Assert.Equal(100, blind.hpValue);
    }

    [Fact]
    public void Shields_take_one_hit_each_and_end_after_their_last_one()
    {
        (ServerPlayerProp hero, ServerMonsterProp monster) = Fighters(1, 0);
        Give(hero, "SecondLife", "Block");
        hero.hpValue = 3;
        _game.Listen(hero);
        // The first hit would kill, so both react; what the first shield leaves over takes the second hit.
        Assert.Equal(AtkType.Dead, Strike(monster, hero).Type);
        Strike(monster, hero);
        Assert.Equal(["2004 SecondLife", "2009", "2004 Block", "2010"], _game.Take());
        Strike(monster, hero);
        Assert.Equal(["2006 3 6 0", "2014 " + monster.uniqueId], _game.Take());
    }

    [Fact]
    public void Two_second_lives_save_from_two_blows()
    {
        (ServerPlayerProp hero, ServerMonsterProp monster) = Fighters(1, 0);
        Give(hero, "SecondLife", "SecondLife");
        hero.hpValue = 1;
        bool[] deaths = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            Strike(monster, hero);
            return hero.dead;
        })];
        Assert.Equal([false, false, true], deaths);
    }

    [Fact]
    public void A_partner_who_dies_of_his_own_attack_harms_nobody_else()
    {
        ServerMonsterProp monster = UnitGame.Monster();
        Give(monster, "Thorns", "Thorns", "HitBack");
        ServerPartnerProp partner = ObjectPoolEx<ServerPartnerProp>.Get();
        partner.Init(new PartnerInfo { baseHP = 1, baseAtk = 10, baseHit = 100 }, default);
        partner.AddEventListener(ServerProp.PROP_DEAD, _ => ObjectPoolEx<ServerPartnerProp>.Release(partner));
        _game.Log.Take();
        Strike(partner, monster);
        Assert.True(partner.isRecycle);
        Assert.Equal(89, monster.hpValue);
        Assert.Empty(_game.Log.Take());
        Assert.Equal((AtkType.None, 0), Strike(partner, monster));
        Assert.Equal((89, 1), (monster.hpValue, _game.Log.Take().Length));
    }

    [Theory]
    [InlineData("SItemTap")]
    // Its first segment only aims.
    [InlineData("SItemShot")]
    public void Of_two_who_strike_back_only_the_first_does(string normalAttack)
    {
        ServerMonsterProp[] fighters = [UnitGame.Monster(), UnitGame.Monster()];
        foreach (ServerMonsterProp fighter in fighters)
        {
            Give(fighter, "HitBack");
            ServerSkillManager.Ins.CreateSkillLogic(fighter, 1).AddSkill(ServerItemManager.Ins.CreateHiddenSkillItem(normalAttack)!, 0, 0f, out _);
        }
        for (int i = 1; i <= 2; i++)
        {
            Strike(fighters[0], fighters[1]);
            Assert.Equal((100 - 11 * i, 100 - 11 * i), (fighters[0].hpValue, fighters[1].hpValue));
        }
    }

    private static (ServerPlayerProp Hero, ServerMonsterProp Monster) Fighters(int hp, int defense)
    {
        ServerPlayerProp hero = UnitGame.Hero(new HeroInfo { baseHP = 300, baseAtk = 60, baseHit = 140 }, level: 10);
        ServerMonsterProp monster = UnitGame.Monster(new MonsterInfo { baseHP = hp, baseAtk = 5, baseDef = defense, baseHit = 100 });
        Give(hero, "Hero");
        Give(monster, "Monster");
        return (hero, monster);
    }

    private static void Give(ServerProp unit, params string[] buffs)
    {
        foreach (string buff in buffs.Where(buff => buff != ""))
        {
            UnitGame.Give(unit, buff);
        }
    }

    private static (AtkType Type, int Hurt) Strike(ServerProp attack, ServerProp defense)
    {
        ServerCalResult result = ServerManager.Ins.CalculationSkillDamage(attack, defense, Skill("SItemTap"), 1, beDamage: true, isBeakBack: false, 0f, 0f, default, isChangeColor: false);
        (AtkType, int) done = (result.type, result.hurtValue);
        ServerCalResult.Release(result);
        return done;
    }

    private static ServerUsedSkill Skill(string skillItem)
    {
        ServerUsedSkill skill = new();
        skill.Init(ServerItemManager.Ins.CreateHiddenSkillItem(skillItem)!);
        return skill;
    }
}
