using System.Diagnostics;
using Xunit;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.Backend.Tests;

public class KillTests(ITestOutputHelper output)
{
    private const int Players = 5;
    private const int UpdatesPerPlayer = 2;
    private const int KillsPerUpdate = 5;
    private const string HomeVariable = "VELMORA_TEST_HOME";
    private const string ContentVariable = "VELMORA_TEST_CONTENT";
    private const string ServerVariable = "VELMORA_TEST_SERVER";

    /// <summary>What belongs to the player, and no update may touch.</summary>
    private static readonly string[] s_own = ["device-id", "preferences.json", "AssetBundle/cache/save"];

    [Fact]
    public void Killing_the_game_at_any_moment_of_an_update_leaves_nothing_half_installed()
    {
        using Publisher publisher = new();
        string folder = Directory.CreateTempSubdirectory("velmora-kill-").FullName, old = Path.Combine(folder, "old");
        Directory.CreateDirectory(Path.Combine(old, "AssetBundle/cache"));
        File.WriteAllText(Path.Combine(old, "AssetBundle/cache/save"), "dear");
        RecordAll(publisher, take: 1);
        publisher.Publish();
        Update(publisher, old);
        RecordAll(publisher, take: 2);
        publisher.Publish();
        string home = Path.Combine(folder, "undisturbed");
        CopyFolder(old, home);
        int changes = Update(publisher, home);

        Parallel.For(0, Players * UpdatesPerPlayer, new ParallelOptions { MaxDegreeOfParallelism = Players }, number =>
        {
            Random random = new(number);
            string home = Path.Combine(folder, $"{number}");
            CopyFolder(old, home);
            for (int kills = 0; kills < KillsPerUpdate;)
            {
                if (Play(publisher, home, changesToLive: random.Next(1, changes)).IsReady)
                {
                    // The update was faster than the killer.
                    publisher.AssertInstalled(home);
                    Directory.Delete(home, recursive: true);
                    CopyFolder(old, home);
                }
                else
                {
                    AssertWhole(home, old, publisher);
                    kills++;
                }
            }
            Update(publisher, home);
        });
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The game that gets killed.</summary>
    [Fact(Explicit = true)]
    public void Update_until_killed()
    {
        using Start start = new(
            Environment.GetEnvironmentVariable(ContentVariable)!, Environment.GetEnvironmentVariable(ServerVariable)!, Environment.GetEnvironmentVariable(HomeVariable)!);
        Console.WriteLine(start.Next());
    }

    /// <summary>Lets the game bring an update to its end, and counts the changes among its files.</summary>
    private int Update(Publisher publisher, string home)
    {
        (bool isReady, int changes, string said) = Play(publisher, home);
        output.WriteLine(said);
        Assert.True(isReady);
        publisher.AssertInstalled(home);
        return changes;
    }

    /// <summary>Starts the game, which is this very program with that one test, and kills it once so many files have come or gone.</summary>
    private static (bool IsReady, int Changes, string Said) Play(Publisher publisher, string home, int changesToLive = int.MaxValue)
    {
        using Process game = new();
        game.StartInfo = new ProcessStartInfo(
            "dotnet",
            [typeof(KillTests).Assembly.Location, "-noColor", "-noLogo", "-explicit", "only", "-method", $"{typeof(KillTests).FullName}.{nameof(Update_until_killed)}"])
        {
            RedirectStandardOutput = true,
            Environment = { [HomeVariable] = home, [ContentVariable] = publisher.Packaged, [ServerVariable] = publisher.Server.Address },
        };
        int changes = 0;
        using FileSystemWatcher files = new(Path.Combine(home, "AssetBundle")) { IncludeSubdirectories = true, NotifyFilter = NotifyFilters.FileName };
        files.Created += Count;
        files.Deleted += Count;
        files.EnableRaisingEvents = true;
        game.Start();
        string said = game.StandardOutput.ReadToEnd();
        return (said.Contains(nameof(Happening.Ready)), changes, said);

        void Count(object sender, FileSystemEventArgs change)
        {
            if (Interlocked.Increment(ref changes) == changesToLive)
            {
                game.Kill();
            }
        }
    }

    private static void RecordAll(Publisher publisher, int take)
    {
        for (int i = 0; i < 20; i += take)
        {
            publisher.Record($"Clip{i}", (1000 * take) + i);
        }
    }

    /// <summary>What can be used is either version as a whole, and the player's own things are there.</summary>
    private static void AssertWhole(string home, string old, Publisher publisher)
    {
        Assert.All(s_own, file => Assert.Equal(File.ReadAllText(Path.Combine(old, file)), File.ReadAllText(Path.Combine(home, file))));
        string record = "AssetBundle/down_version.text";
        if (File.Exists(Path.Combine(home, record + ".next")))
        {
            // The next start knows that these bundles are not to be used.
            return;
        }
        if (File.ReadAllText(Path.Combine(home, record)) == File.ReadAllText(Path.Combine(old, record)))
        {
            Assert.All(Directory.GetFiles(Path.Combine(old, "AssetBundle"), "*", SearchOption.AllDirectories), file =>
                Assert.Equal(File.ReadAllBytes(file), File.ReadAllBytes(Path.Combine(home, Path.GetRelativePath(old, file)))));
        }
        else
        {
            publisher.AssertInstalled(home);
        }
    }

    private static void CopyFolder(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
