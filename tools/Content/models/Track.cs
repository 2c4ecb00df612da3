using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>The keyframes of a value over the time of a movement, which goes from 0 to 1. Between them it is a cubic curve that never swings past a key.</summary>
internal sealed class Track
{
    private readonly List<(float Time, Vector3 Value, Ease Ease)> _keys = [];

    /// <summary>Whether it says all about its joint, so that how the body stands does not count.</summary>
    public bool IsWhole { get; set; }

    /// <param name="ease">How the value comes here from the key before; unset flows.</param>
    public void Add(float time, Vector3 value, Ease ease)
    {
        int index = _keys.FindIndex(key => key.Time >= time - 1e-4f);
        if (index >= 0 && MathF.Abs(_keys[index].Time - time) < 1e-4f)
        {
            _keys[index] = (time, value, ease);
        }
        else
        {
            _keys.Insert(index < 0 ? _keys.Count : index, (time, value, ease));
        }
    }

    /// <summary>Lets the value begin at rest and, unless it holds, end there.</summary>
    public void Close(Vector3 rest, bool holds)
    {
        if (_keys[0].Time > 0f)
        {
            Add(0f, rest, Ease.Unset);
        }
        if (_keys[^1].Time < 1f && !holds)
        {
            Add(1f, rest, Ease.Unset);
        }
    }

    public Vector3 At(float time, bool loops)
    {
        int next = _keys.FindIndex(key => key.Time > time);
        if (!loops && next <= 0)
        {
            return _keys[next < 0 ? ^1 : 0].Value;
        }
        next = next < 0 ? _keys.Count : next;
        (float start, Vector3 a, _) = Key(next - 1);
        (float end, Vector3 b, Ease ease) = Key(next);
        float span = end - start, part = span > 0f ? (time - start) / span : 0f;
        if (ease != Ease.Unset)
        {
            return a + (b - a) * EaseCurves.At(ease, part);
        }
        Vector3 leave = Slope(next - 1) * span, arrive = Slope(next) * span;
        float t2 = part * part, t3 = t2 * part;
        return a * (2f * t3 - 3f * t2 + 1f) + leave * (t3 - 2f * t2 + part) + b * (3f * t2 - 2f * t3) + arrive * (t3 - t2);

        // Beyond its ends a loop has the keys of the round before and of the next one.
        (float Time, Vector3 Value, Ease Ease) Key(int index)
        {
            int count = _keys.Count, round = (int)MathF.Floor(index / (float)count);
            if (!loops)
            {
                return _keys[Math.Clamp(index, 0, count - 1)];
            }
            var key = _keys[index - round * count];
            return key with { Time = key.Time + round };
        }

        Vector3 Slope(int index)
        {
            (float before, Vector3 from, _) = Key(index - 1);
            (float here, Vector3 at, _) = Key(index);
            (float after, Vector3 to, _) = Key(index + 1);
            Vector3 slope = Vector3.Zero;
            for (int i = 0; i < 3 && before < here && here < after; i++)
            {
                float into = (at[i] - from[i]) / (here - before), outOf = (to[i] - at[i]) / (after - here);
                slope[i] = into * outOf > 0f ? 2f * into * outOf / (into + outOf) : 0f;
            }
            return slope;
        }
    }
}
