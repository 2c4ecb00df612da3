using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Packs many pictures into one atlas.</summary>
internal static class Mosaic
{
    // Around each picture its edge is repeated once, so that it does not fade there when it is drawn larger; one more pixel keeps neighbours apart.
    private const int Margin = 2;
    private const int LargestSide = 4096;

    /// <summary>The sheet, and where on it each picture lies.</summary>
    public static SKBitmap Lay(IReadOnlyList<SKBitmap> pictures, out SKRectI[] places)
    {
        (places, int width, int height) = Pack(pictures);
        if (height > LargestSide)
        {
            throw new InvalidDataException($"the pictures need {width} x {height} pixels, more than graphics cards take. Divide them.");
        }
        SKBitmap sheet = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(sheet);
        for (int i = 0; i < pictures.Count; i++)
        {
            DrawWithEdge(canvas, pictures[i], places[i]);
        }
        return sheet;
    }

    /// <summary>Rows of pictures, the highest first, in a sheet that is about as wide as it is high.</summary>
    private static (SKRectI[] Places, int Width, int Height) Pack(IReadOnlyList<SKBitmap> pictures)
    {
        long area = pictures.Sum(picture => (long)(picture.Width + 2 * Margin) * (picture.Height + 2 * Margin));
        int width = 64;
        while (width < LargestSide && (width * (long)width < area || width < pictures.Max(picture => picture.Width) + 2 * Margin))
        {
            width *= 2;
        }
        SKRectI[] places = new SKRectI[pictures.Count];
        int x = 0, y = 0, rowHeight = 0;
        foreach (int i in Enumerable.Range(0, pictures.Count).OrderByDescending(i => pictures[i].Height))
        {
            int wide = pictures[i].Width + 2 * Margin, high = pictures[i].Height + 2 * Margin;
            if (x + wide > width)
            {
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            }
            places[i] = SKRectI.Create(x + Margin, y + Margin, wide - 2 * Margin, high - 2 * Margin);
            (x, rowHeight) = (x + wide, Math.Max(rowHeight, high));
        }
        return (places, width, (y + rowHeight + 3) / 4 * 4);
    }

    private static void DrawWithEdge(SKCanvas canvas, SKBitmap picture, SKRectI place)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(place.Left - 1, place.Top - 1, place.Width + 2, place.Height + 2));
        using SKShader shader = SKShader.CreateBitmap(picture, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKMatrix.CreateTranslation(place.Left, place.Top));
        using SKPaint paint = new() { Shader = shader };
        canvas.DrawPaint(paint);
        canvas.Restore();
    }
}
