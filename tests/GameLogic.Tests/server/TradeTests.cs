/*
 * Tests the trade in items between the server inside the game and a game server played by the
 * test. The constructor connects the two and logs in a player with a fixed set of items, on which
 * the numbers in the tests rest. A test starts a sale, a use or a drop, reads the request at the
 * GameServer end, answers it, and runs the host until the effect shows. A reply only settles the
 * request: items enter and leave the bag by a separate G2C_RefreshItem.
 */
using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Google.Protobuf;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the server inside the game asks of the game server for the player's items, and what it makes of the replies.</summary>
public sealed class TradeTests : IDisposable
{
    private readonly ItemGame _game = new(realTime: true);
    private readonly GameServer _server;

    public TradeTests()
    {
        // The order matters: the server must exist before the session connects, and the connection
        // must be accepted before the login fills the bag.
        _server = new GameServer(_game.Host);
        API.Session.Load();
        API.Session.Connect();
        _server.Accept();
        ItemGame.LogIn(new G2C_GetUserInfo
        {
            UniqueId = ItemGame.Player,
            Level = 6,
            Items = { ItemGame.Props(31, "PTablet"), ItemGame.Props(32, "PWithdrawn") },
            Equips = { ItemGame.Equip(1, "EHM021001N"), ItemGame.Equip(2, "EHM022001M"), ItemGame.Equip(3, "EWithdrawn"), ItemGame.Equip(4, "EWM021001N") },
            MainSkills = { ItemGame.Skill(11, "SItem_FireBall"), ItemGame.Skill(12, "SItem_FrostFan"), ItemGame.Skill(13, "SItem_SunLance") },
            AssistSkills = { ItemGame.Assist(21, "AItem_AstFarWind") },
        });
        // Skill 12 has an assist skill in it, and 13 is in use.
        ((ServerMainSkillItem)ServerBagManager.Ins.GetItemInfo(12)!).AddAssist((ServerAssistSkillItem)ServerBagManager.Ins.GetItemInfo(21)!, 0, out _);
        // AddAssist above only links the two skills, so the location of 21 is set by hand, as is
        // that of 13.
        ServerLocatManager.Ins.Set(ServerBagManager.Ins.GetItemInfo(13), LocatType.Use);
        ServerLocatManager.Ins.Set(ServerBagManager.Ins.GetItemInfo(21), LocatType.Use);
    }

    public void Dispose()
    {
        // The server was built on the game's host and so goes first.
        _server.Dispose();
        _game.Dispose();
    }

    // Which items are offered for sale, or the code with which the sale ends at once.
    [Theory]
    [InlineData("all equipment", "1 4")]
    [InlineData("equipment 2", "2")]
    [InlineData("equipment 3", "3")]
    [InlineData("equipment 9", 0)]
    [InlineData("all props", "31")]
    [InlineData("props 32", "32")]
    [InlineData("all skills", "11")]
    [InlineData("skill 11", "11")]
    [InlineData("skill 12", 200000136)]
    [InlineData("skill 13", 0)]
    [InlineData("skill 21", 0)]
    [InlineData("skill 9", 200000136)]
    [InlineData("all assist skills", 200000135)]
    [InlineData("assist skill 21", 0)]
    public void Only_what_is_free_is_sold(string sale, object expected)
    {
        // The last word is the item if it is a number; "all skills" yields 0, which the sales of
        // everything do not use. TrimEnd then leaves the bare name of the sale for the switch.
        long item = long.TryParse(sale.Split(' ')[^1], out long named) ? named : 0;
        Task<SellResult> result = sale.TrimEnd(' ', '0', '1', '2', '3', '4', '5', '6', '7', '8', '9') switch
        {
            "all equipment" => ServerBagManager.Ins.SellAllEquips(),
            "equipment" => ServerBagManager.Ins.SellSingleEquip(item),
            "all props" => ServerBagManager.Ins.SellAllProps(),
            "props" => ServerBagManager.Ins.SellSingleProps(item),
            "all skills" => ServerBagManager.Ins.SellAllMainSkills(),
            "skill" => ServerBagManager.Ins.SellSingleMainSkills(item),
            "all assist skills" => ServerBagManager.Ins.SellAllAssistSkills(),
            _ => ServerBagManager.Ins.SellSingleAssistSkills(item),
        };
        // A number means that the sale ends within the game: no request is sent, so reading one
        // here would wait in vain. Gold of -1 marks a sale that never took place.
        if (expected is int error)
        {
            Assert.Equal(new SellResult(-1, false, error), Wait(result));
            return;
        }
        C2G_FastSell request = _server.Read<C2G_FastSell>();
        Assert.Equal(expected, string.Join(' ', request.SellItems.Select(offered => offered.UniqueId)));
        _server.Answer(request, new G2C_FastSell { SellSucceed = true, Gold = 99 });
        Assert.Equal(new SellResult(99, true, 0), Wait(result));
        // Even a successful sale leaves the item in the bag, since only a G2C_RefreshItem removes
        // it.
        Assert.NotNull(ServerBagManager.Ins.GetItemInfo(request.SellItems[0].UniqueId));
    }

    // A refusal up to 200000 fails the call.
    [Theory]
    [InlineData(200000134, 200000134, 0)]
    [InlineData(102001, 0, -1)]
    public void A_refused_sale_sells_nothing(int error, int told, long gold)
    {
        // 200000134 lies above the limit and is passed on, with the reply's gold of 0. 102001 lies
        // below it, so the caller sees -1 and no code, as if no answer had come.
        Task<SellResult> result = ServerBagManager.Ins.SellSingleProps(31);
        _server.Answer(_server.Read<C2G_FastSell>(), new G2C_FastSell { Error = error });
        Assert.Equal(new SellResult(gold, false, told), Wait(result));
    }

    [Theory]
    [InlineData("sold", true)]
    [InlineData("sold", false)]
    [InlineData("used up", false)]
    public void What_the_game_server_is_asked_to_take_is_out_of_sight_until_it_refuses(string fate, bool isTaken)
    {
        ServerPropsInfo casket = ServerItemManager.Ins.CreateProps(ItemGame.Props(33, "PCasket_Clay"));
        ServerBagManager.Ins.AddToBag(casket);
        // From here on the item is spoken for, and its fate depends on the game server alone.
        Spend();
        IMessage request = fate == "sold" ? _server.Read<C2G_FastSell>() : _server.Read<C2G_UseProps>();
        // It still takes its place.
        string bag = Bag();
        Assert.DoesNotContain("PCasket_Clay", bag);
        // The hidden item is told as a blank entry that keeps its id 33 but has type -1, no name
        // and a count of 0.
        Assert.Contains("-1,33,,0,", bag);
        // Neither alone nor with all the others is it asked for again.
        Spend();
        Task<SellResult> others = ServerBagManager.Ins.SellAllProps();
        // This read also proves that the second Spend sent nothing: a repeated request would have
        // arrived first, and it would not be a sale of 31 alone.
        C2G_FastSell next = _server.Read<C2G_FastSell>();
        Assert.Equal([31L], next.SellItems.Select(static offered => offered.UniqueId));
        if (isTaken)
        {
            // The removal is sent before the reply, so the end of the request must not bring back
            // an item that has already gone.
            _server.Send(GameServer.Frame(new G2C_RefreshItem { RemovePackage = new ProtoPropsPackage { Props = { ItemGame.Props(33, "PCasket_Clay") } } }));
        }
        _server.Answer(request, fate == "used up" ? new G2C_UseProps { Error = 200000133 } : new G2C_FastSell { SellSucceed = isTaken, Error = isTaken ? 0 : 200000134 });
        _server.Answer(next, new G2C_FastSell { Error = 200000134 });
        // The reply to this sale was sent last, so once it has arrived the earlier messages have
        // been dealt with and the bag can be judged.
        Wait(others);
        Assert.Equal(!isTaken, Bag().Contains("33,PCasket_Clay"));

        void Spend()
        {
            if (fate == "sold")
            {
                _ = ServerBagManager.Ins.SellSingleProps(33);
            }
            else
            {
                casket.UseProp();
            }
        }

        // The newest answer 34 shows the current bag. If none had come, the index would fail, so
        // this also requires that the client was told.
        string Bag() => _game.Take(34)[^1];
    }

    [Fact]
    public void The_bag_holds_what_the_game_server_gives_and_takes()
    {
        _game.Take();
        // The bag starts with ten items. 33 and 14 are new and 31 is already there; 1 and 21 go
        // and 99 was never owned, so 10 + 2 - 2 leaves ten, told in a single answer.
        G2C_RefreshItem push = new()
        {
            AddPackage = new ProtoPropsPackage { Props = { ItemGame.Props(33, "PTablet"), ItemGame.Props(31, "PTablet") }, MainSkills = { ItemGame.Skill(14, "SItem_FireBall") } },
            RemovePackage = new ProtoPropsPackage { Equips = { ItemGame.Equip(1, "EHM021001N"), ItemGame.Equip(99, "EHM021001N") }, AssistSkills = { ItemGame.Assist(21, "AItem_AstFarWind") } },
        };
        _server.Send(GameServer.Frame(push));
        Assert.True(_game.Host.RunUntil(() => ServerBagManager.Ins.GetItemInfo(33) is not null));
        Assert.StartsWith("34 10,", Assert.Single(_game.Take(34)), StringComparison.Ordinal);
        // Skill assist 21 was inlaid in 12, so its link to the main skill must go along with the
        // item.
        Assert.Equal((null, null, 0L), (ServerBagManager.Ins.GetItemInfo(1), ServerBagManager.Ins.GetItemInfo(21), ServerAssistManager.Ins.GetMainSkillUid(21)));
    }

    [Fact]
    public void Drops_lie_around_the_monster_each_in_its_own_place()
    {
        Vector3 monster = new(10f, 0f, 4f);
        ProtoPropsPackage package = new() { Props = { Enumerable.Range(100, 10).Select(item => ItemGame.Props(item, "PTablet")) } };
        VarStore answer = Kill(new G2C_KillMonster { DropSucceed = true, Package = package });
        Assert.Equal((monster, true, true, 10), (answer.GetVector3(), answer.GetBool(), answer.GetBool(), answer.GetInt()));
        List<Vector3> places = [];
        for (long item = 100; item < 110; item++)
        {
            // The getters read on through the store, so the order is fixed: id, name, count, the
            // monster's position and the place of the drop.
            Assert.Equal((item, "PTablet", 1, monster), (answer.GetInt64(), answer.GetString(), answer.GetInt(), answer.GetVector3()));
            places.Add((answer.GetVector3() - monster) / API.Config!.drop_spacing);
        }
        // The places form a grid of three by three around the monster, with offsets of -1, 0 or 1
        // spacings. Nine drops fill it without repeating, and the tenth has to share a place.
        Assert.Equal(9, places.Take(9).Distinct().Count());
        Assert.All(places, place => Assert.True(place.Y == 0f && Math.Abs(place.X) is 0f or 1f && Math.Abs(place.Z) is 0f or 1f));

        // A refused kill is still answered, with the position and two flags, but without a count
        // or items.
        Assert.Equal($"{Maths.Text(monster)},true,false,", Kill(new G2C_KillMonster { Error = 200000133 }).ToString());

        VarStore Kill(IMessage reply)
        {
            VarStore? heard = null;
            // The copy is kept because the test reads the answer only after the event has ended.
            EventBus<NetEventId>.OnEventDelegate listener = store => heard = store.Clone();
            API.NetEvent.Add(NetEventId.SERVER_CLIENT_DROP_ITEMS, listener);
            Task drop = ServerDropItemManager.Ins.Drop("Beetle_1", 1002, monster);
            C2G_KillMonster request = _server.Read<C2G_KillMonster>();
            Assert.Equal(("Beetle_1", 1002), (request.MonsterId, request.GateLevel));
            _server.Answer(request, reply);
            Assert.True(_game.Host.RunUntil(() => heard is not null && drop.IsCompletedSuccessfully), string.Join('\n', _game.TakeWarnings()));
            // Kill runs twice in this test, so the first listener must not stay behind.
            API.NetEvent.Remove(NetEventId.SERVER_CLIENT_DROP_ITEMS, listener);
            return heard!;
        }
    }

    [Fact]
    public void What_comes_out_of_a_casket_is_offered()
    {
        ServerPropsInfo casket = ServerItemManager.Ins.CreateProps(ItemGame.Props(3, "PCasket_Clay"));
        // A tablet cannot be used up this way: the first request that the server reads is the one
        // for casket 3.
        ServerItemManager.Ins.CreateProps(ItemGame.Props(31, "PTablet")).UseProp();
        casket.UseProp();
        C2G_UseProps request = _server.Read<C2G_UseProps>();
        Assert.Equal(3, request.UniqueId);
        _game.Take();
        _server.Answer(request, new G2C_UseProps { Package = new ProtoPropsPackage { Equips = { ItemGame.Equip(51, "EHM021001N"), ItemGame.Equip(52, "EHM021001N") } } });
        string[] told = [];
        // Both answers must come out of the same Take, so the condition stores what it has seen
        // for the check below.
        Assert.True(_game.Host.RunUntil(() => (told = _game.Take(43, 89)).Length > 0));
        Assert.Equal(["89 0,51,EHM021001N,0,1,0,0,", "43 1,3,PCasket_Clay,0,"], told);
        casket.UseProp();
        _server.Answer(_server.Read<C2G_UseProps>(), new G2C_UseProps { Error = 200000134 });
        // That nothing comes cannot be waited for, so the host runs for a fixed time before the
        // answers are checked.
        _game.Host.Run(0.1f);
        Assert.Empty(_game.Take(43, 89));
    }

    private T Wait<T>(Task<T> task)
    {
        // The reply is handled while the host runs, so blocking on Result before completion would
        // leave nobody to finish the task.
        Assert.True(_game.Host.RunUntil(() => task.IsCompleted));
        return task.Result;
    }
}
