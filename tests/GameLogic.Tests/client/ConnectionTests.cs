using GameLogic.Client.Messages;
using GameLogic.Lua;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>A hero in the town while a game server that the test plays has its say.</summary>
public sealed class ConnectionTests : IDisposable
{
    private readonly HeroGame _game = new(realTime: true);
    private readonly GameServer _server;

    public ConnectionTests() => _server = new GameServer(_game.Host);

    public void Dispose()
    {
        _server.Dispose();
        _game.Dispose();
    }

    [Theory]
    [InlineData("while the town loads")]
    [InlineData("while the hero vanishes")]
    [InlineData("while the portal asks")]
    public void A_connection_that_breaks_off_leads_to_the_login(string moment)
    {
        Enter();
        if (moment != "while the town loads")
        {
            Assert.True(_game.Reach(SceneType.MainScene));
            TriggerManager.Ins.Trigger((int)TriggerId.ManualScenePortal, 1, HeroGame.Hero.SceneObject);
            _game.Panels.Settle();
            if (moment == "while the hero vanishes")
            {
                Hands.Tap(PanelGame.Find("NorPopPanel", "Root/Box/Answers/btnSure"));
                _game.Host.Run(0.3f);
            }
        }
        _server.HangUp();
        // Behind the loading screen nobody can answer.
        Assert.True(_game.Host.RunUntil(static () => !HeroGame.IsLoading, 20f));
        _game.Panels.Settle();
        _game.Panels.ExpectMessages("ErrorCode102008");
        Assert.True(_game.Host.RunUntil(static () => API.Gui.TryGetShowPanel("LoginPanel", out _)));
        _game.Host.Run(1.5f);
        Assert.Equal(SceneType.LoginScene, API.Scene.CurSceneType);
        Enter();
        Assert.True(_game.Reach(SceneType.MainScene));
    }

    /// <summary>Lets a player in.</summary>
    private void Enter()
    {
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LOGIN_GAME, VarStore.CreateVarStore().AddString("anna").AddString("secret"));
        _server.Accept();
        _server.Answer(_server.Read<C2R_Login>(), new R2C_Login { Key = 7 });
        _server.Answer(_server.Read<C2G_LoginGate>(), new G2C_LoginGate { AccountUID = 5 });
        _server.Answer(_server.Read<C2G_GetUserInfo>(), new G2C_GetUserInfo { UniqueId = 77, Level = 1, GuidanceId = 1 });
    }
}
