using System.Text;
using SkiaSharp;

namespace Velmora.Content.Pictures;

/// <summary>Packs the drawings of each folder below icons/ into one sheet.</summary>
internal sealed class Atlases : Builder
{
    public override string? KeyOf(string source) =>
        source.EndsWith(".svg", StringComparison.Ordinal) && source.Split('/') is ["icons", string atlas, _, ..] ? Keys.Of($"icons/{atlas}.svg") : null;

    public override void Build(Work work)
    {
        List<SvgPicture> pictures = SvgPicture.DrawAll(work);
        if (pictures.Count == 0)
        {
            return;
        }
        using SKBitmap sheet = Mosaic.Lay([.. pictures.Select(static picture => picture.Pixels)], out SKRectI[] places);
        StringBuilder lines = new();
        for (int i = 0; i < pictures.Count; i++)
        {
            SKRectI place = places[i];
            SvgPicture picture = pictures[i];
            lines.Append($"{place.Left} {sheet.Height - place.Bottom} {place.Width} {place.Height} ");
            lines.Append($"{picture.Border.X} {picture.Border.Y} {picture.Border.Z} {picture.Border.W} {picture.Name}\n");
        }
        using SKData png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        work.Write(work.Key + ".sheet", Archive.Pack("", [("picture.png", png.ToArray()), ("sprites.txt", Encoding.UTF8.GetBytes(lines.ToString()))]));
    }
}
