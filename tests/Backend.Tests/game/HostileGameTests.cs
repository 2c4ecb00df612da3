using System.Net;
using System.Net.Sockets;
using GameLogic.Client;
using GameLogic.Client.Messages;
using Google.Protobuf;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class HostileGameTests : IDisposable
{
    private const int Senseless = 102001;
    private const int Gone = 200000134;

    private static readonly string s_long = new('x', 60_000);

    /// <summary>What a game sends that somebody else wrote, the error that it gets, and whose items are meant: his own and another hero's.</summary>
    private static readonly Dictionary<string, (int Error, Func<Visitor, Visitor, IMessage> Request)> s_attempts = new()
    {
        ["somebody else's item"] = (Gone, static (me, other) => Sale(me.Bag.Keys.First(), other.Bag.Keys.First())),
        ["an item twice in a sale"] = (Gone, static (me, _) => Sale(me.Bag.Keys.First(), me.Bag.Keys.First())),
        ["an empty sale"] = (200000135, static (_, _) => Sale()),
        ["somebody else's casket"] = (Gone, static (_, other) => new C2G_UseProps { UniqueId = other.Bag.Keys.First() }),
        ["a sword opened like a casket"] = (Gone, static (me, _) => new C2G_UseProps { UniqueId = me.Bag.Keys.First() }),
        ["a drop that does not exist"] = (Gone, static (_, _) => new C2G_PickDropItem { UniqueId = 7 }),
        ["somebody else's hero"] = (Senseless, static (_, other) => new C2G_GetUserInfo { AccountUID = other.Hero }),
        ["somebody else's name"] = (Senseless, static (_, other) => new C2G_ChangeUserName { UniqueId = other.Hero, UserName = "Fool" }),
        ["a long name"] = (200000137, static (me, _) => new C2G_ChangeUserName { UniqueId = me.Hero, UserName = "Anna the Great" }),
        ["an endless name"] = (200000137, static (me, _) => new C2G_ChangeUserName { UniqueId = me.Hero, UserName = s_long }),
        ["a blank name"] = (200000137, static (me, _) => new C2G_ChangeUserName { UniqueId = me.Hero, UserName = "  " }),
        ["a name of two lines"] = (200000137, static (me, _) => new C2G_ChangeUserName { UniqueId = me.Hero, UserName = "An\nna" }),
        ["guide 0"] = (Senseless, static (_, _) => new C2G_RefreshGuidance()),
        ["guide 32"] = (Senseless, static (_, _) => new C2G_RefreshGuidance { GuidanceId = 32 }),
        ["a monster of another level"] = (0, static (_, _) => new C2G_KillMonster { MonsterId = "King_3", GateLevel = 1001 }),
        ["a monster of a level far ahead"] = (0, static (_, _) => new C2G_KillMonster { MonsterId = "Jackal_2", GateLevel = 1006 }),
        ["an unknown monster"] = (0, static (_, _) => new C2G_KillMonster { MonsterId = "Beetle_99", GateLevel = 1001 }),
        ["a level skipped"] = (0, static (_, _) => new C2G_PassGate { GateLevel = 1009 }),
        ["a pass without a fight"] = (0, static (_, _) => new C2G_PassGate { GateLevel = 1001 }),
        ["negative gold in a letter"] = (Senseless, static (_, other) => new C2G_Mail { RecivedUid = other.Hero, Gold = -5 }),
        ["more gold than he has"] = (200000132, static (_, other) => new C2G_Mail { RecivedUid = other.Hero, Gold = long.MaxValue }),
        ["a letter to nobody"] = (Senseless, static (_, _) => new C2G_Mail { RecivedUid = 5, Gold = 1 }),
        ["a letter with somebody else's item"] = (Gone, static (_, other) => new C2G_Mail { RecivedUid = other.Hero, ItemList = { $"{other.Bag.Keys.First()}" } }),
        ["an item twice in a letter"] = (Gone, static (me, other) => new C2G_Mail { RecivedUid = other.Hero, Gold = 1, ItemList = { $"{me.Bag.Keys.First()}", $"{me.Bag.Keys.First()}" } }),
        ["an endless letter"] = (Senseless, static (_, other) => new C2G_Mail { RecivedUid = other.Hero, Content = s_long }),
        ["an endless chat line"] = (Senseless, static (_, _) => new C2G_Chat { ChatInfo = s_long }),
        ["a ranking without end"] = (0, static (_, _) => new C2G_GetGateLevelRank { StartIdx = -5, EndIdx = 2_000_000_000 }),
        ["a ranking that ends before it begins"] = (0, static (_, _) => new C2G_GetGateLevelRank { StartIdx = int.MaxValue, EndIdx = int.MinValue }),
        ["an unknown offer"] = (Gone, static (_, _) => new C2G_StoreBuyEquip { StoreId = 9999 }),
        ["an unknown skill"] = (Gone, static (_, _) => new C2G_StoreBuySkill { StoreId = -1 }),
        ["an operator's item"] = (Senseless, static (_, _) => new C2G_CreateItem { ItemId = "EWM023001U" }),
        ["an operator's mail"] = (Senseless, static (me, _) => new C2G_SystemMail { RecivedUid = me.Hero, Gold = 5000 }),
        ["an operator's reload"] = (Senseless, static (_, _) => new C2M_Reload()),
        ["a second login"] = (Senseless, static (_, _) => new C2R_Login { Account = "ben", Password = "secret", NetCode = 100 }),
        ["a second gate"] = (100006, static (_, _) => new C2G_LoginGate()),
    };

    private readonly Town _town = new();

    public static TheoryData<string> Attempts => [.. s_attempts.Keys];

    public void Dispose() => _town.Dispose();

    [Theory]
    [MemberData(nameof(Attempts))]
    public void Nothing_comes_of(string attempt)
    {
        Visitor me = _town.Enter(), other = _town.Enter("ben");
        _town.Server.Give(me.Hero, 100, "EWM021001N");
        _town.Server.Give(other.Hero, 100, "PCasket_Clay");
        string before = State(me) + State(other);
        (int error, Func<Visitor, Visitor, IMessage> request) = s_attempts[attempt];
        Assert.Equal(error, me.Error(request(me, other)));
        Assert.Equal(before, State(me) + State(other));
        Assert.Empty(_town.Errors);
    }

    [Fact]
    public void A_drop_is_picked_up_once_and_only_by_whose_kill_it_was()
    {
        Visitor me = _town.Enter(), other = _town.Enter("ben");
        C2G_PickDropItem pick = new() { UniqueId = me.Kill()[0].UniqueId };
        Assert.Equal((Gone, 0, Gone), (other.Error(pick), me.Error(pick), me.Error(pick)));
        Assert.Equal((1, 0), (me.Refresh().Equips.Count, other.Refresh().Equips.Count));
    }

    [Fact]
    public void Nobody_does_anything_before_he_has_logged_in()
    {
        Visitor stranger = _town.Visit();
        IEnumerable<IMessage> requests = MessagesReflection.Descriptor.MessageTypes
            .Where(static type => type.Name.StartsWith("C2G_", StringComparison.Ordinal) && type.Name != nameof(C2G_LoginGate))
            .Select(static type => type.Parser.ParseFrom(ByteString.Empty));
        Assert.All(requests, request => Assert.Equal(Senseless, stranger.Error(request)));
        Assert.Equal(100006, stranger.Error(new C2G_LoginGate { Key = 5 }));
        stranger.Login("anna");
    }

    [Theory]
    [InlineData("anna", "wrong", 100, 200102)]
    [InlineData("anna", "secret", 99, 100005)]
    [InlineData("ben", "", 100, 200102)]
    [InlineData("", "secret", 100, 200102)]
    public void A_login_needs_the_password_and_a_game_that_is_new_enough(string account, string password, int version, int error)
    {
        long hero = _town.Enter().Hero;
        Visitor next = _town.Visit();
        Assert.Equal(error, next.Error(new C2R_Login { Account = account, Password = password, NetCode = version }));
        next.Login("anna");
        Assert.Equal(hero, next.Hero);
    }

    // Too short for a header; scrambled with another key; a message that does not exist; a text that goes on behind the end.
    [Theory]
    [InlineData("0100AA")]
    [InlineData("0400FFFFFFFF")]
    [InlineData("unknown")]
    [InlineData("torn")]
    public void What_is_no_packet_ends_that_connection_only(string bytes)
    {
        Visitor other = _town.Enter("ben");
        using Socket socket = new(SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = 10_000 };
        socket.Connect(IPEndPoint.Parse(_town.Server.Address));
        socket.Send(bytes switch
        {
            "unknown" => Frame(9999),
            "torn" => Frame(10001, 0x0A, 0x7F, 0x41),
            _ => Convert.FromHexString(bytes),
        });
        Assert.Equal(0, socket.Receive(new byte[10]));
        other.Refresh();
        Assert.Empty(_town.Errors);
    }

    [Fact]
    public void Who_does_not_read_is_cut_off_before_much_waits_for_him()
    {
        Player player = new();
        byte[] frame = new byte[60_000];
        int frames = 0;
        for (; !player.HasEnded; frames++)
        {
            player.Send(frame);
        }
        Assert.InRange(frames * frame.Length, 1_000_000, 5_000_000);
    }

    private static byte[] Frame(ushort opcode, params byte[] body)
    {
        byte[] frame = [(byte)(4 + body.Length), 0, 100, 0, (byte)opcode, (byte)(opcode >> 8), .. body];
        EncryptUtil.Encrypt(frame, Packet.Key, 2, frame.Length - 2);
        return frame;
    }

    private static C2G_FastSell Sale(params long[] items) => new() { SellItems = { items.Select(static id => new ProtoSellItem { UniqueId = id }) } };

    private static string State(Visitor visitor)
    {
        G2C_GetUserInfo record = visitor.Refresh();
        record.RpcId = 0;
        return $"{record} {visitor.Ask<G2C_MailList>(new C2G_MailList()).Mails}";
    }
}
