namespace Velmora.Content.Sounds;

/// <summary>How loud a sound is to the ear, in decibels below the loudest possible (LUFS).</summary>
public static class Loudness
{
    private const int Block = Tape.Rate * 4 / 10;
    private const double Quietest = -70;

    /// <summary>The mean of all moments of 0.4 s that are not much quieter than the rest.</summary>
    public static double Of(Tape tape)
    {
        double[] power = Power(tape);
        List<double> blocks = [];
        for (int start = 0; start == 0 || start + Block <= power.Length; start += Block / 4)
        {
            double sum = 0;
            for (int i = start; i < Math.Min(start + Block, power.Length); i++)
            {
                sum += power[i];
            }
            blocks.Add(sum / Block);
        }
        double gate = blocks.Where(block => ToLoudness(block) > Quietest).DefaultIfEmpty(0).Average() / 10;
        return ToLoudness(blocks.Where(block => block > gate).DefaultIfEmpty(0).Average());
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
