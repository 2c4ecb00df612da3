using Xunit;

namespace Velmora.GameLogic.Tests;

public class NoticeTests
{
    [Fact]
    public void Announcements_stand_in_the_order_of_the_document()
    {
        using HeadlessHost host = new();
        Config.SetServerNotice("""
            junk<Object>
              <Announcement Version="10001">
                <Property Index="3" Name="late" New="TRUE" Text="a&#10;b"/>
                <Property Index="3" Name="dropped"/>
                <Property Name="no index" New="yes"/>
              </Announcement>
              <Announcement Version="1"><Property Index="1" Name="second list" New="1"/></Announcement>
            </Object>
            """);
        Config.SetActivityRead(1);
        Config.SetActivityRead(99);
        Assert.Equal(
            [(3, "late", true, "a\nb", false), (0, "no index", false, "", false), (1, "second list", true, "", true)],
            Config.AnnouncementDic.Values.Select(static notice => (notice.Index, notice.Name, notice.IsNew, notice.Text, notice.IsRead)));
    }

    [Fact]
    public void The_board_opens_once_for_each_version()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        Assert.Equal([true, false], Start(null));
        Assert.Equal([false, false], Start("10000"));
        Assert.Equal([true, false], Start("10001"));
        Assert.Equal([false, false], Start("none"));
        Directory.Delete(home, recursive: true);

        bool[] Start(string? version)
        {
            using HeadlessHost host = new(home: home);
            if (version is not null)
            {
                Config.SetServerNotice($"<Object><Announcement Version='{version}'/></Object>");
            }
            return [Config.IsShowAnnouncement(), Config.IsShowAnnouncement()];
        }
    }

    [Theory]
    [InlineData("<html/>", "Warning: Config::SetServerNotice data Error!! /Notice_English.xml")]
    [InlineData("offline", "Error: Config::SetServerNotice --> /Notice_English.xml: This is no XML.")]
    public void A_page_that_is_no_notice_leaves_the_board_empty(string text, string line)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Config.strNoticeName = "/Notice_";
        Language.LanguageVersion = Language.LanguageType.English;
        Config.SetServerNotice("<Object><Announcement><Property/></Announcement></Object>");
        Config.SetServerNotice(text);
        Assert.Equal([line], log.Take());
        Assert.Empty(Config.AnnouncementDic);
    }
}
