using System.Diagnostics;
using GameLogic.Client;

namespace Velmora.Bench;

/// <summary>How long a frame takes while a level comes into being.</summary>
internal sealed class LevelFigures : Figures
{
    private const int FirstLevel = 1001, Levels = 40, Times = 5;

    public override void Measure()
    {
        using Playthrough game = new(seed: 1);
        game.Run(1f);
        double longest = 0;
        // What else the machine does costs time as well, so of several tries only the best one counts.
        for (int level = FirstLevel; level < FirstLevel + Levels; level++)
        {
            longest = Math.Max(longest, Enumerable.Range(0, Times).Min(_ => Enter(game, level)));
        }
        Print($"longest frame of {Levels} level changes", longest);
    }

    private static double Enter(Playthrough game, int level)
    {
        GeneratorSingle2D.Ins.ResetMap(level);
        double longest = 0;
        while (!GeneratorSingle2D.Ins.isPlaying)
        {
            long start = Stopwatch.GetTimestamp();
            game.Step();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        game.Run(0.5f);
        return longest;
    }
}
