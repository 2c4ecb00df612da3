using Xunit;

namespace Velmora.Engine.Tests;

public sealed class KeptValueTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("velmora").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void Preferences_and_credentials_are_there_at_the_next_start()
    {
        using (new HeadlessHost(home: _home))
        {
            Preferences.SetInt("count", -7);
            Preferences.SetFloat("volume", 0.1f);
            Preferences.SetString("name", "风 \"quoted\"\n");
            Preferences.SetString("gone", "x");
            Preferences.Delete("gone");
            Credentials.Set("password", "hunter2");
        }
        using (new HeadlessHost(home: _home))
        {
            Assert.Equal((-7, 0.1f, "风 \"quoted\"\n"), (Preferences.GetInt("count"), Preferences.GetFloat("volume"), Preferences.GetString("name")));
            Assert.False(Preferences.Has("gone"));
            Assert.Equal((3, 0.5f, "0"), (Preferences.GetInt("gone", 3), Preferences.GetFloat("gone", 0.5f), Preferences.GetString("gone", "0")));
            Assert.Equal(5, Preferences.GetInt("name", 5));
            Assert.Equal("hunter2", Credentials.Get("password"));
            Preferences.DeleteAll();
        }
        using (new HeadlessHost(home: _home))
        {
            Assert.False(Preferences.Has("count"));
            Assert.Equal("hunter2", Credentials.Get("password"));
        }
    }

    [Theory]
    [InlineData("preferences.json", "")]
    [InlineData("preferences.json", "{\"count\": \"1")]
    [InlineData("preferences.json", "null")]
    [InlineData("credentials", "short")]
    [InlineData("credentials", "long enough to hold a nonce and a tag, yet written by nobody")]
    [InlineData("credentials.key", "not a key")]
    public void A_damaged_file_is_set_aside_and_the_game_starts_with_defaults(string file, string content)
    {
        using (new HeadlessHost(home: _home))
        {
            Preferences.SetInt("count", 1);
            Credentials.Set("password", "hunter2");
        }
        File.WriteAllText($"{_home}/{file}", content);
        using (new HeadlessHost(home: _home))
        {
            List<string> warnings = [];
            Log.Written += (_, text) => warnings.Add(text);
            Assert.Equal(file == "preferences.json" ? 9 : 1, Preferences.GetInt("count", 9));
            Assert.Equal(file == "preferences.json" ? "hunter2" : null, Credentials.Get("password"));
            Assert.Contains($"{_home}/{file}", warnings[0]);
            Assert.Equal(content, File.ReadAllText($"{_home}/{file}.damaged"));
            Credentials.Set("password", "new");
            Preferences.SetInt("count", 2);
        }
        using (new HeadlessHost(home: _home))
        {
            Assert.Equal((2, "new"), (Preferences.GetInt("count"), Credentials.Get("password")));
        }
    }

    [Fact]
    public void Secrets_cannot_be_read_from_the_disk()
    {
        using HeadlessHost host = new(home: _home);
        Credentials.Set("password", "hunter2");
        Assert.DoesNotContain("hunter2", File.ReadAllText($"{_home}/credentials"));
        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode($"{_home}/credentials.key"));
        }
    }

    [Fact]
    public void A_folder_that_cannot_be_written_costs_the_memory_not_the_game()
    {
        // A file stands where the folder should be.
        File.WriteAllText($"{_home}/taken", "");
        using HeadlessHost host = new(home: $"{_home}/taken");
        List<LogLevel> levels = [];
        Log.Written += (level, _) => levels.Add(level);
        Preferences.SetInt("count", 4);
        Assert.Equal(4, Preferences.GetInt("count"));
        Assert.Equal([LogLevel.Error], levels);
        Assert.NotEmpty(Device.Id);
    }

    [Fact]
    public async Task A_file_is_replaced_although_another_program_reads_it_for_a_moment()
    {
        string file = $"{_home}/save";
        File.WriteAllText(file, "old");
        // Only Windows minds.
        FileStream scanner = new(file, FileMode.Open, FileAccess.Read, FileShare.Read);
        Task end = Task.Run(async () =>
        {
            await Task.Delay(300);
            scanner.Dispose();
        });
        SafeFile.Write(file, "new"u8);
        await end;
        Assert.Equal("new", File.ReadAllText(file));
    }

    [Fact]
    public void The_device_keeps_its_id_whatever_else_is_deleted()
    {
        string id;
        using (new HeadlessHost(home: _home))
        {
            id = Device.Id;
            Preferences.DeleteAll();
        }
        using (new HeadlessHost(home: _home))
        {
            Assert.Equal(id, Device.Id);
        }
        using (new HeadlessHost())
        {
            Assert.NotEqual(id, Device.Id);
            Assert.True(Device.FreeMegabytes > 0);
        }
    }

    [Theory]
    [InlineData("", "zh_CN.UTF-8", "zh")]
    [InlineData("de_AT@euro", "zh_CN.UTF-8", "de")]
    [InlineData("C.UTF-8", "zh_CN.UTF-8", "en")]
    [InlineData("", "", "en")]
    public void The_language_is_that_of_the_desktop(string strong, string weak, string expected)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Other systems answer by themselves.");
        string[] names = ["LC_ALL", "LC_MESSAGES", "LANG"];
        string?[] before = Array.ConvertAll(names, Environment.GetEnvironmentVariable);
        try
        {
            Environment.SetEnvironmentVariable("LC_ALL", strong);
            Environment.SetEnvironmentVariable("LC_MESSAGES", "");
            Environment.SetEnvironmentVariable("LANG", weak);
            Assert.Equal(expected, Device.Language);
        }
        finally
        {
            for (int i = 0; i < names.Length; i++)
            {
                Environment.SetEnvironmentVariable(names[i], before[i]);
            }
        }
    }

    [Fact]
    public void Only_web_pages_are_opened()
    {
        using HeadlessHost host = new();
        foreach (string address in (string[])["https://example.org/a?b", "file:///etc/passwd", "calc.exe", "javascript:x", ""])
        {
            Device.OpenPage(address);
        }
        Assert.Equal(["https://example.org/a?b"], host.OpenedPages.Select(page => page.AbsoluteUri));
    }
}
