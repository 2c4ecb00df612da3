using System.Numerics;

namespace Velmora.Bench;

/// <summary>A typical fight.</summary>
/// <param name="Company">Who comes together, and how many of each.</param>
/// <param name="Waves">How often they come: as soon as all are dead.</param>
/// <param name="Distance">How far from the hero they appear.</param>
/// <param name="IsRing">Whether they appear all around him; else they come as one group.</param>
/// <param name="IsRunning">Whether he runs most of the time, and presses the button of his skill meanwhile.</param>
/// <param name="Partners">How many partners are with him.</param>
internal sealed record Situation(string Name, (string Kind, int Count)[] Company, int Waves = 1, float Distance = 7f, bool IsRing = false, bool IsRunning = false, int Partners = 0)
{
    public static readonly Situation[] All =
    [
        new("boss", [("Lioness_5", 1)]),
        new("crowd", [("Beetle_5", 18)], 4),
        new("tough", [("Golem_5", 3), ("Brute_5", 3)], 3) { Affix = "Buff_Affix_Armoured" },
        new("archers", [("Archer_5", 6)], 2, 10f, IsRing: true),
        new("quick", [("Cat_5", 5), ("Locust_5", 7)], 4, 5f, IsRing: true) { Affix = "Buff_Affix_Ember" },
        new("no mana", [("Cat_5", 4), ("Scorpion_5", 5)], 6) { Others = ["SItem_SunLance", "SItem_ThunderCall", "SItem_SandWhirl"] },
        new("running", [("Cat_5", 4), ("Scorpion_5", 2)], 3, IsRunning: true),
        new("partners", [("Cat_5", 4), ("Brute_5", 3), ("Imp_5", 3)], 4, Partners: 2),
    ];

    /// <summary>The skills with which he has to share his mana. Then there is none left when the fight begins.</summary>
    public string[] Others { get; private init; } = [];

    /// <summary>A buff that all of them have, like the monsters of a level.</summary>
    public string Affix { get; private init; } = "";

    /// <summary>Where each of them appears, seen from the hero.</summary>
    public IEnumerable<(string Kind, Vector3 Place)> Places()
    {
        string[] kinds = [.. Company.SelectMany(static kind => Enumerable.Repeat(kind.Kind, kind.Count))];
        for (int i = 0; i < kinds.Length; i++)
        {
            // The golden angle spreads any number of them evenly.
            (float sin, float cos) = MathF.SinCos(IsRing ? i * MathF.Tau / kinds.Length : i * 2.4f);
            Vector3 side = new(sin, 0f, cos);
            yield return (kinds[i], IsRing ? side * Distance : new Vector3(0f, 0f, Distance) + side * 0.8f * MathF.Sqrt(i));
        }
    }
}
