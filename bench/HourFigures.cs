using System.Diagnostics;
using Velmora.Engine;
using Velmora.Gallery.Proving;

namespace Velmora.Bench;

/// <summary>What an hour of fights leaves in memory. The clock is a virtual one, so it takes some minutes.</summary>
internal sealed class HourFigures : Figures
{
    private const int Minutes = 60;

    public override bool TakeLong => true;

    public override void Measure()
    {
        using HeadlessHost host = new();
        Chance.Seed(1);
        ProvingGround ground = ProvingGround.Open();
        ground.Most = 30;
        for (int minute = 1; minute <= Minutes; minute++)
        {
            host.Run(60f);
            if (minute is 5 or 30 or Minutes)
            {
                Print($"memory after {minute} minutes of fights", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
            }
        }
        Print("memory of the whole process", Process.GetCurrentProcess().WorkingSet64 / 1e6, "MB");
    }
}
