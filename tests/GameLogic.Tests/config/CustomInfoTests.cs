using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class CustomInfoTests
{
    [Fact]
    public void The_document_settles_the_client()
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        Language.sysLanguageVersion = Language.LanguageType.Korea;
        Assert.Equal((0, -1), (Config.ChatServerPort, Config.ISyncLoadCount));
        Config.SetCustomInfoList("""
            something in front
            <Resources>
              <Resource ID="GM" Value="true"/>
              <Resource ID="GM" Value="false"/>
              <Resource ID="GYRO" Value="TRUE"/>
              <Resource ID="NetDumper" Value="1"/>
              <Resource ID="ChatServerPort" Value="99"/>
              <Resource ID="SyncLoadCount" Value="7"/>
              <Channel>
                <Property ID="other" ChannelID="1"/>
                <Property ID="android_tovu" ChannelID="2" NoticeName="/Notice_" OperationNotice="1"/>
                <Property ID="android_tovu" ChannelID="3"/>
              </Channel>
              <LogSocket Status="1">
                <Host Client="*" Server="1.2.3.4:5"/>
                <Host Client="*" Server="9.9.9.9:9"/>
              </LogSocket>
              <Language><Property ID="1" Name="English"/><Property ID="6" Name="Korean"/></Language>
              <Adaptation><Device ID="phone" Left="1.5" Right="x"/></Adaptation>
              <Acc><Property No="1" Name="a"/><Property No="1" Name="b"/></Acc>
            </Resources>
            """);
        Assert.Equal((false, true, true), (Config.OpenGM, Config.OpenGyro, Config.bNetDumper));
        Assert.Equal(("2", "/Notice_", true, null), (Config.ChannelID, Config.strNoticeName, Config.bOperationNotice, Config.ClientInstallUrl));
        Assert.Equal((1, "1.2.3.4", 5), (Preferences.GetInt("LogSocket_Execute"), Preferences.GetString("LogSocket_Address"), Preferences.GetInt("LogSocket_Port")));
        Assert.Equal([1, 6], Config.LanguageInfo.Keys);
        Assert.Equal(Language.LanguageType.Korea, Language.LanguageVersion);
        Assert.True(Config.TryGetAdaptation("phone", out Vector2 bounds));
        Assert.Equal(new Vector2(1.5f, 0f), bounds);
        Assert.Equal(["a", "b"], Config.accInfo["1"]);
        // The port was asked for before it was known, and that holds for the run.
        Assert.Equal((0, 7), (Config.ChatServerPort, Config.ISyncLoadCount));
    }

    [Theory]
    [InlineData("no tag at all", "This is no XML.", "")]
    [InlineData("<html><p>Log in first</p></html>", "There is no <Property> in <Resources><Channel>.", "")]
    [InlineData("<Resources><Resource ID='gameID' Value='1'/></Resources>", "There is no <Property> in <Resources><Channel>.", "1")]
    [InlineData("<Resources><Resource ID='gameID' Value='1'/><Channel><Property/></Channel>\n<Language><Property ID='x'/></Language></Resources>", "ID=\"x\" is no number. Line 2.", "1")]
    [InlineData("<Resources><Channel><Property/></Channel><Adaptation><Device Left='1'/></Adaptation></Resources>", "<Device> has no ID. Line 1.", "")]
    public void A_fault_is_told_with_its_place_and_what_came_before_holds(string text, string fault, string gameId)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Config.SetCustomInfoList(text);
        Assert.Contains($"Error: Config::SetCustomInfoList --> CustomInfo.xml: {fault}", log.Take());
        Assert.Equal(gameId, Config.gameId);
        Assert.Empty(Config.adapationAnchor);
    }

    [Theory]
    [InlineData("3", true, true)]
    [InlineData("2", true, true)]
    [InlineData("1", true, false)]
    [InlineData("0", false, false)]
    [InlineData("yes", false, false)]
    public void Frames_per_second_are_shown_and_written_down(string value, bool isShown, bool isWritten)
    {
        using HeadlessHost host = new();
        Config.SetCustomInfoList($"<Resources><Resource ID='FPSOpen' Value='{value}'/></Resources>");
        Assert.Equal((isShown, isWritten), (Config.bDisplayFps, Config.bWriteFps));
    }
}
