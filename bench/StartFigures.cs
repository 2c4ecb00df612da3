using System.Diagnostics;
using GameLogic.Client;
using Launch;
using Velmora.Backend;

namespace Velmora.Bench;

/// <summary>How long the player waits for the game when there is nothing to update.</summary>
internal sealed class StartFigures : Figures
{
    private const string Order = "launch";
    private const int Frame = 1000 / 60;

    public override void Measure()
    {
        double[] scene = new double[7], game = new double[7];
        for (int i = 0; i < scene.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            using Process started = Process.Start(new ProcessStartInfo("dotnet", [typeof(StartFigures).Assembly.Location, Order]) { RedirectStandardOutput = true })!;
            started.StandardOutput.ReadLine();
            scene[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            started.StandardOutput.ReadLine();
            game[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            started.WaitForExit();
        }
        Print("start to the launch scene", Median(scene));
        Print("start to the end of the launch", Median(game));
    }

    /// <summary>The other side of the measurement: a process that says when the launch scene is there, and when the game begins. Whether this is one.</summary>
    public static bool RanLaunch(string[] arguments)
    {
        if (arguments is not [Order])
        {
            return false;
        }
        TextWriter director = Console.Out;
        Console.SetOut(TextWriter.Null);
        using HeadlessHost host = new(realTime: true);
        using UpdateServer server = Servers.Start();
        Servers.TellGame(server);
        bool hasEnded = false;
        API.AppEvent.Add(AppEventId.APP_GUIDE_FINISHED, _ => hasEnded = true);
        AsyncOperation load = Scene.LoadAsync("Resources/Scenes/Launch");
        Await(() => load.IsDone);
        Await(() => hasEnded);
        return true;

        void Await(Func<bool> condition)
        {
            while (!condition())
            {
                host.Step();
                Thread.Sleep(Frame);
            }
            director.WriteLine("done");
        }
    }

    private static double Median(double[] durations) => durations.Order().ElementAt(durations.Length / 2);
}
