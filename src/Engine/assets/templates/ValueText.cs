using System.Globalization;
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Plain values as they are written in templates: numbers with commas between them, words, colours, curves.</summary>
public static class ValueText
{
    /// <summary>The value of the type that the text stands for. Throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static object Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            return text;
        }
        if (type.IsEnum)
        {
            return Enum.TryParse(type, text, ignoreCase: true, out object? value) && !char.IsAsciiDigit(text[0])
                ? value
                : throw new FormatException($"'{text}' is none of {string.Join(", ", Enum.GetNames(type))}.");
        }
        if (type == typeof(Curve))
        {
            return ParseCurve(text);
        }
        if (type == typeof(Color))
        {
            return Color.TryParse(text, out Color color) ? color : throw new FormatException($"'{text}' is no colour like #C79A4B.");
        }
        if (type == typeof(bool))
        {
            return bool.TryParse(text, out bool value) ? value : throw new FormatException($"'{text}' is neither true nor false.");
        }
        if (type == typeof(int) && text.Length > 0 && char.IsLetter(text[0]))
        {
            return ParseLayers(text);
        }
        if (type.IsPrimitive)
        {
            return ParseNumber(text, type);
        }
        if (type == typeof(Margin))
        {
            Vector4 sides = ParseMargin(text);
            return new Margin(sides.X, sides.Y, sides.Z, sides.W);
        }
        float[] n = [.. text.Split(',').Select(part => (float)ParseNumber(part, typeof(float)))];
        if (type == typeof(Vector2))
        {
            return n is [float all] ? new Vector2(all) : n is [float x, float y] ? new Vector2(x, y) : throw Count(2);
        }
        if (type == typeof(Vector3))
        {
            return n is [float all] ? new Vector3(all) : n is [float x, float y, float z] ? new Vector3(x, y, z) : throw Count(3);
        }
        if (type == typeof(Vector4))
        {
            return n is [float all] ? new Vector4(all) : n is [float x, float y, float z, float w] ? new Vector4(x, y, z, w) : throw Count(4);
        }
        if (type == typeof(Quaternion))
        {
            return n is [float x, float y, float z] ? Maths.Euler(x, y, z) : throw Count(3);
        }
        if (type == typeof(Rect))
        {
            return n is [float x, float y, float width, float height] ? new Rect(x, y, width, height) : throw Count(4);
        }
        if (type == typeof(Vector2Int))
        {
            return n is [float x, float y] ? new Vector2Int((int)x, (int)y) : throw Count(2);
        }
        if (type == typeof(Vector3Int))
        {
            return n is [float x, float y, float z] ? new Vector3Int((int)x, (int)y, (int)z) : throw Count(3);
        }
        throw new FormatException($"a {type.Name} cannot be written in a template.");

        FormatException Count(int wanted) => new($"'{text}' should be {wanted} numbers with commas between them.");
    }

    /// <summary>"24" for all sides, "36,24" for the sides and for top and bottom, or left, top, right and bottom. Gives left, bottom, right, top.</summary>
    public static Vector4 ParseMargin(string text)
    {
        if (text.AsSpan().Count(',') == 1)
        {
            Vector2 both = (Vector2)Parse(text, typeof(Vector2));
            return new Vector4(both, both.X, both.Y);
        }
        Vector4 sides = (Vector4)Parse(text, typeof(Vector4));
        return new Vector4(sides.X, sides.W, sides.Z, sides.Y);
    }

    private static object ParseNumber(string text, Type type)
    {
        try
        {
            return Convert.ChangeType(text.Trim(), type, CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            throw new FormatException($"'{text}' is no number of this kind.");
        }
    }

    // A layer mask, such as a camera's: "UI", "Player;Monster".
    private static int ParseLayers(string text)
    {
        int mask = 0;
        foreach (string name in text.Split(';'))
        {
            mask |= Layers.Number(name) is >= 0 and int layer ? 1 << layer : throw new FormatException($"'{name}' is neither a number nor a layer.");
        }
        return mask;
    }

    // "0:0 0.3:1.1 1:1" goes smoothly through these times and values; "0:0:0:2" gives the slopes before and after the key as well.
    private static Curve ParseCurve(string text)
    {
        float[][] keys = [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(key => key.Split(':').Select(part => (float)ParseNumber(part, typeof(float))).ToArray())];
        return new Curve([.. keys.Select((key, i) => key switch
        {
            [float time, float value] => new CurveKey(time, value, Slope(i), Slope(i)),
            [float time, float value, float before, float after] => new CurveKey(time, value, before, after),
            _ => throw new FormatException($"'{text}' is no curve like 0:0 0.3:1.1 1:1."),
        })]);

        float Slope(int i)
        {
            float[] before = keys[Math.Max(i - 1, 0)], after = keys[Math.Min(i + 1, keys.Length - 1)];
            return after[0] > before[0] ? (after[1] - before[1]) / (after[0] - before[0]) : 0f;
        }
    }
}
