using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>How long a frame takes while a level comes into being.</summary>
internal sealed class LevelFigures : Figures
{
    private const int Levels = 40, Times = 5;

    public override void Measure()
    {
        using HeadlessHost host = new();
        LevelTour journey = new(host);
        double longest = 0;
        // What else the machine does costs time as well, so of several tries only the best one counts.
        for (int level = 0; level < Levels; level++)
        {
            longest = Math.Max(longest, Enumerable.Range(0, Times).Min(_ => journey.Enter(level)));
            host.Run(0.5f);
        }
        Print($"longest frame of {Levels} level changes", longest);
    }
}
