using GameLogic.Screens;
using Launch;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public class LoginTests
{
    private const string Login = "LoginPanel", Dialog = "LoginAccountPanel";

    [Theory]
    [InlineData("Out", "hero1", "device device", false)]
    [InlineData("Dev", "hero1", "hero1 secret1", false)]
    [InlineData("Dev", "", "", true)]
    public void Players_enter_by_their_device_and_makers_by_an_account(string kind, string account, string sent, bool asksWho)
    {
        using ScreenGame game = new(kind);
        GameDefine.SetAccount(account);
        GameDefine.SetPassword("secret1");
        game.Open<LoginPanelService>();
        Assert.Equal(kind != "Out", game.Find<Button>(Login, "Root/btnAccount").Transform.LocalScale.X > 0f);
        game.Tap(Login, "Root/btnLogin");
        Assert.Equal((sent, asksWho), (game.Sent, API.Gui.HasPanel(Dialog)));
    }

    [Theory]
    [InlineData("", "secret1", 1005)]
    [InlineData("hero1", "", 1005)]
    [InlineData("1hero", "secret1", 1003)]
    [InlineData("_hero", "x", 1003)]
    [InlineData("hero", "secret1", 1003)]
    [InlineData("heroOfTheFarSands", "secret1", 1003)]
    [InlineData("hero one", "secret1", 1003)]
    [InlineData("hero1", "12345", 1004)]
    [InlineData("hero1", "_23456", 1004)]
    [InlineData("hero1", "123456", 0)]
    [InlineData("h英雄一二", "secret1", 0)]
    public void The_account_dialog_sends_only_what_can_be_right(string account, string password, int error)
    {
        using ScreenGame game = new("Dev");
        game.Open<LoginAccountPanelService>();
        game.Find<CInputField>(Dialog, "Root/UIImage/InputAccount").text = account;
        game.Find<CInputField>(Dialog, "Root/UIImage/InputPassword").text = password;
        game.Tap(Dialog, "Root/UIImage/btnOKbg");
        string told = API.Gui.HasPanel("SystemTipsPanel") ? game.Find<Text>("SystemTipsPanel", "Root/Stack/Item4/Text").Content : "";
        Assert.Equal(error == 0 ? ($"{account} {password}", account, "") : ("", "", $"ErrorCode{error}"), (game.Sent, GameDefine.GetAccount(), told));
        game.TapAside();
        Assert.False(API.Gui.HasPanel(Dialog));
    }

    [Fact]
    public void Guests_are_known_by_their_device_and_the_dialog_does_not_show_it()
    {
        using ScreenGame game = new("Dev");
        GameDefine.SetAccount("hero1");
        game.Open<LoginAccountPanelService>();
        Assert.Equal("hero1", game.Find<CInputField>(Dialog, "Root/UIImage/InputAccount").text);
        game.Tap(Dialog, "Root/UIImage/btnCancelbg");
        Assert.Equal(("device device", true), (game.Sent, GameDefine.IsGuest()));
        game.TapAside();
        game.Open<LoginAccountPanelService>();
        Assert.Equal("", game.Find<CInputField>(Dialog, "Root/UIImage/InputAccount").text);
    }

    [Fact]
    public void A_login_without_a_hero_gives_the_screen_back()
    {
        using ScreenGame game = new("Out");
        int asked = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_CREATE_ROLE, _ => asked++);
        game.Open<LoginPanelService>();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LOGIN_GAME_SUCCEED, null);
        game.Host.Run(2f);
        Assert.Equal((1, true), (asked, API.Gui.HasPanel("LoadingPanel")));
        game.Host.Run(20f);
        Assert.Equal((false, true), (API.Gui.HasPanel("LoadingPanel"), API.Gui.HasPanel("NorPopPanel")));
        game.Tap("NorPopPanel", "Root/Box/Answers/btnSure");
        // The login begins anew, with the news that nobody has read.
        game.Tap("BillboardPanel", "Root/btnClose");
        game.Tap(Login, "Root/btnLogin");
        Assert.Equal("device device", game.Sent);
    }

    [Theory]
    [InlineData("Out_China", "App:{0} Res:1.0.3.25")]
    [InlineData("Dev_Qa", "App:{0} Res:1.0.3.25.DEV")]
    [InlineData("Qa_Dev", "App:{0} Res:1.0.3.25.QA")]
    [InlineData("dev", "App:{0} Res:1.0.3.25")]
    public void The_version_tells_the_server_and_eleven_taps_switch_the_log(string address, string version)
    {
        using ScreenGame game = new("Out");
        (Config.LocalVersion, Config.AddressId, LaunchInfo.LocalAssetVersion) = ("1.0.3", address, 25);
        version = string.Format(version, API.Sdk.Internal.GetVersionName());
        game.Open<LoginPanelService>();
        foreach ((int taps, string shown) in new[] { (10, version), (1, version + ".LOG"), (11, version) })
        {
            for (int i = 0; i < taps; i++)
            {
                game.Tap(Login, "Root/version");
            }
            Assert.Equal(shown, game.Find<Text>(Login, "Root/version").Content);
        }
    }

    [Theory]
    [InlineData("btnCancel", true)]
    [InlineData("btnSure", false)]
    public void Repair_removes_all_but_the_saves_once_the_player_agrees(string answer, bool stays)
    {
        using ScreenGame game = new("Out");
        string bundle = ProjectPath.GetAssetbundletPath("ui/main.velpack"), save = ProjectPath.GetAssetbundletPath("cache/hero");
        foreach (string file in new[] { bundle, save })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, "x");
        }
        GameDefine.SetAccount("hero1");
        GameDefine.SetPassword("secret1");
        game.Open<LoginPanelService>();
        game.Tap(Login, "Root/btnFix");
        game.Tap("NorPopPanel", "Root/Box/Answers/" + answer);
        Assert.Equal((stays, true, stays, stays, !stays), (File.Exists(bundle), File.Exists(save), GameDefine.GetAccount() != "", GameDefine.GetPassword() != "", App.IsQuitting));
    }
}
