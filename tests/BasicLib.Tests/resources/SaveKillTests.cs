using System.Diagnostics;
using Xunit;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.BasicLib.Tests;

public class SaveKillTests
{
    private const int Games = 8;
    private const int KillsPerGame = 25;
    private const string HomeVariable = "VELMORA_TEST_HOME";

    [Fact]
    public void Killing_the_game_in_the_middle_of_a_save_never_loses_the_last_one()
    {
        Parallel.For(0, Games, new ParallelOptions { MaxDegreeOfParallelism = Games }, static game =>
        {
            string home = Directory.CreateTempSubdirectory().FullName;
            Random random = new(game);
            int saved = 0;
            for (int kill = 0; kill <= KillsPerGame; kill++)
            {
                using Process player = Start(home);
                int found = ReadNumber(player, "found") ?? -1;
                int first = ReadNumber(player, "saved") ?? -1;
                System.Threading.Thread.Sleep(random.Next(20));
                player.Kill();
                // The save that was under way may have been completed.
                Assert.InRange(found, saved, saved + 1);
                saved = first;
                while (ReadNumber(player, "saved") is { } later)
                {
                    saved = later;
                }
            }
            Directory.Delete(home, recursive: true);
        });
    }

    /// <summary>The game that gets killed. It tells which save it has found, and then each one that is complete.</summary>
    [Fact(Explicit = true)]
    public void Save_until_killed()
    {
        using HeadlessHost host = new(realTime: true, Environment.GetEnvironmentVariable(HomeVariable));
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        SerializerDic<long, Binding> bindings = SaveManager.Ins.Load<SerializerDic<long, Binding>>("bindings") ?? new() { storagePath = "bindings" };
        int number = bindings.Values.Select(static binding => binding.index).Distinct().SingleOrDefault();
        Console.WriteLine($"found {number}");
        // Nobody may be left to kill it.
        while (Time.Real < 60)
        {
            number++;
            for (int i = 0; i < 500; i++)
            {
                bindings[i] = new Binding { index = number };
            }
            bindings.SetDataDirty();
            if (number % 2 == 0)
            {
                SaveManager.Ins.SaveDirty();
                host.Step();
            }
            SaveManager.Ins.SaveDirtyMainThread();
            Console.WriteLine($"saved {number}");
        }
    }

    /// <summary>This very program, with that one test.</summary>
    private static Process Start(string home) => Process.Start(new ProcessStartInfo(
        "dotnet",
        [typeof(SaveKillTests).Assembly.Location, "-noColor", "-noLogo", "-explicit", "only", "-method", $"{typeof(SaveKillTests).FullName}.{nameof(Save_until_killed)}"])
    {
        RedirectStandardOutput = true,
        Environment = { [HomeVariable] = home },
    })!;

    /// <summary>The number behind the next such word; none once the game is dead.</summary>
    private static int? ReadNumber(Process player, string word)
    {
        while (player.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(word, StringComparison.Ordinal))
            {
                return int.Parse(line.AsSpan(word.Length));
            }
        }
        return null;
    }
}
