using System.Diagnostics;
using Velmora.BasicLib.Download;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class UpdateTests : IDisposable
{
    private readonly Publisher _publisher = new();
    private readonly string _home = Directory.CreateTempSubdirectory("velmora-home-").FullName;

    public void Dispose()
    {
        _publisher.Dispose();
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void Versions_reach_an_installation_and_only_what_changed_is_fetched()
    {
        using (Start start = Play())
        {
            Assert.Equal(Happening.Ready, start.Next());
            Assert.Equal("id\n1\n", start.Read("Config/Xml/Item"));
        }

        Assert.Equal("1.0.1", _publisher.Publish());
        AssertUpdates();
        Assert.Null(_publisher.Publish());

        _publisher.Mend();
        _publisher.Write("tables/Item.csv", "id\n2\n");
        _publisher.Write("scripts/Global/Global.lua", "x = 2\n");
        _publisher.Record("Wind", 3);
        Assert.Equal("1.0.2", _publisher.Publish());
        // The game comes with the old content, and with the new one as an update.
        _publisher.Write("tables/Item.csv", "id\n1\n");
        AssertUpdates();
        Assert.Equal(["1.0.2/1.pack", "1.0.2/resources/sounds/wind.velpack"], _publisher.Fetched.Order());
        using Start next = Play();
        Assert.Equal(Happening.Ready, next.Next());
        Assert.Equal("id\n2\n", next.Read("Config/Xml/Item"));
        Assert.Equal("x = 2\n", next.Read("Config/Lua/Global/Global.lua"));
    }

    [Theory]
    [InlineData(Fault.NotFound, Happening.Failed)]
    [InlineData(Fault.NoAnswer, Happening.Failed)]
    [InlineData(Fault.CutOff, Happening.Offline)]
    [InlineData(Fault.Stalled, Happening.Failed)]
    [InlineData(Fault.WithoutLength, Happening.Failed)]
    [InlineData(Fault.Truncated, Happening.Failed)]
    [InlineData(Fault.Changed, Happening.Failed)]
    public void A_pack_that_comes_badly_is_asked_about_and_never_installed(Fault fault, Happening expected)
    {
        _publisher.Publish();
        AssertUpdates();
        _publisher.Write("tables/Item.csv", "id\n2\n");
        _publisher.Publish();
        _publisher.Spoil("patch/1.0.2/1.pack", fault);
        // On a busy machine the other faults may show later than that.
        bool isSilent = fault is Fault.NoAnswer or Fault.Stalled;
        using (Start start = isSilent ? new(_publisher, _home) { PackPatience = TimeSpan.FromSeconds(0.3) } : Play())
        {
            Assert.Equal(expected, start.Next());
            if (expected == Happening.Failed)
            {
                start.Skip();
                Assert.Equal(Happening.Ready, start.Next());
                Assert.Equal("id\n1\n", start.Read("Config/Xml/Item"));
            }
        }
        _publisher.Mend();
        AssertUpdates();
        Assert.Equal(["1.0.2/1.pack"], _publisher.Fetched);
    }

    [Theory]
    [InlineData("version/version.cfg", Fault.Changed)]
    [InlineData("version/version.cfg", Fault.CutOff)]
    [InlineData("version/version.cfg.sig", Fault.Changed)]
    [InlineData("version/version.cfg.sig", Fault.NotFound)]
    [InlineData("version/1.0.1-full.xml", Fault.Changed)]
    [InlineData("version/1.0.1-full.xml", Fault.CutOff)]
    [InlineData("version/1.0.1-full.xml.sig", Fault.Changed)]
    public void Without_documents_that_can_be_trusted_the_game_starts_as_it_is(string document, Fault fault)
    {
        _publisher.Publish();
        _publisher.Spoil(document, fault);
        using (Start start = Play())
        {
            Assert.Equal(Happening.Ready, start.Next());
        }
        Assert.Empty(_publisher.Fetched);
        _publisher.Mend();
        AssertUpdates();
    }

    [Fact]
    public void A_document_that_never_ends_does_not_hold_the_game()
    {
        _publisher.Publish();
        _publisher.Spoil("version/1.0.1-full.xml", Fault.Dripping);
        using (Start start = new(_publisher, _home) { DocumentPatience = TimeSpan.FromSeconds(1) })
        {
            Stopwatch watch = Stopwatch.StartNew();
            Assert.Equal(Happening.Ready, start.Next());
            Assert.InRange(watch.Elapsed.TotalSeconds, 0, 20);
        }
        _publisher.Mend();
        AssertUpdates();
    }

    [Fact]
    public void Without_a_server_the_game_starts_as_it_is()
    {
        using Start start = new(_publisher.Packaged, "http://127.0.0.1:1", _home);
        Assert.Equal(Happening.Ready, start.Next());
    }

    [Fact]
    public void A_full_disk_is_asked_about()
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "This system has no file that is always full.");
        _publisher.Publish();
        string pack = Installed("combine/patch/1.0.1-full/1.pack.temp");
        using Start start = Play();
        Directory.CreateDirectory(Path.GetDirectoryName(pack)!);
        File.CreateSymbolicLink(pack, "/dev/full");
        Assert.Equal(Happening.Failed, start.Next());
        File.Delete(pack);
        start.Retry();
        Assert.Equal(Happening.Ready, start.Next());
        _publisher.AssertInstalled(_home);
    }

    [Fact]
    public void While_an_installation_cannot_be_finished_the_game_does_not_start()
    {
        _publisher.Publish();
        string obstacle = Installed("resources/sounds/sea.velpack");
        for (int i = 0; i < 2; i++)
        {
            // The second start finds what the first one has left.
            using Start start = Play();
            Directory.CreateDirectory(obstacle);
            Assert.Equal(Happening.Unusable, start.Next());
            start.Retry();
            Assert.Equal(Happening.Unusable, start.Next());
        }
        _publisher.Mend();
        Directory.Delete(obstacle);
        AssertUpdates();
        Assert.Empty(_publisher.Fetched);
    }

    [Fact]
    public void A_version_that_is_taken_back_while_it_is_being_installed_gives_way_to_the_one_before()
    {
        _publisher.Publish();
        AssertUpdates();
        _publisher.Record("Sea", seed: 3);
        _publisher.Publish();
        File.Delete(Installed("resources/sounds/sea.velpack"));
        Directory.CreateDirectory(Installed("resources/sounds/sea.velpack"));
        using (Start start = Play())
        {
            Assert.Equal(Happening.Unusable, start.Next());
        }
        _publisher.TakeBack();
        AssertUpdates();
    }

    [Fact]
    public void Packs_that_an_older_update_left_are_not_installed()
    {
        _publisher.Publish();
        _publisher.Spoil("patch/1.0.1-full/1.pack", Fault.CutOff);
        using (Start start = Play())
        {
            Assert.Equal(Happening.Offline, start.Next());
        }
        _publisher.Record("Sea", seed: 3);
        _publisher.Publish();
        AssertUpdates();
    }

    [Fact]
    public void Bundles_that_were_damaged_lead_to_a_fresh_beginning()
    {
        _publisher.Publish();
        AssertUpdates();
        File.AppendAllText(Installed("resources/sounds/wind.velpack"), "x");
        _publisher.Record("Sea", seed: 3);
        _publisher.Publish();
        using (Start start = Play())
        {
            Assert.Equal(Happening.Ready, start.Next());
            Assert.Empty(Downloads);
        }
        AssertUpdates();
    }

    [Fact]
    public void Content_that_a_newer_program_brings_is_not_hidden_by_older_downloads()
    {
        _publisher.Publish();
        AssertUpdates();
        _publisher.Release("1.0.2");
        using Start start = Play();
        Assert.Equal(Happening.Ready, start.Next());
        Assert.Empty(Downloads);
    }

    [Fact]
    public void A_repair_fetches_everything_anew_and_spares_the_saves()
    {
        _publisher.Publish();
        AssertUpdates();
        Directory.CreateDirectory(Installed("cache"));
        File.WriteAllText(Installed("cache/save"), "dear");
        // Hardly more than its pad is left.
        File.WriteAllText(Installed("AssetBundles"), new string('x', 'e' + 5));
        using (Start start = Play())
        {
            DownNodeManager.SetClientVersion("0");
        }
        _publisher.Mend();
        AssertUpdates();
        Assert.Equal(2, _publisher.Fetched.Count);
        Assert.Equal("dear", File.ReadAllText(Installed("cache/save")));
    }

    [Theory]
    [InlineData("bundles/1.0.1/AssetBundles.xml")]
    [InlineData("version/1.0.1-full.xml")]
    [InlineData("patch/1.0.1-full/1.pack")]
    public void When_published_files_are_damaged_the_next_version_reaches_everybody_as_a_whole(string file)
    {
        _publisher.Publish();
        AssertUpdates();
        File.WriteAllText(Path.Combine(_publisher.Published, file), "<");
        Assert.Equal("1.0.2", _publisher.Publish());
        AssertUpdates();
    }

    [Theory]
    [InlineData("patch/1.0.2/1.pack")]
    [InlineData("version/1.0.2.xml.next.new")]
    [InlineData("version/version.cfg.next.new")]
    [InlineData("version/version.cfg.sig.new")]
    public void When_a_file_cannot_be_published_the_last_version_stays_as_it_is(string file)
    {
        _publisher.Publish();
        _publisher.Write("tables/Item.csv", "id\n2\n");
        // No file can be written where a folder is.
        string obstacle = Path.Combine(_publisher.Published, file);
        Directory.CreateDirectory(obstacle);
        Assert.Throws<UnauthorizedAccessException>(_publisher.Publish);
        using (Start start = Play())
        {
            Assert.Equal(Happening.Ready, start.Next());
            Assert.Equal("version=1.0.1\n", File.ReadAllText(Installed("down_version.text")));
        }
        Directory.Delete(obstacle);
        Assert.Equal("1.0.2", _publisher.Publish());
        AssertUpdates();
    }

    [Fact]
    public void Nothing_is_published_over_a_list_that_is_not_ours_and_a_lost_one_can_be_made_up_for()
    {
        _publisher.Publish();
        AssertUpdates();
        File.Delete(Path.Combine(_publisher.Published, "version/version.cfg.sig"));
        Assert.Contains("Put the right list or key back", Assert.Throws<InvalidDataException>(_publisher.Publish).Message);
        Directory.Delete(_publisher.Published, recursive: true);
        Assert.Equal("1.0.2", _publisher.Publish());
        AssertUpdates();
    }

    /// <summary>What lies where updates are installed.</summary>
    private IEnumerable<string?> Downloads => Directory.GetFileSystemEntries(Installed("")).Select(Path.GetFileName);

    private string Installed(string file) => Path.Combine(_home, "AssetBundle", file);

    private Start Play() => new(_publisher, _home);

    private void AssertUpdates()
    {
        using Start start = Play();
        Assert.Equal(Happening.Ready, start.Next());
        _publisher.AssertInstalled(_home);
        LogUtils.Clear();
        Assert.Empty(start.Complaints);
    }
}
