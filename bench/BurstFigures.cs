using System.Diagnostics;
using System.Numerics;
using GameLogic.Combat;
using Velmora.Gallery;

namespace Velmora.Bench;

/// <summary>Monsters that all burst in one frame, as after a great spell.</summary>
internal sealed class BurstFigures : Figures
{
    private const int Monsters = 10, Rounds = 20;

    private static readonly string[] s_kinds = ["Jackal_1", "Beetle_1", "Brute_1", "Imp_1", "Scorpion_1"];

    public override void Measure()
    {
        using HeadlessHost host = new();
        Theatre.Build(60, figures: 0);
        _ = new Fight();
        Fight.LoadBursts();
        Monster[] monsters = [.. Enumerable.Range(0, Monsters).Select(static i => Fight.AddMonster(s_kinds[i % s_kinds.Length], new Vector3(i * 2f - 9f, 0f, 5f)))];
        host.Run(1f);
        double[] times = new double[Rounds];
        for (int i = 0; i < Rounds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            foreach (Monster monster in monsters)
            {
                monster.DeadEffect("Birth", default, default, 0);
            }
            host.Step();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Until the last cube has gone.
            host.Run(6f);
        }
        Print($"frame in which {Monsters} monsters burst for the first time", times[0]);
        Print("such a frame later", times.Order().ElementAt(Rounds / 2));
    }
}
