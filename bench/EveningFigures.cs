using System.Diagnostics;
using GameLogic.Client;

namespace Velmora.Bench;

/// <summary>
/// An evening of fights by a hero who goes on by himself: whether anything grows that ought to stay as it is. He comes home every
/// hour, and only there things are counted. The clock is a virtual one, so it takes some minutes.
/// </summary>
internal sealed class EveningFigures : Figures
{
    private const int Seed = 3;

    /// <summary>Fewer objects of a class may be more by chance.</summary>
    private const int LeastGrowth = 100;

    // By the first of these hours he has met everything.
    private static readonly int[] s_hours = [4, 6, 8];

    public override bool TakeLong => true;

    public override void Measure()
    {
        using Journey journey = new(Seed, Care.Full);
        Dictionary<Type, (int Count, string Path)> first = [], last = [];
        double opened = 0, longest = 0;
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => opened = Time.Real);
        // Each room says once that all its monsters have been asked for.
        API.GameEvent.Add(GameEventId.BIRTH_LIFE_TIME_END, _ => EndRoom());
        API.GameEvent.Add(GameEventId.PLAYER_END_FIGHT, _ => EndRoom());
        foreach (int hours in s_hours)
        {
            while (Time.Real < hours * 3600)
            {
                journey.PlayOn();
            }
            journey.Rest(10f);
            last = Census.Take();
            first = first.Count == 0 ? last : first;
            Print($"after {hours} hours of fights: memory", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
            Print($"after {hours} hours of fights: scene objects", Count<SceneObject>(), "");
            Print($"after {hours} hours of fights: pooled objects", Count<ObjectWarp>(), "");
            Print($"after {hours} hours of fights: timers", Count<BaseTimer>(), "");
            Print($"after {hours} hours of fights: listeners", Count<Delegate>(), "");
        }
        foreach (string growth in Census.Growth(first, last, LeastGrowth))
        {
            Print("MORE than after the first hours: " + growth, 0, "");
        }
        Print("the longest way from one room to the next", longest, "s");
        Print("errors in the log of that evening", journey.Errors.Count, "");
        Print("memory of the whole process", Process.GetCurrentProcess().WorkingSet64 / 1e6, "MB");

        void EndRoom() => (longest, opened) = (Math.Max(longest, Time.Real - opened), Time.Real);

        int Count<T>() => last.Where(static entry => entry.Key.IsAssignableTo(typeof(T))).Sum(static entry => entry.Value.Count);
    }
}
