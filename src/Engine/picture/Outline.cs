using System.Numerics;

namespace Velmora.Engine;

/// <summary>The smallest rectangles around all of a picture that is above a certain alpha, so that its empty edges need not be drawn.</summary>
internal sealed class Outline
{
    private const int Levels = 16;

    // Of 255. Less is not seen.
    private const int Faintest = 2;

    // A share of the picture, for where it is drawn small and its pixels run into each other.
    private const float Margin = 1f / 64f;

    private readonly Vector4?[] _cuts = new Vector4?[Levels];

    public Outline(Texture texture)
    {
        int size = texture.IsMask ? 1 : 4;
        ReadOnlySpan<byte> pixels = texture.Pixels;
        Span<(int Left, int Top, int Right, int Bottom)> seen = stackalloc (int, int, int, int)[Levels];
        seen.Fill((texture.Width, texture.Height, 0, 0));
        for (int i = 0; i < texture.Width * texture.Height; i++)
        {
            int x = i % texture.Width, y = i / texture.Width, alpha = pixels[i * size + size - 1];
            for (int level = 0; level < Levels && alpha > Faintest + level * 255 / Levels; level++)
            {
                ref (int Left, int Top, int Right, int Bottom) part = ref seen[level];
                part = (Math.Min(part.Left, x), Math.Min(part.Top, y), Math.Max(part.Right, x + 1), Math.Max(part.Bottom, y + 1));
            }
        }
        for (int level = 0; level < Levels; level++)
        {
            (int left, int top, int right, int bottom) = seen[level];
            if (left < right)
            {
                Vector4 empty = new(left / (float)texture.Width, top / (float)texture.Height, 1f - right / (float)texture.Width, 1f - bottom / (float)texture.Height);
                _cuts[level] = Vector4.Max(empty - new Vector4(Margin), Vector4.Zero);
            }
        }
    }

    /// <summary>Finds how much of the picture is empty from the left, the top, the right and the bottom, above some alpha. False when all is.</summary>
    public bool Find(float alpha, out Vector4 cut)
    {
        Vector4? found = _cuts[Math.Clamp((int)(alpha * Levels), 0, Levels - 1)];
        cut = found ?? Vector4.Zero;
        return found is not null;
    }
}
