using Launch;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class UtilityTests
{
    [Theory]
    [InlineData(0, "0")]
    [InlineData(5, "3:05")]
    [InlineData(125, "2:02:05")]
    [InlineData(3725, "1:01:02:05")]
    [InlineData(90061, "0:1:01:01:01")]
    [InlineData(2678400, "0:31:00:00:00")]
    public void Durations_begin_with_their_largest_unit(long seconds, string text)
    {
        using HeadlessHost host = new();
        GiveTexts(host, "TimeType0_ResourceBlock=0:{0}:{1}:{2}:{3}\r\nTimeType1_ResourceBlock=1:{0}:{1}:{2}\r\nTimeType2_ResourceBlock=2:{0}:{1}\r\nTimeType3_ResourceBlock=3:{0}");
        Assert.Equal(text, GameUtils.ConvertSecondToDate(seconds));
    }

    [Theory]
    [InlineData(999, "999", "999")]
    [InlineData(1500, "1.5k", "1500")]
    [InlineData(1999, "1.9k", "1999")]
    [InlineData(15000, "15k", "1.5W")]
    [InlineData(2500000, "2.5m", "250W")]
    [InlineData(1230000000, "1.2b", "12.3Y")]
    [InlineData(-5000, "-5000", "-5000")]
    public void Amounts_are_short_in_the_players_language(long amount, string english, string chinese)
    {
        using HeadlessHost host = new();
        GiveTexts(host, "UIStrWan={0}W\r\nUIStrYi={0}Y");
        Assert.Equal(chinese, GameUtils.CurrencyToString(amount));
        Language.LanguageVersion = Language.LanguageType.English;
        Assert.Equal(english, GameUtils.CurrencyToString(amount));
    }

    [Fact]
    public void A_map_keeps_the_order_of_its_keys()
    {
        DictionaryEx<string, int> map = new() { ["c"] = 1, ["a"] = 2, ["b"] = 3 };
        map["c"] = 4;
        Assert.Throws<ArgumentException>(() => map.Add("a", 5));
        Assert.Equal((3, "a", 4), (map.mList.Count, map.GetKey(1), map.GetValue(0)));
        Assert.True(map.Remove("a"));
        Assert.False(map.Remove("a"));
        Assert.Equal(("b", null, 0), (map.GetKey(1), map.GetKey(2), map.GetValue(-1)));
        Assert.Equal(["c", "b"], new DictionaryEx<string, int>(map).mList);
    }

    [Fact]
    public void A_server_list_is_read_as_far_as_it_goes()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        ServerManager servers = new();
        Assert.True(servers.ReadLocalServerList("<Servers><Server ID='7' Name='Seven' IP='1.2.3.4' State='2' New='x'/></Servers>"));
        ServerInfo server = servers.GetServerInfo("7")!;
        Assert.Equal(("Seven", "1.2.3.4", 0, ServerState.Crowded, ServerStyle.Normal), (server.Name, server.IP, server.Port, server.State, server.NewService));
        Assert.False(servers.ReadLocalServerList("<Servers/>"));
        Assert.False(servers.ReadLocalServerList("nothing"));
        Assert.StartsWith("Error: ServerManager::ReadLocalServerList exception = ", Assert.Single(log.Take()));
        Assert.Same(server, Assert.Single(servers.serverList));
        Assert.Null(servers.GetServerInfo("8"));
    }

    private static void GiveTexts(HeadlessHost host, string texts)
    {
        Resources.Give("texts", new TextAsset(texts));
        bool isLoaded = false;
        TextManager.Ins.Init("texts", "texts", "texts", "texts", () => isLoaded = true);
        Assert.True(host.RunUntil(() => isLoaded));
    }
}
