using System.Numerics;

namespace Velmora.Content.Sounds;

/// <summary>Reverb: the convolution of a sound with what the walls answer to a clap, which is noise that fades.</summary>
internal static class Room
{
    // How long the nearest wall takes to answer, in seconds.
    private const double Delay = 0.012;

    /// <summary>Adds to the tape what comes back of a sound. At 0 decibels that is as much as the sound itself.</summary>
    /// <param name="seconds">How long the walls answer.</param>
    public static void Answer(Tape sound, Tape tape, double seconds, double decibels)
    {
        int block = (int)BitOperations.RoundUpToPowerOf2((uint)(seconds * Tape.Rate));
        Fourier fourier = new(2 * block);
        Complex[] clap = Clap(seconds, Decibels.ToFactor(decibels), 2 * block);
        fourier.ToTones(clap);
        for (int start = 0; start < sound.Length; start += block)
        {
            Complex[] piece = new Complex[2 * block];
            for (int i = 0; i < Math.Min(block, sound.Length - start); i++)
            {
                piece[i] = (sound.Left[start + i] + sound.Right[start + i]) / 2;
            }
            fourier.ToTones(piece);
            for (int i = 0; i < piece.Length; i++)
            {
                piece[i] *= clap[i];
            }
            fourier.ToSamples(piece);
            tape.Add(
                Array.ConvertAll(piece, static sample => (float)sample.Real),
                Array.ConvertAll(piece, static sample => (float)sample.Imaginary),
                Delay + (double)start / Tape.Rate);
        }
    }

    /// <summary>The impulse response of the room: the left side as the real part, the right one as the imaginary part.</summary>
    private static Complex[] Clap(double seconds, double volume, int length)
    {
        Random chance = new(1);
        Complex[] clap = new Complex[length];
        Complex soft = 0, low = 0;
        double power = 0;
        for (int i = 0; i < seconds * Tape.Rate; i++)
        {
            double gone = i / (seconds * Tape.Rate), level = Math.Exp(-6.9 * gone) * Math.Min(1, i / 400.0);
            // Walls swallow the high tones first, and no room of this size keeps the lowest.
            Complex noise = new(chance.NextDouble() - 0.5, chance.NextDouble() - 0.5);
            soft += (noise - soft) * (0.04 + 0.5 * Math.Exp(-3 * gone));
            low += (soft - low) * 0.02;
            clap[i] = (soft - low) * level;
            power += clap[i].Real * clap[i].Real;
        }
        return Array.ConvertAll(clap, sample => sample * volume / Math.Sqrt(power));
    }
}
