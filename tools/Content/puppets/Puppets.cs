using System.Numerics;
using SkiaSharp;
using Velmora.Content.Pictures;
using Velmora.Engine;

namespace Velmora.Content.Puppets;

/// <summary>Builds each drawing below puppets/ as a flat figure that moves.</summary>
internal sealed class Puppets : Builder
{
    /// <summary>A hundred units of a drawing are one of the world.</summary>
    public const float Scale = 0.01f;

    public override string? Format => "figures/ModelFile.cs";

    public override string? KeyOf(string source) =>
        source.StartsWith("puppets/", StringComparison.Ordinal) && source.EndsWith(".svg", StringComparison.Ordinal) ? Keys.Of(source) : null;

    public override void Build(Work work)
    {
        string source = work.Sources[0];
        if (Node.Open(source, work) is not { } node)
        {
            return;
        }
        Drawing drawing = new(work);
        if (drawing.Pieces.Count == 0)
        {
            node.Report("There is nothing to see of it.");
            return;
        }
        Clip[] clips = [.. node.Children.Where(static child => child.Name == "metadata").SelectMany(static notes => notes.Children).Select(clip => PuppetClips.Read(clip, drawing.Joints))];
        using SKBitmap sheet = Mosaic.Lay([.. drawing.Pieces.Select(static piece => piece.Pixels)], out SKRectI[] places);
        using SKData png = sheet.Encode(SKEncodedImageFormat.Png, 100);
        Model body = new(Assemble(drawing, places, sheet)) { Joints = [.. drawing.Joints], Clips = clips };
        work.Write(work.Key + ".puppet", Archive.Pack("", [("picture.png", png.ToArray()), ("body.model", ModelFile.Write(body))]));
    }

    /// <summary>A square for each piece, the rearmost first.</summary>
    private static Mesh Assemble(Drawing drawing, SKRectI[] places, SKBitmap sheet)
    {
        List<MeshVertex> corners = [];
        List<ushort> indices = [];
        foreach ((int i, Piece piece) in drawing.Pieces.Index())
        {
            int first = corners.Count;
            foreach ((int x, int y) in ((int, int)[])[(0, 1), (0, 0), (1, 0), (1, 1)])
            {
                Vector2 at = new(piece.Left + x * places[i].Width, piece.Top + y * places[i].Height);
                Vector2 uv = new((places[i].Left + x * places[i].Width) / (float)sheet.Width, (places[i].Top + y * places[i].Height) / (float)sheet.Height);
                corners.Add(new MeshVertex(drawing.Joints[piece.Joint].Place + Drawing.ToWorld(at), -Vector3.UnitZ, uint.MaxValue, uv, (byte)piece.Joint));
            }
            indices.AddRange(((int[])[0, 1, 2, 0, 2, 3]).Select(corner => (ushort)(first + corner)));
        }
        return new Mesh([.. corners], [.. indices]);
    }
}
