namespace Velmora.Content.Sounds;

/// <summary>How loud a sound is to the ear, in decibels below the loudest possible (LUFS).</summary>
public static class Loudness
{
    private const int Block = Tape.Rate * 4 / 10;
    private const double Quietest = -70;

    /// <summary>The mean of all moments of 0.4 s that are not much quieter than the rest.</summary>
    public static double Of(Tape tape)
    {
        double[] moments = Moments(tape);
        double gate = moments.Where(moment => ToLoudness(moment) > Quietest).DefaultIfEmpty(0).Average() / 10;
        return ToLoudness(moments.Where(moment => moment > gate).DefaultIfEmpty(0).Average());
    }

    /// <summary>The loudest 0.4 s, by which sounds that play once are compared. Their mean would be lower the longer they fade out.</summary>
    public static double OfLoudest(Tape tape) => ToLoudness(Moments(tape).Max());

    /// <summary>The power of each 0.4 s, every tenth of a second.</summary>
    private static double[] Moments(Tape tape)
    {
        const int step = Block / 4;
        double[] power = Power(tape), moments = new double[1 + Math.Max(power.Length - Block, 0) / step];
        for (int i = 0; i < moments.Length; i++)
        {
            foreach (double sample in power.AsSpan(i * step, Math.Min(Block, power.Length - i * step)))
            {
                moments[i] += sample / Block;
            }
        }
        return moments;
    }

    private static double ToLoudness(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    /// <summary>The K-weighted power of each sample: to the ear highs count more, and the lowest tones less.</summary>
    private static double[] Power(Tape tape)
    {
        double[] power = new double[tape.Length];
        foreach (float[] channel in new[] { tape.Left, tape.Right })
        {
            Biquad head = new(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            Biquad lows = new(1, -2, 1, -1.99004745483398, 0.99007225036621);
            for (int i = 0; i < power.Length; i++)
            {
                double heard = lows.Pass(head.Pass(channel[i]));
                power[i] += heard * heard;
            }
        }
        return power;
    }
}
