using System.Numerics;

namespace Velmora.Engine;

/// <summary>A curved way through points (a Catmull-Rom spline) that can be walked at an even pace.</summary>
public sealed class SmoothPath
{
    private const int PiecesPerSegment = 10;

    private readonly Vector3[] _points;
    private readonly float[] _lengths;

    public SmoothPath(params ReadOnlySpan<Vector3> points)
    {
        if (points.Length < 2)
        {
            throw new ArgumentException("A path takes two points at least.");
        }
        _points = [.. points];
        _lengths = new float[(points.Length - 1) * PiecesPerSegment + 1];
        Vector3 last = points[0];
        for (int i = 1; i < _lengths.Length; i++)
        {
            Vector3 next = Curve((float)i / PiecesPerSegment);
            _lengths[i] = _lengths[i - 1] + Vector3.Distance(last, next);
            last = next;
        }
    }

    public float Length => _lengths[^1];

    /// <summary>The point at a part of the length, from 0 to 1.</summary>
    public Vector3 At(float part)
    {
        float wanted = Maths.Clamp01(part) * Length;
        int next = 1;
        while (next < _lengths.Length - 1 && _lengths[next] < wanted)
        {
            next++;
        }
        float piece = _lengths[next] - _lengths[next - 1];
        return Curve((next - 1 + (piece > 0f ? (wanted - _lengths[next - 1]) / piece : 0f)) / PiecesPerSegment);
    }

    // Whole numbers are the points themselves. Beyond the ends the way goes on as it came.
    private Vector3 Curve(float at)
    {
        int i = Math.Clamp((int)at, 0, _points.Length - 2);
        float t = at - i;
        Vector3 b = _points[i], c = _points[i + 1];
        Vector3 a = i > 0 ? _points[i - 1] : 2f * b - c;
        Vector3 d = i + 2 < _points.Length ? _points[i + 2] : 2f * c - b;
        return Maths.CatmullRom(a, b, c, d, t);
    }
}
