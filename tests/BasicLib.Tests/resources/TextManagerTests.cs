using Xunit;

namespace Velmora.BasicLib.Tests;

public class TextManagerTests
{
    [Theory]
    [InlineData("key=a=b", "key", "a=b")]
    [InlineData("key==b", "key", "b")]
    [InlineData("=key=v", "key", "v")]
    [InlineData("key=\r\nkey=v", "key", "v")]
    [InlineData("no entry\r\n\r\nkey=v", "key", "v")]
    [InlineData(" key = v ", " key ", " v ")]
    [InlineData("key=one[n]two", "key", "one\ntwo")]
    [InlineData("key=v\nother=w", "key", "v\nother=w")]
    [InlineData("a=x[n]y\r\nkey=${a}", "key", "x\ny")]
    [InlineData("a}b=x\r\nkey=${a}b}", "key", "x")]
    [InlineData("key=${a}\r\na=x", "key", "${a}", "Error: Text read string failed, not find reference key.key=key")]
    [InlineData("key=first\r\nkey=second", "key", "first", "Info: the key is echo in local file!!! please check the key = key")]
    public void Lines_become_entries(string table, string key, string text, params string[] log)
    {
        using HeadlessHost host = new();
        LibraryLog lines = new();
        Dictionary<int, string> entries = [];
        TextManager.Ins.ReadString(table, entries);
        Assert.Equal(text, entries[StringHash.Of(key)]);
        Assert.Equal(log, lines.Take());
    }

    [Theory]
    [InlineData("Greeting", "Hello {0:>}!", new[] { "Hero" }, "Hello Knight!")]
    [InlineData("Plain", "Hello {0}!", new[] { "Hero" }, "Hello Hero!")]
    [InlineData("Fault", "{0:>}", new[] { "ErrorCode5" }, "No money")]
    [InlineData("Braces", "{{{1}}}", new[] { "a", "b" }, "{b}")]
    [InlineData("None", "{0} {{", new string[0], "{0} {{")]
    [InlineData("Few", "{0} {1}", new[] { "a" }, "")]
    public void Arguments_take_their_places(string key, string text, string[] arguments, string result)
    {
        using HeadlessHost host = new();
        Load(host, $"Hero=Knight\r\n{key}={text}", "ErrorCode5=No money");
        Assert.Equal(result, TextManager.Ins.GetUIString(key, arguments));
        Assert.Equal("Missing", TextManager.Ins.GetUIString("Missing", arguments));
    }

    [Fact]
    public void Each_table_answers_for_itself_and_an_unknown_key_for_itself()
    {
        using HeadlessHost host = new();
        Assert.Equal(("Yes", "darn it", false), (TextManager.Ins.GetUIString("Yes"), TextManager.Ins.GetFilterValue("darn it"), TextManager.Ins.FindSensitiveWords("darn")));
        Assert.Equal(1, Load(host, "Yes=是", "Yes=系统", "Yes=任务", "darn\r\nheck"));
        Assert.False(TextManager.Ins.IsIncomplete);
        Assert.Equal(("是", "系统", "任务"), (TextManager.Ins.GetUIString("Yes"), TextManager.Ins.GetSysString("Yes"), TextManager.Ins.GetTaskString("Yes")));
        Assert.Equal(("yes", ""), (TextManager.Ins.GetUIString("yes"), TextManager.Ins.GetUIString("")));
        Assert.Equal(("**** it", true), (TextManager.Ins.GetFilterValue("darn it"), TextManager.Ins.FindSensitiveWords("heck")));
        // Another language replaces everything.
        Load(host, "No=No");
        Assert.Equal(("Yes", "No"), (TextManager.Ins.GetUIString("Yes"), TextManager.Ins.GetUIString("No")));
    }

    [Fact]
    public void Whoever_asks_for_texts_while_others_load_hears_of_his_own()
    {
        using HeadlessHost host = new();
        Resources.Give("Texts/Ui", new TextAsset("Yes=是"));
        List<string> ends = [];
        TextManager.Ins.Init("Texts/Ui", "Texts/Ui", "Texts/Ui", "Texts/Ui", () => ends.Add("first"));
        TextManager.Ins.Init("Texts/Ui", "Texts/Ui", "Texts/Ui", "Texts/Ui", () => ends.Add("second"));
        host.Run(0.2f);
        Assert.Equal(["first", "second"], ends);
    }

    [Theory]
    [InlineData("Texts/Nowhere")]
    [InlineData("")]
    public void A_missing_table_is_told_and_the_launch_goes_on(string path)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        int calls = 0;
        Resources.Give("Texts/Ui", new TextAsset("Yes=是"));
        TextManager.Ins.Init("Texts/Ui", path, path, path, () => calls++);
        Assert.True(host.RunUntil(() => calls > 0));
        Assert.True(TextManager.Ins.IsIncomplete);
        Assert.Equal("是", TextManager.Ins.GetUIString("Yes"));
        Assert.Equal(3, log.Take().Count(line => line == $"Warning: Config error , not found string! strFileName = {path}"));
    }

    [Theory]
    [InlineData("English", "Enter a name.")]
    [InlineData("China", "请输入名字。")]
    public void The_games_own_texts_are_there_in_every_language(string language, string text)
    {
        using HeadlessHost host = new();
        bool isLoaded = false;
        string folder = $"Languages/{language}/Language/";
        TextManager.Ins.Init(folder + "UiString", folder + "SystemString", folder + "TaskString", folder + "Filter", () => isLoaded = true);
        Assert.True(host.RunUntil(() => isLoaded));
        Assert.False(TextManager.Ins.IsIncomplete);
        Assert.Equal(text, TextManager.Ins.GetSysString("ErrorCode1006"));
        Assert.Equal("****!", TextManager.Ins.GetFilterValue("Shit!"));
    }

    /// <summary>Loads tables with these texts; gives how often the game was called back.</summary>
    private static int Load(HeadlessHost host, string ui, string system = "a=b", string task = "a=b", string filter = "darn")
    {
        int calls = 0;
        foreach ((string key, string text) in new[] { ("Ui", ui), ("System", system), ("Task", task), ("Filter", filter) })
        {
            Resources.Give($"Texts/{key}", new TextAsset(text));
        }
        TextManager.Ins.Init("Texts/Ui", "Texts/System", "Texts/Task", "Texts/Filter", () => calls++);
        host.Run(0.1f);
        return calls;
    }
}
