using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the game server says of units.</summary>
public sealed class UnitSessionTests : IDisposable
{
    private readonly UnitGame _game = new(realTime: true);
    private readonly GameServer _server;

    public UnitSessionTests()
    {
        // That is where those are who hear the game server.
        AllocUtils.Init(new HashSet<string> { "GameLogic" });
        _server = new GameServer(_game.Host);
        API.Session.Load();
        API.Session.Connect();
        _server.Accept();
    }

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    // What a kill leaves comes when the game server has thought about it. 68 brings it, 19 says that the gate is empty, 32 what the hero has gained.
    [Theory]
    [InlineData(false, false, "68 19 32")]
    [InlineData(true, false, "32")]
    [InlineData(false, true, "68 32")]
    public void Drops_belong_to_the_level_of_the_kill(bool isNewLevel, bool isHeroDead, string expected)
    {
        ServerUnitManager units = ServerUnitManager.Ins;
        units.CreatePlayer(new G2C_GetUserInfo { UniqueId = 77, Level = 1 });
        ServerMonsterProp killed = units.CreateMonster("Beetle_1", 3, 1001, default)!;
        killed.ReduceHp(AtkType.None, 1000, "77");
        C2G_KillMonster kill = _server.Read<C2G_KillMonster>();
        Assert.Equal(("Beetle_1", 1001), (kill.MonsterId, kill.GateLevel));
        Assert.Same(killed, units.Get(killed.uniqueId));

        string next = "";
        if (isNewLevel)
        {
            units.BeginLevelNumber();
            units.Clear();
            next = units.CreateMonster("Beetle_1", 3, 1002, default)!.uniqueId;
        }
        units.playerProp!.dead = isHeroDead;
        List<string> answers = [];
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_DROP_ITEMS, _ => answers.Add("68"));
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_MONSTER_CLEAN_FINISHED, _ => answers.Add("19"));
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PROP_CHANGE, _ => answers.Add("32"));
        _server.Answer(kill, new G2C_KillMonster());
        Assert.True(_game.Host.RunUntil(() => answers.Contains("32")));
        Assert.Equal(expected, string.Join(' ', answers));
        Assert.Equal(isNewLevel, units.Get(next) is not null);
        Assert.Equal(next, killed.uniqueId);
    }

    [Fact]
    public void The_hero_grows_when_the_game_server_says_so()
    {
        ServerPlayerProp hero = ServerUnitManager.Ins.CreatePlayer(new G2C_GetUserInfo { UniqueId = 77, Level = 1 });
        int told = 0;
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PROP_CHANGE, _ => told++);
        _server.Send(GameServer.Frame(new G2C_RefreshBaseProp { Level = 3, Gold = 9 }));
        Assert.True(_game.Host.RunUntil(() => told > 0));
        Assert.Equal((3, 3, 9L), (hero.level, hero.heroInfo.level, hero.gold));
    }
}
