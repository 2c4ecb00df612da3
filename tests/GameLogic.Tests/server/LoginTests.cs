using GameLogic.Client.Messages;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class LoginTests : IDisposable
{
    private readonly PanelGame _game = new(realTime: true);
    private readonly GameServer _server;
    private int _successes;

    public LoginTests()
    {
        PanelGame.LoadTexts();
        Assert.True(_game.Host.RunUntil(static () => API.Text.GetSysString("ErrorCode0") != "ErrorCode0"));
        _server = new GameServer(_game.Host);
        Config.LocalNumberVersion = 103;
        API.Session.Load();
        ServerManager.Ins.Load();
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_LOGIN_GAME_SUCCEED, _ => _successes++);
    }

    private static bool IsWaiting => API.Gui.TryGetShowPanel("WaitPopPanel", out _);

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void One_player_after_the_other_logs_in()
    {
        Enter();
        _game.Settle();
        Assert.True(IsWaiting);
        Succeed();
        API.Scene.ResetGame();
        _server.ExpectEnd();
        _successes = 0;
        Enter();
        Succeed();
    }

    // Errors up to 200000 fail the call, the others come with the reply.
    [Theory]
    [InlineData(false, 3)]
    [InlineData(false, 200102)]
    [InlineData(true, 100006)]
    [InlineData(true, 200103)]
    public void A_refused_login_can_be_tried_again(bool atGate, int error)
    {
        Enter();
        _server.Accept();
        if (atGate)
        {
            _server.Answer(_server.Read<C2R_Login>(), new R2C_Login { Key = 1 });
            _server.Answer(_server.Read<C2G_LoginGate>(), new G2C_LoginGate { AccountUID = 5, Error = error });
        }
        else
        {
            _server.Answer(_server.Read<C2R_Login>(), new R2C_Login { Key = 1, Error = error });
        }
        _server.ExpectEnd();
        _game.ExpectMessages(ErrorCode.TextOf(error));
        Assert.Equal((false, 0), (IsWaiting, _successes));
        Enter();
        Succeed();
    }

    [Theory]
    [InlineData("127.0.0.1:1", 10061)]
    [InlineData("somewhere", 10065)]
    [InlineData("127.0.0.1", 10065)]
    public void Without_a_server_the_player_is_told_once(string address, int error)
    {
        GameServer.Name(address);
        Enter();
        _game.ExpectMessages(ErrorCode.TextOf(error));
        Assert.Equal((false, 0), (IsWaiting, _successes));
    }

    [Theory]
    [InlineData("127.0.0.1:1", true)]
    [InlineData("::1:1", true)]
    [InlineData("[::1]:1", true)]
    [InlineData("::1", false)]
    [InlineData("127.0.0.1:0", false)]
    [InlineData("127.0.0.1:65536", false)]
    public void The_port_stands_behind_the_last_colon(string address, bool isServer)
    {
        GameServer.Name(address);
        // Whether the machine knows this kind of address is another matter.
        Assert.Equal(isServer, Record.Exception(API.Session.Connect) is not SessionException);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_server_that_never_answers_does_not_hold_the_player(bool atGate)
    {
        API.Session.callLimit = 2f;
        Enter();
        _server.Accept();
        C2R_Login login = _server.Read<C2R_Login>();
        if (atGate)
        {
            _server.Answer(login, new R2C_Login { Key = 1 });
            _server.Read<C2G_LoginGate>();
        }
        _server.ExpectEnd();
        _game.ExpectMessages(ErrorCode.TextOf(10060));
        Assert.Equal((false, 0), (IsWaiting, _successes));
        API.Session.callLimit = 10f;
        Enter();
        Succeed();
    }

    [Fact]
    public void A_refusal_that_comes_at_once_is_told_as_well()
    {
        // Nobody can connect to everybody. How the system says so depends on its network, but it does not wait.
        GameServer.Name("255.255.255.255:1");
        Enter();
        Assert.True(_game.Host.RunUntil(() => API.Gui.TryGetShowPanel("NorPopPanel", out _)));
        Assert.DoesNotContain("ErrorCode", PanelGame.Find("NorPopPanel", "Root/Box/Text").GetComponent<Text>()!.Content);
    }

    [Fact]
    public void Of_several_logins_only_the_newest_counts()
    {
        Enter();
        Enter();
        _server.Accept();
        _server.Read<C2R_Login>();
        _server.ExpectEnd();
        _server.Accept();
        _server.Answer(_server.Read<C2R_Login>(), new R2C_Login { Key = 1 });
        _server.Read<C2G_LoginGate>();
        Enter();
        _server.ExpectEnd();
        Succeed();
    }

    private static void Enter() => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LOGIN_GAME, VarStore.CreateVarStore().AddString("anna").AddString("secret"));

    /// <summary>Lets the next session in, and expects that nothing but one success comes of it.</summary>
    private void Succeed()
    {
        _server.Accept();
        C2R_Login login = _server.Read<C2R_Login>();
        Assert.Equal(("anna", "secret", Define.DeviceId, 103), (login.Account, login.Password, login.DeviceId, login.NetCode));
        _server.Answer(login, new R2C_Login { Key = 7 });
        C2G_LoginGate gate = _server.Read<C2G_LoginGate>();
        Assert.Equal(7, gate.Key);
        _server.Answer(gate, new G2C_LoginGate { AccountUID = 5 });
        Assert.True(_game.Host.RunUntil(() => _successes > 0));
        _game.ExpectMessages();
        Assert.Equal((false, 1, false), (IsWaiting, _successes, API.Session.isDisposed));
    }
}
