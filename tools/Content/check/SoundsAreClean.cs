using Velmora.Content.Sounds;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Sounds can be heard, are not cut off at full volume, and do not click where they end or begin again.</summary>
internal sealed class SoundsAreClean : Rule
{
    private const float Silent = 0.003f;
    private const float Full = 0.999f;

    public override void Check(Findings findings)
    {
        foreach (string key in findings.Keys)
        {
            if (Resources.Load(key) is AudioClip clip && Tape.Of(clip).Select(FaultOf).FirstOrDefault(static fault => fault is not null) is { } fault)
            {
                new ContentPlace(key + ".qoa", 0).Report(fault);
            }
        }
    }

    private static string? FaultOf(Tape tape)
    {
        if (tape.Left.Concat(tape.Right).Max(Math.Abs) < Silent)
        {
            return "it is silent.";
        }
        return Clips(tape.Left) || Clips(tape.Right) ? "it clips: its peaks are cut off."
            : Jumps(tape.Left) || Jumps(tape.Right) ? "it jumps from its end to its start, which clicks."
            : null;
    }

    /// <summary>Whether several samples in a row are at full volume.</summary>
    private static bool Clips(float[] channel)
    {
        int row = 0;
        return Array.Exists(channel, sample => (row = Math.Abs(sample) < Full ? 0 : row + 1) == 3);
    }

    /// <summary>Whether the step from the last sample to the first is much larger than those beside it. Single sounds begin and end in silence, so it holds for all.</summary>
    private static bool Jumps(float[] channel)
    {
        float step = Math.Abs(channel[0] - channel[^1]);
        return step > 0.02f && step > 2 * Math.Max(LargestStep(channel[..Math.Min(50, channel.Length)]), LargestStep(channel[Math.Max(0, channel.Length - 1000)..]));
    }

    private static float LargestStep(float[] samples) => samples.Zip(samples.Skip(1), static (one, next) => Math.Abs(next - one)).DefaultIfEmpty().Max();
}
