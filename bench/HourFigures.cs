using System.Diagnostics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>An hour of fights: whether every level ends, and what it leaves in memory. The clock is a virtual one, so it takes some minutes.</summary>
internal sealed class HourFigures : Figures
{
    private const int Minutes = 60;

    /// <summary>Who needs longer for a level is stuck.</summary>
    private const float LongestLevel = 600f;

    public override bool TakeLong => true;

    public override void Measure()
    {
        using HeadlessHost host = new();
        double opened = 0, longestRoom = 0;
        string seed = "", room = "";
        Log.Written += (_, text) =>
        {
            if (text.Contains("TryGetNextRoomPos", StringComparison.Ordinal) || text.Contains("CheckDropItemAndGuide", StringComparison.Ordinal))
            {
                if (opened > 0 && Time.Real - opened > longestRoom)
                {
                    (longestRoom, room) = (Time.Real - opened, $"level {GeneratorSingle2D.Ins.gateLevel}, {seed}, before: {text.Split('\n')[0]}");
                }
                opened = Time.Real;
            }
            else if (text.Contains("seed = ", StringComparison.Ordinal))
            {
                seed = text.Split('\n')[0];
            }
        };
        LevelTour journey = new(host);
        int levels = 0, stuck = 0, entered = 0;
        Queue<int> marks = new([5, 30, Minutes]);
        while (marks.Count > 0)
        {
            opened = 0;
            journey.Enter(entered++);
            if (journey.Clear(LongestLevel))
            {
                levels++;
            }
            else
            {
                Print($"STUCK in {journey.Level.mapType}/{journey.Level.levelID}, {seed}: level", ++stuck, "");
            }
            while (marks.Count > 0 && Time.Real >= marks.Peek() * 60)
            {
                Print($"memory after {marks.Dequeue()} minutes of fights", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
            }
        }
        Print("levels cleared in that hour", levels, "");
        Print($"longest room ({room})", longestRoom, "s");
        Print("memory of the whole process", Process.GetCurrentProcess().WorkingSet64 / 1e6, "MB");
    }
}
