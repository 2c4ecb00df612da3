using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Velmora.Engine;
using Parallel = System.Threading.Tasks.Parallel;

namespace Velmora.Content.Pictures;

/// <summary>A drawing as pixels, one for each of its units, with the border that it keeps when it is stretched.</summary>
internal sealed record SvgPicture(string Name, SKBitmap Pixels, Vector4 Border)
{
    /// <summary>Draws an SVG file. Its outermost element may say <c>data-border</c>, in the notation of margins.</summary>
    public static SvgPicture Draw(string source, byte[] file)
    {
        string? border = XDocument.Load(new MemoryStream(file)).Root!.Attribute("data-border")?.Value;
        using SKSvg svg = new();
        SKPicture picture = svg.Load(new MemoryStream(file)) ?? throw new InvalidDataException("it draws nothing.");
        SKRect area = picture.CullRect;
        SKBitmap pixels = new(new SKImageInfo((int)MathF.Ceiling(area.Width), (int)MathF.Ceiling(area.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(pixels);
        canvas.Translate(-area.Left, -area.Top);
        canvas.DrawPicture(picture);
        return new SvgPicture(Path.GetFileNameWithoutExtension(source), pixels, border is null ? default : ValueText.ParseMargin(border));
    }

    /// <summary>Draws the sources of the work that can be drawn, in their order, and reports the others.</summary>
    public static List<SvgPicture> DrawAll(Work work)
    {
        byte[][] files = [.. work.Sources.Select(work.Read)];
        SvgPicture?[] drawn = new SvgPicture?[files.Length];
        Parallel.For(0, files.Length, i =>
        {
            try
            {
                drawn[i] = Draw(work.Sources[i], files[i]);
            }
            catch (Exception failure)
            {
                work.Report(work.Sources[i], (failure as XmlException)?.LineNumber ?? 1, failure.Message);
            }
        });
        return [.. drawn.OfType<SvgPicture>()];
    }
}
