using System.Numerics;

namespace Velmora.Engine;

/// <summary>The value that lies at some part of the way between two others; the part may go beyond 0 and 1.</summary>
internal static class Between
{
    private static readonly Dictionary<Type, Delegate> s_byType = new()
    {
        [typeof(float)] = (float a, float b, float t) => a + (b - a) * t,
        [typeof(long)] = (long a, long b, float t) => a + (long)(((double)b - a) * t),
        [typeof(Vector2)] = (Vector2 a, Vector2 b, float t) => a + (b - a) * t,
        [typeof(Vector3)] = (Vector3 a, Vector3 b, float t) => a + (b - a) * t,
        [typeof(Color)] = (Color a, Color b, float t) => new Color(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t),
    };

    public static Func<T, T, float, T> Of<T>() => s_byType.TryGetValue(typeof(T), out Delegate? between)
        ? (Func<T, T, float, T>)between
        : throw new NotSupportedException($"A tween cannot move a {typeof(T).Name}; it moves {string.Join(", ", s_byType.Keys.Select(type => type.Name))}.");
}
