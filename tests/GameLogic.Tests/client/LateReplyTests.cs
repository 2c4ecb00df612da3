using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>Loot, while the game server takes its time.</summary>
public sealed class LateReplyTests : IDisposable
{
    private readonly HeroGame _game = new(realTime: true);
    private readonly GameServer _server;

    public LateReplyTests()
    {
        _server = new GameServer(_game.Host);
        // The tests answer only what they are about.
        API.Session.callLimit = 60f;
        API.Session.Connect();
        _server.Accept();
    }

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void The_hero_picks_up_only_what_the_game_server_has_room_for()
    {
        API.Config!.bagItemMax = 2;
        HeroGame.Enter(new G2C_GetUserInfo { UniqueId = 77, Level = 1, GuidanceId = HeroGame.Known, Items = { ItemGame.Props(31, "PTablet"), ItemGame.Props(32, "PCasket_Clay") } });
        Assert.True(_game.Reach(SceneType.MainScene));
        List<long> picked = [];
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PICK_DROP_ITEM_SUCCEED, store => picked.Add(store.GetInt64()));
        Vector3 place = HeroGame.Hero.Transform.Position;
        VarStore loot = VarStore.CreateVarStore().AddVector3(place).AddBool(true).AddBool(true).AddInt(3);
        for (long item = 5; item < 8; item++)
        {
            loot.AddInt64(item).AddString("PTablet").AddEnum(ItemType.Props).AddVector3(place).AddVector3(place);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, loot);

        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, (int)ItemType.Props, 32L);
        C2G_UseProps opening = _server.ReadUpTo<C2G_UseProps>();
        Expect();
        _server.Answer(opening, new G2C_UseProps { Error = ErrorCode.ERR_Gone });
        ServerGame.Ask(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, (int)ItemType.Props, 31L);
        C2G_FastSell sale = _server.ReadUpTo<C2G_FastSell>();
        Expect();
        _server.Send(GameServer.Frame(new G2C_RefreshItem { RemovePackage = new ProtoPropsPackage { Props = { ItemGame.Props(31, "PTablet") } } }));
        _server.Answer(sale, new G2C_FastSell { SellSucceed = true, Gold = 9 });

        // One place is free now. What is refused leaves it to the next.
        C2G_PickDropItem pick = _server.ReadUpTo<C2G_PickDropItem>();
        Expect(5);
        _server.Answer(pick, new G2C_PickDropItem { Error = ErrorCode.ERR_Gone });
        pick = _server.ReadUpTo<C2G_PickDropItem>();
        Expect(5, 6);
        _server.Send(GameServer.Frame(new G2C_RefreshItem { AddPackage = new ProtoPropsPackage { Props = { ItemGame.Props(6, "PTablet") } } }));
        _server.Answer(pick, new G2C_PickDropItem { PickSucceed = true });
        Expect(5, 6);
        Assert.Equal([32L, 6L], API.DataService.bagData!.GetPropsItems().Select(static item => item.uniqueId));

        void Expect(params long[] items)
        {
            _game.Host.Run(0.5f);
            Assert.Equal(items, picked);
        }
    }

    [Theory]
    [InlineData(GameEventId.RESET_LEVEL)]
    [InlineData(NetEventId.CLIENT_SERVER_LEAVE_LEVEL)]
    public void Loot_of_a_try_that_is_over_does_not_lie_in_the_next_place(Enum end)
    {
        TableGame.Give<GameLevelConfigInfo>("GameLevelConfig", "levelID,mapType,mapParams,monsterBirth,enemyConfigID,totalWeight,bossConfigID", "1001,1,2;8;1;1;2,\"0,1,2\",Beetle_1:10,10,");
        HeroGame.Enter();
        Assert.True(_game.Reach(SceneType.MainScene));
        HeroGame.LeaveTown();
        Assert.True(_game.Host.RunUntil(static () => SceneObject.FindComponent<Monster>() is { unitId.Length: > 0 }));
        int level = ServerUnitManager.Ins.levelNumber;
        ServerUnitManager.Ins.Get(SceneObject.FindComponent<Monster>()!.unitId)!.Kill("77");
        C2G_KillMonster kill = _server.ReadUpTo<C2G_KillMonster>();
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        hero.ReduceHp(AtkType.None, hero.maxHpValue, "");
        _game.Host.Run(0.5f);
        if (end is GameEventId request)
        {
            API.GameEvent.Send(request, null);
        }
        else
        {
            API.NetEvent.SendAsync((NetEventId)end, null);
        }
        Assert.True(_game.Host.RunUntil(() => ServerUnitManager.Ins.levelNumber > level));
        _game.Host.Run(1f);
        _server.Answer(kill, new G2C_KillMonster { DropSucceed = true, Package = new ProtoPropsPackage { Props = { ItemGame.Props(5, "PTablet") } } });
        _game.Host.Run(0.5f);
        Assert.Equal(0, ObjectPoolEx<DropItem>.CountActive);
        Assert.Empty(_game.Errors());
    }
}
