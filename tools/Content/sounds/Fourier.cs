using System.Numerics;

namespace Velmora.Content.Sounds;

/// <summary>The fast Fourier transform: takes pieces of sound apart into their frequencies and puts them together again.</summary>
/// <param name="length">Of a piece, a power of two.</param>
public sealed class Fourier(int length)
{
    private readonly Complex[] _turns = [.. Enumerable.Range(0, length / 2).Select(i => Complex.FromPolarCoordinates(1, -Math.Tau * i / length))];

    /// <summary>Replaces the samples by their spectrum: as many values, from the lowest frequency up to half the sample rate, then the same backwards.</summary>
    public void ToTones(Complex[] samples)
    {
        Sort(samples);
        for (int half = 1; half < length; half *= 2)
        {
            int step = length / 2 / half;
            for (int start = 0; start < length; start += 2 * half)
            {
                for (int i = start, turn = 0; i < start + half; i++, turn += step)
                {
                    Complex one = samples[i], other = samples[i + half] * _turns[turn];
                    (samples[i], samples[i + half]) = (one + other, one - other);
                }
            }
        }
    }

    public void ToSamples(Complex[] tones)
    {
        ToTones(tones);
        // The transform is its own inverse, but for the order and the scale.
        tones.AsSpan(1).Reverse();
        for (int i = 0; i < length; i++)
        {
            tones[i] /= length;
        }
    }

    /// <summary>Puts the samples into bit-reversed order.</summary>
    private void Sort(Complex[] samples)
    {
        for (int i = 1, place = 0; i < length; i++)
        {
            int bit = length / 2;
            for (; (place & bit) != 0; bit /= 2)
            {
                place ^= bit;
            }
            place ^= bit;
            if (i < place)
            {
                (samples[i], samples[place]) = (samples[place], samples[i]);
            }
        }
    }
}
