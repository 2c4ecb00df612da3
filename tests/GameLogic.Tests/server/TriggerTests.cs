using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class TriggerTests
{
    private const int Attacker = 2, Other = 1;

    // The reacting buff lies on the attacker for the first group, else on the defender, who has 30 of 100 health.
    [Theory]
    [InlineData(ServerBuffType.MakeCrit, AtkType.Crit, 5, Other, "A")]
    [InlineData(ServerBuffType.MakeCrit, AtkType.CritDead, 5, Attacker, "D")]
    [InlineData(ServerBuffType.MakeCrit, AtkType.Dead, 5, Other, "")]
    [InlineData(ServerBuffType.HurtAddBuff, AtkType.None, 5, Attacker, "D")]
    [InlineData(ServerBuffType.HurtAddBuff, AtkType.Miss, 0, Other, "")]
    [InlineData(ServerBuffType.BeInjuredCrit, AtkType.Crit, 5, Other, "D")]
    [InlineData(ServerBuffType.BeInjuredCrit, AtkType.CritDead, 50, Other, "")]
    [InlineData(ServerBuffType.BeInjuredEvd, AtkType.Miss, 0, Attacker, "A")]
    [InlineData(ServerBuffType.BeInjuredEvd, AtkType.None, 0, Other, "")]
    [InlineData(ServerBuffType.GetHurt, AtkType.None, 1, Other, "D")]
    [InlineData(ServerBuffType.GetHurt, AtkType.None, 0, Other, "")]
    // Below so many percent of its health, whatever the attack did.
    [InlineData(ServerBuffType.BeInjuredHpLess, AtkType.Miss, 0, Other, "D", 31)]
    [InlineData(ServerBuffType.BeInjuredHpLess, AtkType.None, 5, Other, "", 30)]
    [InlineData(ServerBuffType.GetHurt, AtkType.None, 1, Other, "", 0)]
    public void Some_buffs_answer_with_another_one(ServerBuffType kind, AtkType type, int hurt, int target, string receiver, int chance = 100)
    {
        using UnitGame game = new(new BuffRow("React", kind) { Target = target, Param = "Answer", Chance = chance, Times = 1 }, new BuffRow("Answer"));
        (ServerMonsterProp attacker, ServerMonsterProp defender) = (UnitGame.Monster(), UnitGame.Monster());
        defender.hpValue = 30;
        bool isAttack = kind is ServerBuffType.MakeCrit or ServerBuffType.HurtAddBuff;
        ServerMonsterProp owner = isAttack ? attacker : defender;
        UnitGame.Give(owner, "React");
        ServerCalResult result = new() { type = type, hurtValue = hurt, attack = attacker, defense = defender };
        for (int i = 0; i < 2; i++)
        {
            attacker.dynamicProp.TriggerAttack(result);
            defender.dynamicProp.TriggerInjured(result);
        }
        // It answers once and is gone then.
        Assert.Equal(receiver, $"{(Buffs(attacker).Contains("Answer") ? "A" : "")}{(Buffs(defender).Contains("Answer") ? "D" : "")}");
        Assert.Equal(receiver == "", Buffs(owner).Contains("React"));
        Assert.InRange(Buffs(attacker).Count + Buffs(defender).Count, 1, 1);
    }

    [Theory]
    [InlineData(ServerBuffType.Control, "Free React Stun")]
    [InlineData(ServerBuffType.Debuff, "React Stun")]
    public void Who_loses_control_may_free_himself(ServerBuffType kind, string buffs)
    {
        using UnitGame game = new(new BuffRow("React", ServerBuffType.BeControl) { Param = "Free" }, new BuffRow("Stun", kind), new BuffRow("Free") { Group = 2 });
        ServerMonsterProp unit = UnitGame.Monster();
        UnitGame.Give(unit, "React");
        unit.TriggerAddBuff(UnitGame.Give(unit, "Stun"));
        Assert.Equal(buffs, string.Join(' ', Buffs(unit).Order()));
    }

    [Fact]
    public void The_chance_decides_how_often_a_buff_reacts()
    {
        using UnitGame game = new(new BuffRow("React", ServerBuffType.ManaRegen) { Param = "10", Chance = 30 });
        ServerPlayerProp hero = UnitGame.Hero(new HeroInfo { baseHP = 1, baseMP = 100 });
        UnitGame.Give(hero, "React");
        Chance.Seed(1);
        int times = 0;
        for (int i = 0; i < 10_000; i++)
        {
            hero.mpValue = 0;
            hero.TriggerAttack(new ServerCalResult { attack = hero, defense = hero });
            times += hero.mpValue / 10;
        }
        Assert.InRange(times, 2850, 3150);
    }

    private static List<string> Buffs(ServerProp unit)
    {
        List<string> ids = [];
        unit.GetBuffIds(ids);
        return ids;
    }
}
