using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Draws each SVG file as a texture, unless it is an icon or a puppet.</summary>
internal sealed class Textures : Builder
{
    public override string? KeyOf(string source) =>
        source.EndsWith(".svg", StringComparison.Ordinal) && source.Split('/')[0] is not ("icons" or "puppets") ? Keys.Of(source) : null;

    public override void Build(Work work)
    {
        foreach (SvgPicture picture in SvgPicture.DrawAll(work))
        {
            using SKData png = picture.Pixels.Encode(SKEncodedImageFormat.Png, 100);
            work.Write(work.Key + ".png", png.AsSpan());
        }
    }
}
