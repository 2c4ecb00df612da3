using System.Buffers.Binary;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// Reads QOA, a format that keeps 20 samples in 8 bytes: the first four bits tell how coarse the steps are, three bits
/// each say how far the sample lies from where it was expected. One file may follow another: the takes of one sound.
/// </summary>
internal static class SoundFile
{
    public const int SliceLength = 20;
    public const int SlicesPerFrame = 256;

    private static readonly double[] s_steps = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];

    /// <summary>How far a sample lies from where it was expected, by the slice's coarseness and the sample's three bits.</summary>
    public static int[][] Distances { get; } =
    [
        .. Enumerable.Range(1, 16).Select(static coarseness => Math.Round(Math.Pow(coarseness, 2.75)))
            .Select(static size => s_steps.Select(step => (int)Math.Round(size * step, MidpointRounding.AwayFromZero)).ToArray()),
    ];

    public static AudioClip Read(AssetFile file)
    {
        List<Take> takes = [];
        for (ReadOnlyMemory<byte> rest = file.Bytes; takes.Count == 0 || rest.Length > 0;)
        {
            takes.Add(ReadTake(ref rest));
        }
        return new AudioClip([.. takes]);
    }

    /// <summary>How many bytes a whole frame takes.</summary>
    public static int FrameSize(int channels) => 8 + (16 + SlicesPerFrame * 8) * channels;

    private static Take ReadTake(ref ReadOnlyMemory<byte> rest)
    {
        ReadOnlySpan<byte> head = rest.Span;
        if (head.Length < 16 || Encoding.ASCII.GetString(head[..4]) != "qoaf")
        {
            throw new InvalidDataException("it is no sound.");
        }
        int length = BinaryPrimitives.ReadInt32BigEndian(head[4..]), channels = head[8], rate = BinaryPrimitives.ReadInt32BigEndian(head[8..]) & 0xFFFFFF;
        long slices = ((long)length + SliceLength - 1) / SliceLength, frames = (slices + SlicesPerFrame - 1) / SlicesPerFrame;
        long size = (slices * 8 + frames * 16) * channels + frames * 8;
        if (length <= 0 || channels is 0 or > 2 || rate == 0 || head.Length - 8 < size)
        {
            throw new InvalidDataException("the sound is cut off or damaged.");
        }
        Take take = new(rest.Slice(8, (int)size), length, channels, rate);
        rest = rest[(8 + (int)size)..];
        return take;
    }

    /// <summary>Unpacks the samples of one channel, which lie so many places apart.</summary>
    public static void ReadSlice(ulong slice, ref SamplePredictor predictor, Span<short> samples, int channels)
    {
        int[] distances = Distances[slice >> 60];
        for (int i = 0; i < SliceLength * channels && i < samples.Length; i += channels)
        {
            slice <<= 3;
            int distance = distances[(slice >> 60) & 7];
            int sample = Math.Clamp(predictor.Expect() + distance, short.MinValue, short.MaxValue);
            predictor.Learn(sample, distance);
            samples[i] = (short)sample;
        }
    }
}
