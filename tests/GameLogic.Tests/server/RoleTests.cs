using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class RoleTests : IDisposable
{
    private readonly ServerGame _game = new();

    public void Dispose() => _game.Dispose();

    // A refusal comes in two ways. The last record cannot be right: two items have the same id.
    [Theory]
    [InlineData("3", 3)]
    [InlineData("200103", 200103)]
    [InlineData("silence", 10060)]
    [InlineData("end", 102008)]
    [InlineData("logout", 200104)]
    [InlineData("nonsense", 0)]
    public void Without_his_hero_the_player_is_back_at_the_login_and_can_try_again(string what, int told)
    {
        API.Session.callLimit = what == "silence" ? 2f : 10f;
        API.GameEvent.Send(GameEventId.SCENE_SWITCH, VarStore.CreateVarStore().AddEnum(SceneType.LoginScene));
        C2G_GetUserInfo request = _game.LogIn();
        switch (what)
        {
            case "silence":
                break;
            case "end":
                _game.Remote.HangUp();
                break;
            case "logout":
                _game.Remote.Send(GameServer.Frame(new G2C_Logout { Error = 200104 }));
                break;
            case "nonsense":
                _game.Remote.Answer(request, new G2C_GetUserInfo { Items = { ItemGame.Props(1, "PTablet"), ItemGame.Props(1, "PTablet") } });
                break;
            default:
                _game.Remote.Answer(request, new G2C_GetUserInfo { Error = int.Parse(what) });
                break;
        }
        _game.Panels.ExpectMessages(told == 0 ? API.Text.GetUIString("LoginPanel_NoRole") : ErrorCode.TextOf(told));
        Assert.Equal((true, true, false, true), (API.Session.isDisposed, API.SceneService.StateRunning<LoginSceneService>(), API.Gui.HasPanel("LoadingPanel"), ServerUnitManager.Ins.playerProp is null));
        API.Session.callLimit = 10f;
        _game.TakeAll();
        _game.Enter(new G2C_GetUserInfo { Level = 1, Items = { ItemGame.Props(1, "PTablet") } });
        Assert.Equal("6 35", _game.IdsUpTo(NetEventId.SERVER_CLIENT_REFRESH_BUFF, 6, 35));
    }

    [Fact]
    public void A_hero_who_comes_after_the_player_has_left_is_nobodys()
    {
        C2G_GetUserInfo request = _game.LogIn();
        _game.Remote.Answer(request, new G2C_GetUserInfo { UniqueId = ServerGame.Player, Level = 1 });
        API.Scene.ResetGame();
        _game.Panels.ExpectMessages();
        Assert.Equal((true, ""), (ServerUnitManager.Ins.playerProp is null, ServerGame.Ids(_game.TakeAll())));
    }

    [Fact]
    public void A_hero_who_is_asked_for_twice_comes_once()
    {
        C2G_GetUserInfo request = _game.LogIn();
        ServerGame.Ask(NetEventId.CLIENT_SERVER_CREATE_ROLE);
        C2G_GetUserInfo again = _game.Remote.Read<C2G_GetUserInfo>();
        G2C_GetUserInfo hero = new() { UniqueId = ServerGame.Player, Level = 1 };
        _game.Remote.Answer(request, hero);
        _game.Remote.Answer(again, hero);
        Assert.Equal("6 35 34", _game.IdsUpTo(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA));
        _game.Panels.ExpectMessages();
        Assert.Equal("", ServerGame.Ids(_game.TakeAll()));
    }
}
