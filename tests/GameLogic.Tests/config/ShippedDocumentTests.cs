using Launch;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the program brings along, read as the launch reads it.</summary>
public class ShippedDocumentTests
{
    [Theory]
    [InlineData("China")]
    [InlineData("English")]
    public void The_documents_of_the_own_servers_settle_everything_that_the_launch_needs(string language)
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        List<string> complaints = [];
        Log.Written += (level, text) => complaints.AddRange(level == LogLevel.Info ? [] : [text]);
        Config.InstallationVersion = "1";
        Config.SetUpdaterAddress(Resources.Load<TextAsset>(LocalDefine.Login));
        Assert.Equal("{UpdateServer}/1", Config.GetUpdaterAddress()!.strDomainAddress);
        Config.SetUpdateGuideInfo(Document("Config_Android"));
        Assert.All([Config.ServerIP, Config.GetUpdaterConfig("Servers"), Config.GetUpdaterConfig("AbsPath")], Assert.NotEmpty);
        Config.SetCustomInfoList(Document("CustomInfo"));
        Assert.Equal(Language.Languages.Select(static shipped => (int)shipped), Config.LanguageInfo.Keys);
        Config.SetServerNotice(Resources.Load<TextAsset>($"server{Config.strNoticeName}{language}")!.Text);
        Assert.All(Config.AnnouncementDic.Values, static notice => Assert.All([notice.Name, notice.Text], Assert.NotEmpty));
        Assert.True(Config.AnnouncementDic.Count > 1 && Config.IsShowAnnouncement());
        LogUtils.Clear();
        Assert.Empty(complaints);

        static string Document(string name) => Resources.Load<TextAsset>($"server/Config/{name}")!.Text;
    }

    [Theory]
    [InlineData(Language.LanguageType.China)]
    [InlineData(Language.LanguageType.English)]
    public void The_launch_has_all_its_words(Language.LanguageType language)
    {
        using HeadlessHost host = new();
        Preferences.SetInt(Language.LanguageKey, (int)language);
        Language.Init(LocalDefine.Config);
        string[] needed =
        [
            "title", "SureBtn", "CancleBtn", "ReTryBtn", "GameInit", "GameDataInit", "PlatformError", "CustomError", "ServerError", "NoticeError",
            "HotfixError", "StepError", "StartError", "ContentError", "GameInitAgain", "RepairBtn", "RepairIostip", "CantConnectToHost", "DownLoadInfo", "DownLoadInfoKB", "RemoteResDownloadFailed", "UnZip", "UpdateRemoteConfig",
            "promptisdownloadassets", "promptisdownloadassetsARM", "UpdateUnfinished", "CustomInfoError",
            .. from status in (int[])[403, 404, 405, 406, 407, 410, 412, 414, 500, 501, 502] select $"HTTPError_{status}",
        ];
        Assert.Empty(needed.Except(LaunchInfo.mWordsDict.Keys));
        Assert.Matches("1.00.*34.*120", string.Format(LaunchInfo.GetUdpateLangage("DownLoadInfo"), "1.00", 34, 120));
        Assert.Matches("900.*34.*120", string.Format(LaunchInfo.GetUdpateLangage("DownLoadInfoKB"), 900, 34, 120));
        Assert.Contains("12.35", string.Format(LaunchInfo.GetUdpateLangage("promptisdownloadassets"), 12.35));
    }
}
