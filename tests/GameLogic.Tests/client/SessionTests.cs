using System.Net.Sockets;
using GameLogic.Client.Messages;
using Google.Protobuf;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SessionTests : IDisposable
{
    private readonly PanelGame _game = new(realTime: true);
    private readonly GameServer _server;
    private readonly List<string> _heard = [];
    private readonly List<string> _lines = [];
    private int _disconnects;

    public SessionTests()
    {
        AllocUtils.Init(new HashSet<string> { "GameLogic" });
        API.GameEvent.Add(GameEventId.DISCONNECT, _ => _disconnects++);
        _server = new GameServer(_game.Host);
        API.Session.Load();
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_CHAT_INFO, store => _lines.Add(store.GetString(3)));
    }

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Messages_leave_once_the_connection_stands_and_in_their_order()
    {
        API.Session.Connect();
        API.Session.Send(new C2G_Chat { ChatInfo = "first" });
        API.Session.Send(new C2G_Mail { Title = "Gift", Gold = -5, ItemList = { "a", "b" } });
        API.Session.Send(new C2G_Chat { ChatInfo = new string('x', 65000) });
        _server.Accept();
        Assert.Equal("first", _server.Read<C2G_Chat>().ChatInfo);
        Assert.Equal("""{ "Title": "Gift", "Gold": "-5", "ItemList": [ "a", "b" ] }""", _server.Read<C2G_Mail>().ToString());
        Assert.Equal(65000, _server.Read<C2G_Chat>().ChatInfo.Length);
        Assert.Equal("send packet too large: 65539", Assert.Throws<ArgumentException>(() => API.Session.Send(new C2G_Chat { ChatInfo = new string('x', 65531) })).Message);
    }

    // How many bytes the server sends at once.
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(10000)]
    public void Frames_are_found_however_they_come(int size)
    {
        API.Session.Connect();
        _server.Accept();
        string[] lines = ["one", "two", new('x', 300), "three"];
        byte[] all = [.. lines.SelectMany(line => GameServer.Frame(new G2C_ChatBroadcast { ChatInfo = line }))];
        // What nobody understands or wants is dropped.
        all = [.. GameServer.Frame(100, 999, 1, 2, 3), .. GameServer.Frame(100, 10021, 0xFF), .. GameServer.Frame(new ChatCache()), .. GameServer.Frame(new G2C_Chat { RpcId = 77 }), .. GameServer.Frame(new G2C_RecivedMail()), .. all];
        foreach (byte[] part in all.Chunk(size))
        {
            _server.Send(part);
            _game.Host.Step();
        }
        Assert.True(_game.Host.RunUntil(() => _lines.Count == 4));
        Assert.Equal(["one", "two", lines[2], "three"], _lines);
        string errors = string.Concat(_game.Log.Take());
        Assert.All(["There is no such message.", "InvalidProtocolBufferException", "nobody handles ChatCache", "not found rpc, response message: G2C_Chat 77", "NullReferenceException"], text => Assert.Contains(text, errors));
        Assert.False(API.Session.isDisposed);
    }

    public static TheoryData<byte[], int> Endings => new()
    {
        { GameServer.Frame(101, 10021), 100005 },
        { [0, 0], 102010 },
        { [3, 0, 1, 2, 3], 102010 },
        { [], 102008 },
    };

    [Theory]
    [MemberData(nameof(Endings))]
    public void A_session_that_breaks_off_fails_its_calls_and_tells_the_player_once(byte[] last, int error)
    {
        API.Session.Connect();
        Call("a", new C2R_Ping());
        Call("b", new C2R_Ping());
        _server.Accept();
        _server.Read<C2R_Ping>();
        _server.Read<C2R_Ping>();
        _server.Send([.. GameServer.Frame(new G2C_ChatBroadcast { ChatInfo = "before" }), .. last]);
        if (last.Length > 0)
        {
            _server.Send(GameServer.Frame(new G2C_ChatBroadcast { ChatInfo = "after" }));
        }
        _server.HangUp();
        Assert.True(_game.Host.RunUntil(() => API.Session.isDisposed));
        _game.Host.Step();
        Assert.Equal(["before"], _lines);
        Assert.Equal([$"a ErrorCode{error}", $"b ErrorCode{error}"], _heard);
        _game.ExpectMessages($"ErrorCode{error}");
        Assert.Equal(1, _disconnects);
        // Without a session nothing is sent, and nobody waits.
        API.Session.Send(new C2R_Ping());
        Call("c", new C2R_Ping());
        Assert.Equal("c nothing", _heard[^1]);
    }

    [Fact]
    public void Replies_find_those_who_wait_whatever_their_order()
    {
        API.Session.Connect();
        Call("a", new C2G_PassGate());
        Call("b", new C2G_PassGate());
        Call("c", new C2G_PassGate());
        _server.Accept();
        C2G_PassGate[] requests = [_server.Read<C2G_PassGate>(), _server.Read<C2G_PassGate>(), _server.Read<C2G_PassGate>()];
        Assert.Equal([1, 2, 3], requests.Select(request => request.RpcId));
        // Replies on one machine may need less than the millisecond that is the least one can measure.
        Thread.Sleep(5);
        _server.Answer(requests[2], new G2C_PassGate { GateLevel = 30 });
        _server.Answer(requests[0], new G2C_PassGate { Error = 200001 });
        _server.Answer(requests[1], new G2C_PassGate { Error = 200000 });
        Assert.True(_game.Host.RunUntil(() => _heard.Count == 3));
        Assert.Equal(["""c { "GateLevel": 30, "RpcId": 3 }""", """a { "RpcId": 1, "Error": 200001 }""", "b ErrorCode200000"], _heard);
        Assert.InRange(API.Session.pingValue, 1, 10000);
    }

    [Fact]
    public void A_logout_reaches_the_server_and_is_no_error()
    {
        API.Session.Connect();
        Call("a", new C2R_Ping());
        API.Session.LogoutGame();
        API.Session.LogoutGame();
        _game.Host.Step();
        Assert.True(API.Session.isDisposed);
        Assert.Equal(["a nothing"], _heard);
        _server.Accept();
        _server.Read<C2R_Ping>();
        _server.Read<C2G_LogoutGame>();
        _server.Read<C2G_LogoutGame>();
        _server.ExpectEnd();
        _game.ExpectMessages();
        Assert.Equal(0, _disconnects);
    }

    [Fact]
    public void A_connection_that_breaks_off_while_the_player_leaves_is_no_error_either()
    {
        // The game takes some frames to hear of the end. The last round is the one in which it does before the player leaves.
        for (int frames = 0; _disconnects == 0; frames++)
        {
            API.Session.Connect();
            _server.Accept();
            _game.Host.Run(0.1f);
            _server.HangUp();
            Thread.Sleep(100);
            Step(frames);
            int before = _disconnects;
            API.Session.Reset();
            Step(5);
            Assert.Equal((true, before), (API.Session.isDisposed, _disconnects));
        }

        void Step(int frames)
        {
            for (; frames > 0; frames--)
            {
                _game.Host.Step();
            }
        }
    }

    [Fact]
    public void The_server_may_throw_the_player_out()
    {
        API.Session.Connect();
        _server.Accept();
        _server.Send(GameServer.Frame(new G2C_Logout { Error = 100004 }));
        _server.HangUp();
        _server.ExpectEnd();
        _game.ExpectMessages("ErrorCode100004");
        Assert.Equal((true, 0), (API.Session.isDisposed, _disconnects));
    }

    [Fact]
    public void A_server_that_owes_a_reply_for_too_long_breaks_the_session_off()
    {
        // Long enough for the first reply on a busy machine.
        API.Session.callLimit = 2.5f;
        API.Session.Connect();
        Call("a", new C2G_PassGate());
        Call("b", new C2G_PassGate());
        _server.Accept();
        C2G_PassGate answered = _server.Read<C2G_PassGate>();
        _server.Answer(answered, new G2C_PassGate());
        Assert.True(_game.Host.RunUntil(() => _heard.Count == 1));
        // What comes unasked is no reply.
        _server.Send(GameServer.Frame(new G2C_ChatBroadcast { ChatInfo = "still here" }));
        Assert.True(_game.Host.RunUntil(() => API.Session.isDisposed, 9f));
        Assert.Equal("b ErrorCode10060", _heard[^1]);
        _game.ExpectMessages(ErrorCode.TextOf(10060));
        Assert.Equal(1, _disconnects);
    }

    [Fact]
    public void A_server_that_never_stops_sending_costs_no_frame_and_is_cut_off()
    {
        API.Session.Connect();
        _server.Accept();
        byte[] flood = [.. Enumerable.Repeat(GameServer.Frame(new G2C_ChatBroadcast { ChatInfo = "more" }), 4000).SelectMany(static frame => frame)];
        Task sending = Task.Run(() =>
        {
            try
            {
                for (int i = 0; i < 100; i++)
                {
                    _server.Send(flood);
                }
            }
            catch (SocketException)
            {
                // The game has hung up.
            }
        });
        int before = 0, most = 0;
        Assert.True(_game.Host.RunUntil(() =>
        {
            most = Math.Max(most, _lines.Count - before);
            before = _lines.Count;
            return API.Session.isDisposed;
        }));
        Assert.InRange(most, 1, 256);
        _game.ExpectMessages("ErrorCode102010");
        Assert.True(_game.Host.RunUntil(() => sending.IsCompleted));
    }

    /// <summary>Notes what comes of a call.</summary>
    private async void Call(string name, IMessage request)
    {
        string answer;
        try
        {
            answer = $"{await API.Session.Call(request)}";
        }
        catch (SessionException failure)
        {
            answer = failure.Message;
        }
        _heard.Add($"{name} {(answer.Length > 0 ? answer : "nothing")}{(MainThread.IsCurrent ? "" : " elsewhere")}");
    }
}
