using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Packs the drawings of each folder below icons/ into one sheet.</summary>
internal sealed class Atlases : Builder
{
    // Around each sprite its edge is repeated once, so that it does not fade there when it is drawn larger; one more pixel keeps neighbours apart.
    private const int Margin = 2;
    private const int LargestSide = 4096;

    public override string? KeyOf(string source) =>
        source.EndsWith(".svg", StringComparison.Ordinal) && source.Split('/') is ["icons", string atlas, _, ..] ? Keys.Of($"icons/{atlas}.svg") : null;

    public override void Build(Work work)
    {
        List<SvgPicture> pictures = SvgPicture.DrawAll(work);
        if (pictures.Count == 0)
        {
            return;
        }
        (SKRectI[] places, int width, int height) = Pack(pictures);
        if (height > LargestSide)
        {
            work.Report(work.Sources[0], 1, $"The pictures of '{work.Key}' need {width} x {height} pixels, more than graphics cards take. Divide them.");
            return;
        }
        using SKBitmap sheet = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(sheet);
        StringBuilder lines = new();
        for (int i = 0; i < pictures.Count; i++)
        {
            SKRectI place = places[i];
            SvgPicture picture = pictures[i];
            DrawWithEdge(canvas, picture.Pixels, place);
            lines.Append($"{place.Left} {height - place.Bottom} {place.Width} {place.Height} ");
            lines.Append($"{picture.Border.X} {picture.Border.Y} {picture.Border.Z} {picture.Border.W} {picture.Name}\n");
        }
        using SKData png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        work.Write(work.Key + ".sheet", Archive.Pack("", [("picture.png", png.ToArray()), ("sprites.txt", Encoding.UTF8.GetBytes(lines.ToString()))]));
    }

    /// <summary>Rows of pictures, the highest first, in a sheet that is about as wide as it is high.</summary>
    private static (SKRectI[] Places, int Width, int Height) Pack(List<SvgPicture> pictures)
    {
        long area = pictures.Sum(picture => (long)(picture.Pixels.Width + 2 * Margin) * (picture.Pixels.Height + 2 * Margin));
        int width = 64;
        while (width < LargestSide && (width * (long)width < area || width < pictures.Max(picture => picture.Pixels.Width) + 2 * Margin))
        {
            width *= 2;
        }
        SKRectI[] places = new SKRectI[pictures.Count];
        int x = 0, y = 0, rowHeight = 0;
        foreach (int i in Enumerable.Range(0, pictures.Count).OrderByDescending(i => pictures[i].Pixels.Height))
        {
            int wide = pictures[i].Pixels.Width + 2 * Margin, high = pictures[i].Pixels.Height + 2 * Margin;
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
