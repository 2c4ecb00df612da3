using System.Numerics;

namespace Velmora.Engine;

/// <summary>The one random generator that the whole game shares. Seed it, and a run repeats itself.</summary>
public static class Chance
{
    private static Random s_random = new();

    /// <summary>The generator itself, for what draws from one that it is given. Main thread only.</summary>
    public static Random Source => s_random;

    public static void Seed(int seed) => s_random = new Random(seed);

    /// <summary>A whole number from low up to, but not including, high; low when the range is empty.</summary>
    public static int Range(int low, int high) => high <= low ? low : s_random.Next(low, high);

    /// <summary>A number from low to high, both ends included.</summary>
    public static float Range(float low, float high) => low + (high - low) * (s_random.Next(0x1000001) / (float)0x1000000);

    /// <summary>A point anywhere in the circle of radius 1, evenly spread.</summary>
    public static Vector2 InCircle()
    {
        (float sin, float cos) = MathF.SinCos(Range(0f, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Range(0f, 1f));
    }
}
