using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class SaveManagerTests
{
    private readonly SerializerDic<long, Place> _places = new() { storagePath = "places" };

    [Fact]
    public void What_changes_is_saved_at_every_period()
    {
        using SavingGame game = new();
        SaveManager.Ins.Init(60);
        SaveManager.Ins.Init(1);
        _places.Add(1, Place.Use);
        game.Host.Run(59f);
        Assert.Null(Saved());
        game.Host.Run(2f);
        Assert.Equal(1, Saved());
        Assert.False(_places.GetIsDataDirty());

        DateTime written = File.GetLastWriteTimeUtc(SavingGame.PathOf("places"));
        game.Host.Run(60f);
        Assert.Equal(written, File.GetLastWriteTimeUtc(SavingGame.PathOf("places")));

        // A new game ends all timers; the next login begins to save again.
        TimeSystem.Ins.ResetTimer();
        SaveManager.Ins.Init(60);
        _places.Add(2, Place.Use);
        game.Host.Run(61f);
        Assert.Equal(2, Saved());
    }

    [Fact]
    public void A_save_holds_what_was_there_when_it_began_and_later_changes_get_their_own()
    {
        using SavingGame game = new();
        _places.Add(1, Place.Use);
        SaveManager.Ins.SaveDirty();
        _places.Add(2, Place.Use);
        game.Host.Step();
        Assert.Equal(1, Saved());
        game.Host.Step();
        SaveManager.Ins.SaveDirty();
        game.Host.Step();
        Assert.Equal(2, Saved());
    }

    [Fact]
    public void An_older_content_never_replaces_a_newer_one()
    {
        using SavingGame game = new();
        SaveJob older = new(), newer = new();
        older.SetStorage(new SerializerDic<long, Place>(), SavingGame.PathOf(""), "places");
        newer.SetStorage(new SerializerDic<long, Place> { [1] = Place.Use }, SavingGame.PathOf(""), "places");
        newer.ThreadExecute(null);
        older.ThreadExecute(null);
        Assert.Equal(1, Saved());
    }

    [Theory]
    [InlineData("full disk")]
    [InlineData("no access")]
    public void A_write_that_fails_is_tried_again(string fault)
    {
        using SavingGame game = new();
        _places.Add(1, Place.Use);
        SaveManager.Ins.SaveDirtyMainThread();
        _places.Add(2, Place.Use);
        using (new BrokenFile("places", fault))
        {
            SaveManager.Ins.SaveDirty();
            game.Host.Step();
            game.Host.Step();
            Assert.True(_places.GetIsDataDirty());
            SaveManager.Ins.SaveDirtyMainThread();
            Assert.True(_places.GetIsDataDirty());
        }
        string[] warnings = [.. game.Log.Take().Where(line => line.StartsWith("Warning: SaveJob::Execute failed fileName = places Identifier = "))];
        Assert.Equal(2, warnings.Length);
        Assert.Contains(fault == "full disk" ? "No space left on device" : "denied", warnings[0]);
        SaveManager.Ins.SaveDirty();
        game.Host.Step();
        game.Host.Step();
        Assert.False(_places.GetIsDataDirty());
        Assert.Equal(2, Saved());
    }

    [Theory]
    [InlineData("")]
    [InlineData("full disk")]
    public void A_new_game_changes_nothing_in_the_saves_of_the_old_one(string fault)
    {
        using SavingGame game = new();
        Binding binding = new() { index = 1 };
        SerializerDic<long, Binding> bindings = new() { storagePath = "bindings" };
        bindings.Add(1, binding);
        SaveManager.Ins.SaveDirty();
        binding.index = 2;
        using (new BrokenFile("bindings", fault))
        {
            SaveManager.Ins.ResetSave();
            binding.index = 0;
            game.Host.Step();
            game.Host.Step();
            // The next login comes before the disk has room again.
            Assert.Equal(2, Load()[1].index);
        }
        SaveManager.Ins.SaveDirtyMainThread();
        SaveManager.Ins.SaveDirtyMainThread();
        Assert.Equal(2, Load()[1].index);
        Assert.True(File.Exists(SavingGame.PathOf("bindings")));

        static SerializerDic<long, Binding> Load() => SaveManager.Ins.Load<SerializerDic<long, Binding>>("bindings")!;
    }

    [Fact]
    public void Pause_and_quit_save_everything_and_the_log_tells_it()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        using (SavingGame game = new(home))
        {
            LogUtils.Init();
            _places.Add(1, Place.Use);
            game.Host.Minimise(true);
            game.Host.Step();
            game.Host.Minimise(false);
            game.Host.Step();
            Assert.Equal(1, Saved());
            _places.Add(2, Place.Use);
            // Quitting drops this job.
            SaveManager.Ins.SaveDirty();
        }
        string[] log = File.ReadAllLines($"{home}/System.Log");
        using (SavingGame game = new(home))
        {
            Assert.Equal(2, Saved());
        }
        Directory.Delete(home, recursive: true);
        Assert.Equal(2, log.Count(line => line.Contains("SaveJob => places")));
        Assert.EndsWith("AppManager::OnApplicationQuit", log[^1]);
        Assert.DoesNotContain(log, line => line.Contains(SavingGame.DeviceId));
    }

    [Fact]
    public void Only_readable_saves_of_this_device_are_loaded()
    {
        using SavingGame game = new();
        Assert.Null(Saved());
        Assert.StartsWith("Warning: LoadJob::Execute failed fileName = places Identifier = ", Assert.Single(game.Log.Take()));

        _places.Add(1, Place.Use);
        SaveManager.Ins.SaveDirtyMainThread();
        byte[] content = File.ReadAllBytes(SavingGame.PathOf("places"));
        File.WriteAllBytes(SavingGame.PathOf("places"), [.. content.AsSpan(..^9)]);
        game.Log.Take();
        Assert.Null(Saved());
        Assert.StartsWith("Error: ", game.Log.Take()[^1]);
        Assert.Equal(content.Length - 9, new FileInfo(SavingGame.PathOf("places.damaged")).Length);

        string foreign = Encoding.Latin1.GetString(content).Replace(SavingGame.DeviceId, "strange");
        File.WriteAllBytes(SavingGame.PathOf("places"), Encoding.Latin1.GetBytes(foreign));
        Assert.Null(Saved());
        Assert.Matches("^Warning: LoadJob::Execute failed fileName = places deviceId = [0-9A-F]{8} Identifier = [0-9A-F]{8}$", Assert.Single(game.Log.Take()));
        SavingGame.Reload(_places);
    }

    [Fact]
    public void A_storage_can_be_loaded_beside_the_main_thread()
    {
        using SavingGame game = new();
        _places.Add(1, Place.Use);
        SaveManager.Ins.SaveDirtyMainThread();
        List<int?> counts = [];
        SaveManager.Ins.LoadAsync<SerializerDic<long, Place>>("places", places => counts.Add(places?.Count));
        SaveManager.Ins.LoadAsync<SerializerDic<long, Place>>("nothing", places => counts.Add(places?.Count));
        game.Host.Step();
        game.Host.Step();
        Assert.Equal([1, null], counts);
    }

    /// <summary>How many places the save holds; none without a save.</summary>
    private static int? Saved() => SaveManager.Ins.Load<SerializerDic<long, Place>>("places")?.Count;

    /// <summary>While this lives, the save file cannot be written.</summary>
    private sealed class BrokenFile : IDisposable
    {
        private readonly string _obstacle;

        public BrokenFile(string name, string fault)
        {
            // New content is written beside the old one, perhaps at this very moment.
            Background.WaitForAll();
            _obstacle = SavingGame.PathOf(name) + ".new";
            if (fault == "full disk")
            {
                Assert.SkipUnless(File.Exists("/dev/full"), "This system has no file that is always full.");
                File.CreateSymbolicLink(_obstacle, "/dev/full");
            }
            else if (fault == "no access")
            {
                Directory.CreateDirectory(_obstacle);
            }
        }

        public void Dispose()
        {
            if (Directory.Exists(_obstacle))
            {
                Directory.Delete(_obstacle);
            }
            File.Delete(_obstacle);
        }
    }
}
