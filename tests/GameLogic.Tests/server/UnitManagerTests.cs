using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class UnitManagerTests : IDisposable
{
    private static ServerUnitManager Units => ServerUnitManager.Ins;

    private readonly UnitGame _game = new(new BuffRow("Own") { Bonuses = [(Bonus.HPAdd, 100)] }, new BuffRow("Strong") { Bonuses = [(Bonus.AtkPct, 100)] }, new BuffRow("Tough") { Group = 2, Bonuses = [(Bonus.HPPct, 50)] });
    private readonly List<string> _answers = [];

    public UnitManagerTests()
    {
        TableGame.Give("Hero", "id,level,needExp,baseHP,baseMP,baseAtk,baseAtkSpd,baseDef,baseHit,baseEvd,baseSpd,baseCrt,baseCrtDmg,baseHPRec,baseMPRec,sight,atkRadius,radiusType,flashDis,defaultBuff,model\n1001,1,60,200,100,20,90,6,100,20,7,5,50,0,0,15,3,2,6,Own,Role\n1002,2,60,300,100,20,90,6,100,20,7,5,50,0,0,15,3,2,6,Own,Role");
        TableGame.Give("GameLevelConfig", "levelID,mapType,mapAffix,affixWeight,enemyConfigID,totalWeight\n1001,1,Strong:5;Tough:5;Gone:0,10,Beetle_1:1;Nobody:0,1\n1002,1,Strong:5,5,Beetle_1:0,9");
        foreach (NetEventId answer in Enum.GetValues<NetEventId>().Where(id => id.ToString().StartsWith("SERVER_", StringComparison.Ordinal)))
        {
            API.NetEvent.Add(answer, _ => _answers.Add($"{(int)answer}"));
        }
        Units.CreatePlayer(new G2C_GetUserInfo { UniqueId = 77, Level = 1, GateLevel = 1001, UserName = "Ann" });
        Units.Listener();
    }

    private static ServerPlayerProp Hero => Units.playerProp!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Monsters_have_the_affixes_of_their_level_and_tell_their_numbers_once_a_frame()
    {
        Units.RandomLevelBuff(1, 1001);
        Assert.Equal("12", Answers());
        ServerMonsterProp monster = Units.CreateMonster(1, 1001, 3, Vector3.One)!;
        (int health, int attack) = (monster.monsterInfo.baseHP, monster.monsterInfo.baseAtk);
        Assert.Equal((health, health, attack), (monster.hpValue, monster.maxHpValue, monster.attackValue));
        _game.Host.Run(0.15f);
        Assert.Equal((health, health * 3 / 2, attack * 2), (monster.hpValue, monster.maxHpValue, monster.attackValue));
        Assert.Equal("32", Answers());
        for (int i = 0; i < 10; i++)
        {
            ServerManager.Ins.RefreshMonsterPropToClient(monster.uniqueId);
        }
        Assert.Equal("32", Answers());
        Assert.Null(Units.CreateMonster(1, 1002, 3, Vector3.One));
        Assert.Null(Units.CreateMonster("Nobody", 3, 1001, Vector3.One));
    }

    [Fact]
    public void A_gate_is_told_empty_when_its_last_monster_has_gone()
    {
        ServerMonsterProp[] monsters = [Monster(3), Monster(3), Monster(4)];
        string[] ids = [.. monsters.Select(monster => monster.uniqueId)];
        monsters[0].ReduceHp(AtkType.None, 1000, Hero.uniqueId);
        Assert.Equal("23 17", Answers());
        monsters[1].ReduceHp(AtkType.None, 1000, Hero.uniqueId);
        Assert.Equal("23 17 19", Answers());
        Assert.Null(Units.Get(ids[0]));
        Assert.Same(monsters[2], Units.Get(ids[2]));
    }

    [Fact]
    public void The_dead_hero_is_heard_of_no_more_until_he_is_back()
    {
        Assert.Equal(("77", 300, 300), (Hero.uniqueId, Hero.hpValue, Hero.maxHpValue));
        string monster = Monster(1).uniqueId;
        Hero.ReduceHp(AtkType.None, 1000, monster);
        Hero.AddHp(5);
        Assert.NotNull(Units.Get(monster));
        Assert.Equal("23 18", Answers());
        Assert.Null(Units.Get(monster));
        Units.Listener();
        Units.ResetPlayer();
        Assert.Equal((300, 100, false), (Hero.hpValue, Hero.mpValue, Hero.dead));
        Answers();
        Hero.ReduceHp(AtkType.None, 1, monster);
        Assert.Equal("23", Answers());
        Assert.DoesNotContain(_game.Log.Take(), line => line.Contains("already existing", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(1, 300, "")]
    [InlineData(2, 400, "27 28 80 32")]
    public void A_new_level_makes_the_hero_whole(int level, int hp, string answers)
    {
        _game.Host.Run(0.2f);
        Answers();
        Hero.hpValue = 300;
        Units.LoadProtoBaseProp(new G2C_RefreshBaseProp { Level = level, Exp = 5, Gold = 6, GateLevel = 1002 });
        Assert.Equal((hp, hp, 5, 6L, 1002), (Hero.hpValue, Hero.maxHpValue, Hero.exp, Hero.gold, Hero.passGateLevel));
        Assert.Equal(answers.Split(' ').Order(), Answers().Split(' ').Order());
    }

    [Fact]
    public void Attacks_find_whom_the_client_sees_in_their_range()
    {
        ServerMonsterProp near = Monster(1), shielded = Monster(1), far = Monster(1), dead = Monster(1);
        VarStore report = VarStore.CreateVarStore().AddInt(6);
        Place(report, Hero.uniqueId, 0f, canBeAttacked: true);
        Place(report, near.uniqueId, 2f, canBeAttacked: true);
        Place(report, "Unknown", 1f, canBeAttacked: true);
        Place(report, shielded.uniqueId, 2f, canBeAttacked: false);
        Place(report, far.uniqueId, 5.4f, canBeAttacked: true);
        Place(report, dead.uniqueId, 2f, canBeAttacked: true);
        Units.UpdateClientInfo(report);
        dead.dead = true;
        Assert.Equal([near, far], Find(Hero, AttackType.CIRCLE));
        // Sideways, where nobody stands.
        Assert.Empty(Find(Hero, AttackType.POINT));
        Assert.Equal([near], Find(Hero, AttackType.RECTANGLE));
        Assert.Empty(Find(Hero, (AttackType)5));
        Assert.Equal([Hero], Find(near, AttackType.CIRCLE, Units.GetHitUnitsOnlyBeAttack));
        Assert.Equal([near, far], Find(near, AttackType.CIRCLE, Units.GetFriendly));
        Assert.Equal([shielded], Units.GetCricleUnits<ServerMonsterProp>(3f, near));

        SceneObject role = new("Role");
        role.Transform.Position = new Vector3(0f, 9f, 1f);
        (ServerMonsterProp? found, float distance) = (null, float.MaxValue);
        Assert.True(Units.GetNearstEnemy(role, 10f, ref found, ref distance));
        Assert.Equal((near, 0.5f), (found, distance));
    }

    [Fact]
    public void After_a_reset_nobody_is_left()
    {
        Monster(1);
        Units.CreatePartner("Partner_Fox", Vector3.Zero);
        Units.Reset();
        Assert.Null(Units.playerProp);
        Assert.Null(Units.Get("77"));
        Units.CreatePlayer(new G2C_GetUserInfo { UniqueId = 78, Level = 1 });
        Assert.Equal((0, 0, "78"), (Hero.passGateGift, Hero.location, Hero.uniqueId));
        Assert.DoesNotContain(_game.Log.Take(), line => line.Contains("ServerUnitManager", StringComparison.Ordinal));
    }

    private static ServerMonsterProp Monster(int gate) => Units.CreateMonster("Beetle_1", gate, 1001, Vector3.Zero)!;

    private static void Place(VarStore report, string unit, float z, bool canBeAttacked) =>
        report.AddString(unit).AddVector3(new Vector3(0f, 0f, z)).AddVector3(Vector3.UnitZ).AddVector3(Vector3.UnitX).AddBool(canBeAttacked).AddFloat(0.5f);

    private static List<ServerProp> Find(ServerProp attacker, AttackType type, Func<ServerProp?, Range, List<ServerProp>, bool>? search = null)
    {
        List<ServerProp> found = [];
        Range range = new HitRangeCylinder { attackType = type, iMaxRadius = type == AttackType.RECTANGLE ? 6f : 5f, iMinRadius = type == AttackType.RECTANGLE ? 2f : 0f, iAngle = type == AttackType.POINT ? 90 : 360 };
        Assert.Equal((search ?? Units.GetHitUnitsOnlyBeAttack)(attacker, range, found), found.Count > 0);
        return found;
    }

    /// <summary>The numbers of the answers since the last call, without those about buffs of the hero.</summary>
    private string Answers()
    {
        _game.Host.Step();
        _game.Host.Step();
        _game.Host.Step();
        string answers = string.Join(' ', _answers);
        _answers.Clear();
        return answers;
    }
}
