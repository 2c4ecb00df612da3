using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class FightTests : IDisposable
{
    private const int Normal = (int)FightMapType.NormalScene, Den = (int)FightMapType.HighSkillItemScene, Gate = 1001, DenGate = 5002, Room = 3, Point = 1;

    private readonly ServerGame _game = new();
    private int _casts;

    public FightTests() => Chance.Seed(1);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_whole_fight_by_requests_alone()
    {
        long attack = Enter();
        Answer monster = Monster(Normal, Gate);
        ServerProp beetle = ServerUnitManager.Ins.Get(Uid(monster))!;
        beetle.ReduceHp(AtkType.None, beetle.hpValue - 1, "");
        _game.Settle();
        _game.TakeAll();
        Cast(ServerGame.Hero, attack);
        Assert.Equal("61 59", _game.IdsUpTo(NetEventId.SERVER_CLIENT_PLAY_SKILL));
        Hit(ServerGame.Hero, Uid(monster));
        Assert.Equal("14 23 17", _game.IdsUpTo(NetEventId.SERVER_CLIENT_DEAD));
        C2G_KillMonster kill = _game.Remote.Read<C2G_KillMonster>();
        Assert.Equal(("Beetle_1", Gate), (kill.MonsterId, kill.GateLevel));
        _game.Remote.Answer(kill, new G2C_KillMonster());
        Assert.Equal("68 19", _game.IdsUpTo(NetEventId.SERVER_CLIENT_MONSTER_CLEAN_FINISHED));

        ServerGame.Ask(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, Gate, false);
        _game.Remote.Answer(_game.Remote.Read<C2G_PassGate>(), new G2C_PassGate { GateLevel = 1002, GiftLevel = 1 });
        // The hero's numbers twice, after the kill and after the pass; meanwhile his attack has rested.
        Assert.Equal("32 32 62 22", _game.IdsUpTo(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO));

        Die();
        ServerGame.Ask(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER);
        Assert.Equal("8 66", _game.IdsUpTo(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE, 66, 8));
        ServerGame.Ask(NetEventId.CLIENT_SERVER_LEAVE_LEVEL);
        Assert.Equal("11 32 66", _game.IdsUpTo(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE, 8, 11, 32, 66));
        Assert.DoesNotContain(_game.Panels.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_hero_who_leaves_the_level_dead_is_heard_of_in_the_next_one()
    {
        Enter();
        Die();
        ServerGame.Ask(NetEventId.CLIENT_SERVER_LEAVE_LEVEL);
        Assert.Equal("8 11 32 66", _game.IdsUpTo(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE, 8, 11, 32, 66));
        Die();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_casts_by_hand_hears_that_he_is_dead(bool isByHand)
    {
        long attack = Enter();
        Die();
        Cast(ServerGame.Hero, attack, isByHand);
        _game.Panels.Settle();
        Assert.Equal(("", isByHand), (ServerGame.Ids(_game.TakeAll()), API.Gui.HasPanel("SystemTipsPanel")));
    }

    // What the game server says late of a level that the player has left: the pass counts, but nothing leads on from it.
    [Theory]
    [InlineData(0, false, false, 1002, "22")]
    [InlineData(0, true, false, 1001, "22")]
    [InlineData(3, false, false, 1001, "22")]
    [InlineData(200003, false, false, 1001, "22")]
    [InlineData(0, false, true, 1002, "")]
    public void After_a_pass_the_next_level_can_be_loaded(int error, bool isLoop, bool isLeft, int passed, string answered)
    {
        Enter();
        Monster(Normal, Gate);
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        ServerGame.Ask(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, Gate, isLoop);
        C2G_PassGate pass = _game.Remote.Read<C2G_PassGate>();
        Assert.Equal((Gate, isLoop), (pass.GateLevel, pass.FightLoop));
        if (isLeft)
        {
            ServerGame.Ask(NetEventId.CLIENT_SERVER_LEAVE_LEVEL);
            _game.Await(NetEventId.SERVER_CLIENT_LEAVE_LEVEL);
        }
        hero.ReduceHp(AtkType.None, 50, "");
        int wounded = hero.hpValue;
        _game.Remote.Answer(pass, new G2C_PassGate { Error = error, GateLevel = 1002 });
        _game.Host.Run(2.5f);
        Assert.Equal((passed, isLeft, answered), (hero.passGateLevel, hero.hpValue == wounded, ServerGame.Ids(_game.TakeAll(), 22)));
        Assert.Equal(error != 0, API.Gui.HasPanel("SystemTipsPanel"));
    }

    /// <summary>Brings the hero into the game and gives his attack.</summary>
    private long Enter()
    {
        _game.Enter(new G2C_GetUserInfo { Level = 45, GateLevel = Gate });
        List<Answer> answers = _game.Await(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA);
        Assert.Equal("6 35 34", ServerGame.Ids(answers));
        return Skill(answers[0].Store.GetStore(2)!, 4);
    }

    private Answer Monster(int mapType, int gate)
    {
        ServerGame.Ask(NetEventId.CLIENT_SERVER_ENTER_LEVEL, mapType, gate);
        Assert.Equal("12", _game.IdsUpTo(NetEventId.SERVER_RANDOM_LEVEL_BUFF));
        ServerGame.Ask(NetEventId.CLIENT_SERVER_CREATE_MONSTER, Vector3.UnitX, mapType, gate, Room);
        return Assert.Single(_game.Await(NetEventId.SERVER_CLIENT_CREATE_MONSTER));
    }

    /// <summary>Lets a crowd attack the hero all at once. Those who come too late are no concern of his.</summary>
    private void Die()
    {
        List<Answer> crowd = [Monster(Den, DenGate)];
        for (int i = 0; i < 60; i++)
        {
            ServerGame.Ask(NetEventId.CLIENT_SERVER_CREATE_MONSTER, Vector3.UnitX, Den, DenGate, Room);
        }
        crowd.AddRange(_game.Await(NetEventId.SERVER_CLIENT_CREATE_MONSTER));
        int first = _casts;
        crowd.ForEach(unit => Cast(Uid(unit), Skill(unit.Store.GetStore(4)!, 0)));
        // Their blows have begun, and none has rested yet: that would be told as well, in the frame in which he dies.
        _game.Host.Run(0.8f);
        for (int i = 0; i < crowd.Count; i++)
        {
            Hit(Uid(crowd[i]), ServerGame.Hero, first + i + 1);
        }
        crowd.ForEach(unit => Cast(Uid(unit), Skill(unit.Store.GetStore(4)!, 0)));
        _game.IdsUpTo(NetEventId.SERVER_CLIENT_PLAYER_DEAD);
        Assert.Equal(DenGate, _game.Remote.Read<C2G_PlayerDead>().GateLevel);
        _game.Panels.Settle();
        Assert.Equal(("", false), (ServerGame.Ids(_game.TakeAll()), API.Gui.HasPanel("SystemTipsPanel")));
    }

    private static string Uid(Answer monster) => monster.Store.GetStore(2)!.GetString(0);

    /// <summary>The item in a slot, as the client reads it.</summary>
    private static long Skill(VarStore slots, int index)
    {
        VarStore used = slots.GetStore(index + 1)!;
        Assert.True(used.GetBool(8));
        return used.GetInt64(10);
    }

    private void Cast(string unit, long skill, bool isByHand = true) => ServerGame.Ask(NetEventId.CLIENT_SERVER_PLAY_SKILL, unit, ++_casts, skill, "", isByHand);

    private void Hit(string unit, string target, int cast = 0) =>
        ServerGame.Ask(NetEventId.CLIENT_SERVER_SKILL_HURT, unit, cast == 0 ? _casts : cast, "", (int)FragmentType.NormalHurt, Point, 1f, true, false, 0f, 0f, false, target);
}
