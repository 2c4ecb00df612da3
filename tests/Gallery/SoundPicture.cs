using System.Numerics;
using Velmora.Content.Sounds;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Draws a sound. Time runs to the right; below the swings each line is a pitch, from 40 Hz up to 16 kHz.</summary>
internal static class SoundPicture
{
    private const double Lowest = 40;
    private const double Octaves = 8.6;
    private const double Darkest = -72;

    private static readonly Color[] s_heat = [Color.Hex("#0A171D"), Color.Hex("#16505A"), Color.Hex("#B5482F"), Color.Hex("#F0B93A"), Color.Hex("#FFF6DC")];

    public static Texture Draw(Tape tape, int width, int height)
    {
        Texture picture = new(width, height);
        float[] sound = [.. tape.Left.Zip(tape.Right, static (left, right) => (left + right) / 2f)];
        int swings = height * 3 / 10;
        DrawSwings(picture, sound, swings);
        DrawTones(picture, sound, swings);
        return picture;
    }

    private static void DrawSwings(Texture picture, float[] sound, int height)
    {
        for (int x = 0; x < picture.Width; x++)
        {
            int from = (int)((long)x * sound.Length / picture.Width), to = (int)((x + 1L) * sound.Length / picture.Width);
            Span<float> part = sound.AsSpan(from, Math.Max(to - from, 1));
            float low = 0f, high = 0f;
            foreach (float sample in part)
            {
                (low, high) = (MathF.Min(low, sample), MathF.Max(high, sample));
            }
            for (int y = 0; y < height; y++)
            {
                float level = 1f - 2f * (y + 0.5f) / height, half = 1f / height;
                Paint(picture, x, y, level < high + half && level > low - half ? Color.Hex(Paper.Sand) : s_heat[0]);
            }
        }
    }

    private static void DrawTones(Texture picture, float[] sound, int top)
    {
        // Short sounds are looked at in short pieces: when something happens counts more there than its exact pitch.
        int window = sound.Length < Tape.Rate / 4 ? 1024 : sound.Length < 4 * Tape.Rate ? 2048 : 8192, height = picture.Height - top;
        Fourier fourier = new(window);
        double[][] columns = [.. Enumerable.Range(0, picture.Width).AsParallel().AsOrdered().Select(x => Tones(sound, (int)((x + 0.5) * sound.Length / picture.Width) - window / 2, window, fourier))];
        double loudest = columns.Max(static column => column.Max());
        for (int x = 0; x < picture.Width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                double pitch = Lowest * Math.Pow(2, Octaves * (height - 1 - y) / height), at = pitch * window / Tape.Rate;
                double level = columns[x][(int)at] * (1 - at % 1) + columns[x][(int)at + 1] * (at % 1);
                Paint(picture, x, top + y, Heat(1 - 20 * Math.Log10(Math.Max(level / loudest, 1e-6)) / Darkest));
            }
        }
    }

    /// <summary>How loud each tone is in a piece of the sound.</summary>
    private static double[] Tones(float[] sound, int start, int window, Fourier fourier)
    {
        Complex[] piece = new Complex[window];
        for (int i = Math.Max(0, -start); i < window && start + i < sound.Length; i++)
        {
            piece[i] = sound[start + i] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / window));
        }
        fourier.ToTones(piece);
        return [.. piece.Take(window / 2).Select(static tone => tone.Magnitude)];
    }

    private static Color Heat(double level)
    {
        float at = Maths.Clamp01((float)level) * (s_heat.Length - 1);
        int step = Math.Min((int)at, s_heat.Length - 2);
        return Color.Lerp(s_heat[step], s_heat[step + 1], at - step);
    }

    private static void Paint(Texture picture, int x, int y, Color color) => BitConverter.TryWriteBytes(picture.Pixels.AsSpan((y * picture.Width + x) * 4), color.Packed);
}
