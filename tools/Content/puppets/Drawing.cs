using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Velmora.Content.Pictures;
using Velmora.Engine;

namespace Velmora.Content.Puppets;

/// <summary>What is drawn in one go and moves with one joint.</summary>
/// <param name="Joint">The number of the joint.</param>
/// <param name="Left">The place of the first pixel, seen from the joint, in the drawing's units.</param>
internal sealed record Piece(int Joint, SKBitmap Pixels, int Left, int Top);

/// <summary>An SVG drawing taken apart: each group with an id is a joint, and what is drawn between two of them a picture of its own.</summary>
internal sealed partial class Drawing
{
    private static readonly string[] s_unseen = ["defs", "metadata", "title", "desc", "style"];

    private readonly Work _work;
    private readonly XElement _root;
    private readonly int _reach;

    public Drawing(Work work)
    {
        _work = work;
        _root = XDocument.Parse(work.ReadText(work.Sources[0]), LoadOptions.SetLineInfo).Root!;
        // No piece lies further from its joint than the whole drawing is large.
        _reach = (int)(_root.Attribute("viewBox")?.Value ?? "0 0 512 512").Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Skip(2).Max(static side => float.Parse(side, CultureInfo.InvariantCulture));
        Joints.Add(new ModelJoint("all", -1, Vector3.Zero));
        TakeApart(_root, 0);
    }

    public List<ModelJoint> Joints { get; } = [];

    /// <summary>From back to front.</summary>
    public List<Piece> Pieces { get; } = [];

    /// <summary>A point of the drawing, whose y grows downward.</summary>
    public static Vector3 ToWorld(Vector2 point) => new Vector3(point.X, -point.Y, 0f) * Puppets.Scale;

    private void TakeApart(XElement group, int joint)
    {
        List<XElement> together = [];
        foreach (XElement child in group.Elements().Where(static child => !s_unseen.Contains(child.Name.LocalName)))
        {
            if (child.Name.LocalName != "g" || child.Attribute("id") is not { } id)
            {
                together.Add(child);
                continue;
            }
            Draw(group, together, joint);
            together.Clear();
            Joints.Add(new ModelJoint(id.Value, joint, Joints[joint].Place + ToWorld(PlaceOf(child))));
            TakeApart(child, Joints.Count - 1);
        }
        Draw(group, together, joint);
    }

    private Vector2 PlaceOf(XElement joint)
    {
        string transform = joint.Attribute("transform")?.Value ?? "translate(0)";
        Match place = Translation().Match(transform);
        if (!place.Success)
        {
            _work.Report(_work.Sources[0], ((IXmlLineInfo)joint).LineNumber, $"A joint can only be moved, as by translate(10,20), not by '{transform}'.");
            return default;
        }
        return new Vector2(Number(place.Groups[1]), Number(place.Groups[2]));

        static float Number(Group group) => group.Success ? float.Parse(group.Value, CultureInfo.InvariantCulture) : 0f;
    }

    /// <summary>Draws some shapes alone, with the joint in the middle and the looks that their groups give them.</summary>
    private void Draw(XElement group, List<XElement> shapes, int joint)
    {
        if (shapes.Count == 0)
        {
            return;
        }
        XElement drawn = new(_root.Name.Namespace + "g", shapes);
        for (XElement at = group; at != _root; at = at.Parent!)
        {
            drawn = new XElement(at.Name, at.Attributes().Where(static look => look.Name.LocalName is not ("id" or "transform")), drawn);
        }
        XElement alone = new(_root.Name, _root.Attributes().Where(static look => look.Name.LocalName is not ("width" or "height" or "viewBox")),
            new XAttribute("width", 2 * _reach), new XAttribute("height", 2 * _reach), new XAttribute("viewBox", $"{-_reach} {-_reach} {2 * _reach} {2 * _reach}"),
            _root.Elements().Where(static element => element.Name.LocalName is "defs" or "style"), drawn);
        using SKBitmap pixels = SvgPicture.Draw(_work.Sources[0], Encoding.UTF8.GetBytes(alone.ToString())).Pixels;
        using SKBitmap part = new();
        if (Seen(pixels) is { IsEmpty: false } seen && pixels.ExtractSubset(part, seen))
        {
            Pieces.Add(new Piece(joint, part.Copy(), seen.Left - _reach, seen.Top - _reach));
        }
    }

    /// <summary>The part of a picture on which something is, with an empty edge, so that it looks smooth when it is turned.</summary>
    private static SKRectI Seen(SKBitmap pixels)
    {
        SKRectI seen = new(pixels.Width, pixels.Height, 0, 0);
        ReadOnlySpan<byte> bytes = pixels.GetPixelSpan();
        for (int i = 3; i < bytes.Length; i += 4)
        {
            if (bytes[i] > 0)
            {
                (int y, int x) = Math.DivRem(i / 4, pixels.Width);
                seen = new SKRectI(Math.Min(seen.Left, x - 1), Math.Min(seen.Top, y - 1), Math.Max(seen.Right, x + 2), Math.Max(seen.Bottom, y + 2));
            }
        }
        return seen.Right == 0 ? default : seen;
    }

    [GeneratedRegex(@"^translate\(\s*(-?[\d.]+)(?:[\s,]+(-?[\d.]+))?\s*\)$")]
    private static partial Regex Translation();
}
