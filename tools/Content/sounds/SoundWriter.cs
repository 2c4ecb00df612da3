using System.Buffers.Binary;
using Velmora.Engine;

namespace Velmora.Content.Sounds;

/// <summary>Writes sounds in the format that <see cref="SoundFile"/> reads.</summary>
internal static class SoundWriter
{
    private const int SliceLength = SoundFile.SliceLength;
    private const int SlicesPerFrame = SoundFile.SlicesPerFrame;

    public static byte[] Write(Tape tape)
    {
        short[][] channels = tape.Left.AsSpan().SequenceEqual(tape.Right) ? [ToWhole(tape.Left)] : [ToWhole(tape.Left), ToWhole(tape.Right)];
        SamplePredictor[] predictors = [.. channels.Select(channel => tape.IsLoop ? Listen(channel) : SamplePredictor.New)];
        using MemoryStream file = new();
        file.Write("qoaf"u8);
        Write(file, tape.Length, 4);
        Span<byte> state = stackalloc byte[16];
        for (int start = 0; start < tape.Length; start += SliceLength * SlicesPerFrame)
        {
            int length = Math.Min(SliceLength * SlicesPerFrame, tape.Length - start), slices = (length + SliceLength - 1) / SliceLength;
            Write(file, channels.Length, 1);
            Write(file, Tape.Rate, 3);
            Write(file, length, 2);
            Write(file, 8 + channels.Length * (16 + 8 * slices), 2);
            for (int i = 0; i < channels.Length; i++)
            {
                predictors[i].Write(state);
                predictors[i] = SamplePredictor.Read(state);
                file.Write(state);
            }
            for (int at = start; at < start + length; at += SliceLength)
            {
                for (int i = 0; i < channels.Length; i++)
                {
                    Write(file, (long)Pack(channels[i].AsSpan(at, Math.Min(SliceLength, tape.Length - at)), ref predictors[i]), 8);
                }
            }
        }
        return file.ToArray();
    }

    /// <summary>A loop begins with what its end has taught, else one would hear where it starts anew.</summary>
    private static SamplePredictor Listen(short[] channel)
    {
        SamplePredictor predictor = SamplePredictor.New;
        for (int at = Math.Max(channel.Length - SliceLength * SlicesPerFrame, 0); at < channel.Length; at += SliceLength)
        {
            Pack(channel.AsSpan(at, Math.Min(SliceLength, channel.Length - at)), ref predictor);
        }
        return predictor;
    }

    /// <summary>Packs up to 20 samples with the coarseness that changes them least.</summary>
    private static ulong Pack(ReadOnlySpan<short> samples, ref SamplePredictor predictor)
    {
        (ulong slice, long least, SamplePredictor start) = (0, long.MaxValue, predictor);
        for (int coarseness = 0; coarseness < SoundFile.Distances.Length; coarseness++)
        {
            SamplePredictor learning = start;
            ulong bits = (ulong)coarseness;
            long error = 0;
            int[] distances = SoundFile.Distances[coarseness];
            for (int i = 0; i < samples.Length && error < least; i++)
            {
                int expected = learning.Expect(), step = Nearest(distances, samples[i] - expected);
                int sample = Math.Clamp(expected + distances[step], short.MinValue, short.MaxValue);
                learning.Learn(sample, distances[step]);
                error += (long)(sample - samples[i]) * (sample - samples[i]);
                bits = (bits << 3) | (uint)step;
            }
            if (error < least)
            {
                (slice, least, predictor) = (bits << (3 * (SliceLength - samples.Length)), error, learning);
            }
        }
        return slice;
    }

    /// <summary>The even steps go up, each odd one as far down.</summary>
    private static int Nearest(int[] distances, int wanted)
    {
        int size = Math.Abs(wanted), step = 0;
        while (step < 6 && 2 * size > distances[step] + distances[step + 2])
        {
            step += 2;
        }
        return wanted < 0 ? step + 1 : step;
    }

    private static short[] ToWhole(float[] channel) => Array.ConvertAll(channel, static sample => (short)Math.Clamp(Math.Round(sample * 32768), short.MinValue, short.MaxValue));

    private static void Write(Stream file, long number, int bytes)
    {
        Span<byte> all = stackalloc byte[8];
        BinaryPrimitives.WriteInt64BigEndian(all, number);
        file.Write(all[^bytes..]);
    }
}
