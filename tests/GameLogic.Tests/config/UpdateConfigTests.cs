using Xunit;

namespace Velmora.GameLogic.Tests;

public class UpdateConfigTests
{
    [Fact]
    public void Later_settings_replace_earlier_ones()
    {
        using HeadlessHost host = new();
        Config.SetUpdateGuideInfo("<Resources><Resource ID='ServerIP' Value='a:1'/><Resource ID='ServerIP' Value='b:2'/><Resource ID='AbsPath' Value='http://x/res'/></Resources>");
        Config.SetUpdateGuideInfo("<Resources><Resource ID='DebugModel' Value='1'/></Resources>");
        Assert.Equal(("b:2", true, true), (Config.ServerIP, Config.debugModel, Config.bSettedChannelConfig));
        Assert.Equal("x/res/StreamingAssets", Config.GetRemoatepatchbasePath(true));
        // Without a base of their own, downloads come from the update server, which is not chosen yet.
        Assert.Equal(("/Android/StreamingAssets", ""), (Config.GetABCdnPath(false), Config.GetRemoatepatchbasePath(false)));
    }

    [Theory]
    [InlineData("1.0", "1.0", "review")]
    [InlineData("1.0", "2.0", "players")]
    [InlineData("", "", "players")]
    public void The_version_under_review_has_its_own_server(string local, string review, string server)
    {
        using HeadlessHost host = new();
        Config.LocalVersion = local;
        Config.SetUpdateGuideInfo($"<Resources><Resource ID='ServerIP' Value='players'/><Resource ID='VerifyServerIP' Value='review'/><Resource ID='VerifyVerison' Value='{review}'/></Resources>");
        Assert.Equal(server, Config.ServerIP);
    }

    [Theory]
    [InlineData("<html/>", "There is no <Resources>.")]
    [InlineData("<Resources>\n<Resource Value='x'/></Resources>", "<Resource> has no ID. Line 2.")]
    [InlineData("", "Root element is missing.")]
    public void A_document_that_is_none_counts_as_none(string text, string fault)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Config.SetUpdateGuideInfo(text);
        Assert.Equal($"Error: Config::SetUpdateGuideInfo --> Config_Android.xml: {fault}", Assert.Single(log.Take()));
        Assert.False(Config.bSettedChannelConfig);
        Assert.Equal("", Config.ServerIP);
    }

    [Fact]
    public void Server_lists_keep_what_each_server_says_of_itself()
    {
        using HeadlessHost host = new();
        Config.SetServerList("junk <Servers><Server id='1' ip='a'/><Server id='2'/></Servers>");
        Config.SetServerList("<Servers><Server id='3'/></Servers>");
        Assert.Equal(["1", "2", "3"], Config.mDictServerList.Select(static server => server["id"]));
        Assert.Equal("a", Config.mDictServerList[0]["ip"]);
        Assert.Empty(Config.mDictAllServerList);
    }

    [Fact]
    public void The_last_login_survives_a_restart()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        using (HeadlessHost host = new(home: home))
        {
            Config.SavePlayerPrefs("account", "风 & fire", "7", "1", "https://store");
        }
        using (HeadlessHost host = new(home: home))
        {
            Config.GetPlayerPrefs(out string account, out string name, out string server, out string game, out string store);
            Assert.Equal(("account", "风 & fire", "7", "1", "https://store"), (account, name, server, game, store));
        }
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public void Ids_of_the_device_stay_out_of_the_log()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Config.SetDeviceCid("secret-cid");
        Config.SetDeviceIDFA("secret-idfa");
        Assert.Equal(("secret-cid", "secret-idfa"), (Config.strDeviceCid, Config.strDeviceIDFA));
        Assert.DoesNotContain("secret", string.Join('\n', log.Take()));
    }
}
