namespace Velmora.Content.Sounds;

/// <summary>What is done to every sound in the end: it gets its loudness, no more length than it needs, and no clicks.</summary>
internal static class Finish
{
    private const double LowestPitch = 28;
    private const double Inaudible = -58;

    // Soft clipping: peaks above the knee are rounded off and stay below the ceiling.
    private const double Knee = 0.6;
    private const double Ceiling = 0.85;

    public static void Polish(Tape tape, double loudness)
    {
        RemoveRumble(tape.Left, tape.IsLoop);
        RemoveRumble(tape.Right, tape.IsLoop);
        if (!tape.IsLoop)
        {
            Trim(tape);
        }
        // Rounding costs some loudness, so it takes a few rounds.
        for (int round = 0; round < 4; round++)
        {
            double factor = Decibels.ToFactor(loudness - (tape.IsLoop ? Loudness.Of(tape) : Loudness.OfLoudest(tape)));
            Scale(tape.Left, factor);
            Scale(tape.Right, factor);
        }
    }

    private static void RemoveRumble(float[] channel, bool isLoop)
    {
        Biquad filter = Biquad.Above(LowestPitch);
        for (int i = isLoop ? 0 : channel.Length; i < channel.Length; i++)
        {
            filter.Pass(channel[i]);
        }
        for (int i = 0; i < channel.Length; i++)
        {
            channel[i] = (float)filter.Pass(channel[i]);
        }
    }

    private static void Trim(Tape tape)
    {
        double limit = tape.Left.Concat(tape.Right).Select(Math.Abs).DefaultIfEmpty().Max() * Decibels.ToFactor(Inaudible);
        int end = tape.Length;
        while (end > 0 && Math.Abs(tape.Left[end - 1]) <= limit && Math.Abs(tape.Right[end - 1]) <= limit)
        {
            end--;
        }
        tape.Resize(end);
        int fade = Math.Min(end, Tape.Rate / 100);
        for (int i = 0; i < fade; i++)
        {
            tape.Left[end - 1 - i] *= (float)i / fade;
            tape.Right[end - 1 - i] *= (float)i / fade;
        }
    }

    private static void Scale(float[] channel, double factor)
    {
        for (int i = 0; i < channel.Length; i++)
        {
            double sample = channel[i] * factor, over = (Math.Abs(sample) - Knee) / (Ceiling - Knee);
            channel[i] = (float)(over <= 0 ? sample : Math.CopySign(Knee + (Ceiling - Knee) * Math.Tanh(over), sample));
        }
    }
}
