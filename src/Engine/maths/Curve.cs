namespace Velmora.Engine;

/// <summary>One key of a <see cref="Curve"/>. Weights count only where their side is marked weighted.</summary>
public record struct CurveKey(float Time, float Value, float InTangent = 0f, float OutTangent = 0f)
{
    public float InWeight { get; init; } = 1f / 3f;
    public float OutWeight { get; init; } = 1f / 3f;
    public bool InWeighted { get; init; }
    public bool OutWeighted { get; init; }
}

/// <summary>A value over time through keys with tangents, held still before the first and after the last key.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    private readonly CurveKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    public static Curve Linear(float startTime, float startValue, float endTime, float endValue)
    {
        float slope = endTime > startTime ? (endValue - startValue) / (endTime - startTime) : 0f;
        return new Curve(new CurveKey(startTime, startValue, slope, slope), new CurveKey(endTime, endValue, slope, slope));
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    public float Duration => _keys.Length == 0 ? 0f : _keys[^1].Time;

    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
        {
            return 0f;
        }
        if (time <= _keys[0].Time)
        {
            return _keys[0].Value;
        }
        if (time >= _keys[^1].Time)
        {
            return _keys[^1].Value;
        }
        int next = 1;
        while (_keys[next].Time <= time)
        {
            next++;
        }
        ref readonly CurveKey a = ref _keys[next - 1];
        ref readonly CurveKey b = ref _keys[next];
        if (float.IsInfinity(a.OutTangent) || float.IsInfinity(b.InTangent))
        {
            return a.Value;
        }
        float span = b.Time - a.Time;
        float at = (time - a.Time) / span;
        return a.OutWeighted || b.InWeighted ? Weighted(a, b, span, at) : Hermite(a, b, span, at);
    }

    private static float Hermite(in CurveKey a, in CurveKey b, float span, float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * a.Value + (t3 - 2f * t2 + t) * span * a.OutTangent
            + (3f * t2 - 2f * t3) * b.Value + (t3 - t2) * span * b.InTangent;
    }

    // With weights the segment is a Bezier curve in time as well: find the parameter whose time is the one asked for.
    private static float Weighted(in CurveKey a, in CurveKey b, float span, float at)
    {
        float outWeight = a.OutWeighted ? a.OutWeight : 1f / 3f;
        float inWeight = b.InWeighted ? b.InWeight : 1f / 3f;
        float low = 0f, high = 1f, t = at;
        for (int i = 0; i < 24; i++)
        {
            if (Bezier(0f, outWeight, 1f - inWeight, 1f, t) < at)
            {
                low = t;
            }
            else
            {
                high = t;
            }
            t = (low + high) / 2f;
        }
        return Bezier(a.Value, a.Value + a.OutTangent * outWeight * span, b.Value - b.InTangent * inWeight * span, b.Value, t);
    }

    private static float Bezier(float p0, float p1, float p2, float p3, float t)
    {
        float s = 1f - t;
        return s * s * s * p0 + 3f * s * s * t * p1 + 3f * s * t * t * p2 + t * t * t * p3;
    }
}
