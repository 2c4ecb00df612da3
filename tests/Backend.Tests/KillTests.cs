using System.Diagnostics;
using Xunit;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.Backend.Tests;

public class KillTests
{
    private const int Players = 5;
    private const int KillsPerPlayer = 10;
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
        RecordAll(publisher, take: 1);
        publisher.Publish();
        Stopwatch update = Stopwatch.StartNew();
        using (Start start = new(publisher, old))
        {
            Assert.Equal(Happening.Ready, start.Next());
        }
        update.Stop();
        Directory.CreateDirectory(Path.Combine(old, "AssetBundle/cache"));
        File.WriteAllText(Path.Combine(old, "AssetBundle/cache/save"), "dear");
        RecordAll(publisher, take: 2);
        publisher.Publish();

        Parallel.For(0, Players, new ParallelOptions { MaxDegreeOfParallelism = Players }, player =>
        {
            Random random = new(player);
            string home = Path.Combine(folder, $"{player}");
            CopyFolder(old, home);
            for (int kills = 0; ;)
            {
                using Process game = Launch(publisher, home);
                while (game.StandardOutput.ReadLine() is not "begins")
                {
                    Assert.False(game.HasExited);
                }
                if (kills < KillsPerPlayer)
                {
                    Thread.Sleep(random.Next((int)update.ElapsedMilliseconds));
                    game.Kill();
                }
                bool isReady = game.StandardOutput.ReadToEnd().Contains(nameof(Happening.Ready));
                AssertWhole(home, old, publisher);
                if (isReady)
                {
                    publisher.AssertInstalled(home);
                    if (kills == KillsPerPlayer)
                    {
                        return;
                    }
                    Directory.Delete(home, recursive: true);
                    CopyFolder(old, home);
                }
                else
                {
                    kills++;
                }
            }
        });
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The game that gets killed.</summary>
    [Fact(Explicit = true)]
    public void Update_until_killed()
    {
        using Start start = new(
            Environment.GetEnvironmentVariable(ContentVariable)!, Environment.GetEnvironmentVariable(ServerVariable)!, Environment.GetEnvironmentVariable(HomeVariable)!);
        Console.WriteLine("begins");
        Console.WriteLine(start.Next());
    }

    /// <summary>This very program, with that one test.</summary>
    private static Process Launch(Publisher publisher, string home) => Process.Start(new ProcessStartInfo(
        "dotnet",
        [typeof(KillTests).Assembly.Location, "-noColor", "-noLogo", "-explicit", "only", "-method", $"{typeof(KillTests).FullName}.{nameof(Update_until_killed)}"])
    {
        RedirectStandardOutput = true,
        Environment = { [HomeVariable] = home, [ContentVariable] = publisher.Packaged, [ServerVariable] = publisher.Server.Address },
    })!;

    private static void RecordAll(Publisher publisher, int take)
    {
        for (int i = 0; i < 100; i += take)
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
