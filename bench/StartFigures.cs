using System.Diagnostics;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>How long the player waits for the game.</summary>
internal sealed class StartFigures : Figures
{
    private const string Order = "launch";

    public override void Measure()
    {
        double[] durations = new double[7];
        for (int i = 0; i < durations.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            using Process game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, Order) { RedirectStandardOutput = true })!;
            game.StandardOutput.ReadLine();
            durations[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            game.WaitForExit();
        }
        Array.Sort(durations);
        Print("start to the launch scene", durations[durations.Length / 2]);
    }

    /// <summary>The other side of the measurement: a process that says when the launch scene is there. Whether this is one.</summary>
    public static bool RanLaunch(string[] arguments)
    {
        if (arguments is not [Order])
        {
            return false;
        }
        using HeadlessHost host = new();
        AsyncOperation load = Scene.LoadAsync("Resources/Scenes/Launch");
        host.RunUntil(() => load.IsDone);
        Console.WriteLine("done");
        return true;
    }
}
