using Launch;
using Xunit;
using static Launch.Language.LanguageType;
using ScriptLanguage = GameLogic.Client.Language;

namespace Velmora.GameLogic.Tests;

public class LanguageTests
{
    [Theory]
    [InlineData(null, "Area_China", China, China)]
    [InlineData(null, "Area_Europe", English, English)]
    [InlineData(null, "Area_Japan", Japan, China)]
    [InlineData(1, "Area_China", English, English)]
    [InlineData(6, "Area_China", Korea, China)]
    public void The_players_choice_counts_before_the_area_and_the_texts_decide(int? stored, string area, Language.LanguageType wanted, Language.LanguageType used)
    {
        using HeadlessHost host = new();
        Resources.Give("Local/Config/Build", new TextAsset($"Area={area}"));
        if (stored is { } choice)
        {
            Preferences.SetInt("tovu_Language", choice);
        }
        Language.Init("Local/Config/");
        Assert.Equal((wanted, used), (Language.sysLanguageVersion, Language.LanguageVersion));
        Assert.Equal(used == China ? "确定" : "OK", LaunchInfo.GetUdpateLangage("SureBtn"));
        Assert.Equal($"Local/Textures/Logo_{used}", LocalDefine.LogoPath);
    }

    [Fact]
    public void A_language_that_the_server_has_takes_the_folders_but_not_the_words()
    {
        using HeadlessHost host = new();
        Preferences.SetInt("tovu_Language", (int)Korea);
        Language.Init("Local/Config/");
        Language.CorrectLanguageType(new Dictionary<int, string> { [1] = "English" });
        Assert.Equal(China, Language.LanguageVersion);
        Language.CorrectLanguageType(new Dictionary<int, string> { [6] = "Korean" });
        ResourceDefine.InitAllPath();
        Assert.Equal("Languages/Korea/Language/", ResourceDefine.LANGUAGE_PATH);
        Assert.Equal("确定", LaunchInfo.GetUdpateLangage("SureBtn"));
    }

    [Fact]
    public void A_new_choice_holds_from_the_next_start()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        using (HeadlessHost host = new(home: home))
        {
            Language.Init("Local/Config/");
            Assert.False(Language.SetLanguageType(China));
            Assert.False(Preferences.Has("tovu_Language"));
            Assert.True(Language.SetLanguageType(English));
            Assert.Equal("确定", LaunchInfo.GetUdpateLangage("SureBtn"));
        }
        using (HeadlessHost host = new(home: home))
        {
            Language.Init("Local/Config/");
            Assert.Equal("OK", LaunchInfo.GetUdpateLangage("SureBtn"));
        }
        Directory.Delete(home, recursive: true);
    }

    [Fact]
    public void Without_its_words_the_launch_shows_their_keys()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Language.Init("Nowhere/");
        Assert.Contains("Error: Language::Load lan = China failed.", log.Take());
        Assert.Equal("SureBtn", LaunchInfo.GetUdpateLangage("SureBtn"));
    }

    [Fact]
    public void Words_may_have_line_breaks_and_the_first_of_a_key_counts()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        LaunchInfo.SetWordsInfo("a=one[n]two=2\r\n\r\nno text=\r\nno key\r\na=again\r\nb=x");
        Assert.Equal(("one\ntwo=2", "no text", "x"), (LaunchInfo.GetUdpateLangage("a"), LaunchInfo.GetUdpateLangage("no text"), LaunchInfo.GetUdpateLangage("b")));
        Assert.Equal(["Warning: the key is echo in local file!!! please check the key = a"], log.Take());
    }

    [Theory]
    [InlineData("zh_CN", China, "cn")]
    [InlineData("zh_cn", English, "en")]
    [InlineData("pt_BR", English, "en")]
    [InlineData("vi_VN", Vietnam, "en")]
    [InlineData("ja_JP", Japan, "ja")]
    public void Locales_have_a_language_and_a_short_name(string locale, Language.LanguageType language, string shortName)
    {
        Assert.Equal((language, shortName), (Language.GetAndroidLanguge(locale), Language.GetShortLanguage(language)));
        LanguageType forScripts = ScriptLanguage.GetAndroidLanguge(locale);
        Assert.Equal((language.ToString(), shortName), (forScripts.ToString(), ScriptLanguage.GetShortLanguage(forScripts)));
    }

    [Theory]
    [InlineData(null, LanguageType.China, LanguageType.China)]
    [InlineData(1, LanguageType.English, LanguageType.English)]
    [InlineData(5, LanguageType.Taiwan, LanguageType.China)]
    public void Scripts_have_a_choice_of_their_own(int? stored, LanguageType wanted, LanguageType used)
    {
        using HeadlessHost host = new();
        if (stored is { } choice)
        {
            Assert.Equal(choice != 0, ScriptLanguage.SetLanguageType(choice));
            Assert.False(ScriptLanguage.SetLanguageType(choice));
        }
        ScriptLanguage.Init("");
        Assert.Equal((wanted, used), (ScriptLanguage.s_sysLanguageVersion, ScriptLanguage.LanguageVersion));
    }
}
