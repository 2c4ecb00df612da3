using System.Buffers.Binary;
using System.Runtime.Intrinsics;

namespace Velmora.Engine;

/// <summary>Predicts the next sample from the last four and adapts their weights after each (an LMS filter).</summary>
internal struct SamplePredictor
{
    private Vector128<int> _last;
    private Vector128<int> _weights;

    /// <summary>The initial weights extrapolate in a straight line.</summary>
    public static SamplePredictor New => new() { _weights = Vector128.Create(0, 0, -(1 << 13), 1 << 14) };

    public static SamplePredictor Read(ReadOnlySpan<byte> bytes)
    {
        SamplePredictor predictor = default;
        for (int i = 0; i < 4; i++)
        {
            predictor._last = predictor._last.WithElement(i, BinaryPrimitives.ReadInt16BigEndian(bytes[(i * 2)..]));
            predictor._weights = predictor._weights.WithElement(i, BinaryPrimitives.ReadInt16BigEndian(bytes[(8 + i * 2)..]));
        }
        return predictor;
    }

    public readonly void Write(Span<byte> bytes)
    {
        for (int i = 0; i < 4; i++)
        {
            BinaryPrimitives.WriteInt16BigEndian(bytes[(i * 2)..], (short)_last[i]);
            BinaryPrimitives.WriteInt16BigEndian(bytes[(8 + i * 2)..], (short)Math.Clamp(_weights[i], short.MinValue, short.MaxValue));
        }
    }

    public readonly int Expect() => Vector128.Dot(_last, _weights) >> 13;

    /// <param name="distance">How far the sample was from where it was expected.</param>
    public void Learn(int sample, int distance)
    {
        Vector128<int> lesson = Vector128.Create(distance >> 4);
        _weights += Vector128.ConditionalSelect(Vector128.LessThan(_last, Vector128<int>.Zero), -lesson, lesson);
        _last = Vector128.Shuffle(_last, Vector128.Create(1, 2, 3, 3)).WithElement(3, sample);
    }
}
