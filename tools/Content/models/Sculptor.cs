using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>A solid of a body, in the space of the joint that moves it.</summary>
/// <param name="Coarse">The same one with fewer sides, for where it is seen small.</param>
internal sealed record Part(Solid Solid, Solid Coarse, Joint Joint, Finish Finish);

/// <summary>How a part is painted.</summary>
/// <param name="Lower">The colour at its lower end, into which the upper one fades.</param>
/// <param name="Glow">How much it shines by itself.</param>
/// <param name="Crease">Sides that meet at a smaller angle than this, in degrees, look round.</param>
internal readonly record struct Finish(Color Upper, Color Lower, float Glow, float Crease);

/// <summary>Makes the parts of a body out of its description.</summary>
internal sealed class Sculptor(Rig rig, Work work)
{
    private const int DeepestUse = 8;

    public List<Part> Parts { get; } = [];

    public List<(string Name, Joint Joint, Vector3 At)> Attachments { get; private set; } = [];

    private readonly record struct Spot(Joint Joint, Matrix4x4 Place, Palette Colors, int Depth);

    /// <summary>Adds what elements describe: parts of the body, and joints with more of them inside.</summary>
    public void Add(IEnumerable<Node> nodes, Palette colors)
    {
        if (rig.Joints.Count == 0)
        {
            rig.Joints.Add(new Joint("all", 0, null, Vector3.Zero));
        }
        AddAll(nodes, new Spot(rig.Joints[0], Matrix4x4.Identity, colors, 0));
    }

    /// <summary>Whether anything moves with the joint.</summary>
    public bool Uses(Joint joint) => Parts.Exists(part => part.Joint.HangsOn(joint)) || Attachments.Exists(hold => hold.Joint.HangsOn(joint));

    /// <summary>Makes everything larger, and finds the weight of each joint.</summary>
    public void Finish(float scale)
    {
        foreach (Joint joint in rig.Joints)
        {
            joint.At *= scale;
            Vector3[] points = [.. Parts.Where(part => part.Joint == joint).SelectMany(static part => part.Solid.Points)];
            joint.Weight = points.Length == 0 ? new Vector3(0f, -0.1f, 0f) : points.Aggregate(static (sum, point) => sum + point) * (scale / points.Length);
        }
        Parts.ForEach(part =>
        {
            part.Solid.Move(Matrix4x4.CreateScale(scale));
            part.Coarse.Move(Matrix4x4.CreateScale(scale));
        });
        Attachments = Attachments.ConvertAll(hold => hold with { At = hold.At * scale });
    }

    /// <summary>Adds what stands in the element of a joint. A joint that the skeleton lacks comes to hang on the one around it.</summary>
    private void AddJoint(Node node, Joint above, Palette colors)
    {
        Joint[] joints = [.. rig.Find(node.Name).Where(joint => above.Side == 0 || above.Side == joint.Side)];
        if (joints.Length == 0)
        {
            joints = [.. rig.Add(node, above)];
        }
        foreach (Joint joint in joints)
        {
            Vector3 mirror = new(joint.Side < 0 ? -1f : 1f, 1f, 1f);
            joint.At = node.Read("at", joint.At * mirror) * mirror;
            joint.Sway = node.Read("sway", joint.Sway);
            AddAll(node.Children, new Spot(joint, Matrix4x4.CreateScale(mirror), colors, 0));
        }
        node.ReportUnread();
    }

    private void AddAll(IEnumerable<Node> nodes, Spot spot)
    {
        foreach (Node child in nodes)
        {
            if (Rig.IsJoint(child))
            {
                AddJoint(child, spot.Joint, spot.Colors);
                continue;
            }
            Matrix4x4 place = Matrix4x4.CreateScale(child.Read("scale", Vector3.One))
                * Matrix4x4.CreateFromQuaternion(Maths.Euler(child.Read("turn", Vector3.Zero)))
                * Matrix4x4.CreateTranslation(child.Read("at", Vector3.Zero));
            foreach (Matrix4x4 copy in Copies(child))
            {
                Add(child, spot with { Place = place * copy * spot.Place });
            }
            child.ReportUnread();
        }
    }

    /// <summary>Where a part stands again: on the other side, around the upright axis as in a ring, or like the spokes of a wheel that is seen from the front.</summary>
    private static IEnumerable<Matrix4x4> Copies(Node node)
    {
        (int ring, int wheel) = (node.Read("ring", 1), node.Read("wheel", 1));
        for (int i = 0; i < ring * wheel; i++)
        {
            yield return Matrix4x4.CreateRotationZ(MathF.Tau * (i % wheel) / wheel) * Matrix4x4.CreateRotationY(MathF.Tau * (i / wheel) / ring);
        }
        if (node.Read("mirror", false))
        {
            yield return Matrix4x4.CreateScale(-1f, 1f, 1f);
        }
    }

    private void Add(Node node, Spot spot)
    {
        if (node.Name == "Slot")
        {
            string side = spot.Joint.Side switch { > 0 => "Right", < 0 => "Left", _ => "" };
            Attachments.Add((side + node.Read("name", ""), spot.Joint, spot.Place.Translation));
        }
        else if (node.Name == "Group")
        {
            AddAll(node.Children, spot);
        }
        else if (Shapes.Has(node.Name))
        {
            Solid solid = Shapes.Make(node, isCoarse: false), coarse = Shapes.Make(node, isCoarse: true);
            coarse.TakeRoomOf(solid);
            solid.Move(spot.Place);
            coarse.Move(spot.Place);
            Color upper = spot.Colors.Read(node, "color");
            Color lower = node.Has("below") ? spot.Colors.Read(node, "below") : upper;
            Parts.Add(new Part(solid, coarse, spot.Joint, new Finish(upper, lower, node.Read("glow", 0f), node.Read("crease", 50f))));
        }
        else
        {
            AddPart(node, spot);
        }
    }

    /// <summary>A part that is described in a file of its own. Attributes of its outermost element name its colours, and each use can give others.</summary>
    private void AddPart(Node use, Spot spot)
    {
        string source = $"models/parts/{use.Name}.xml";
        if (spot.Depth == DeepestUse)
        {
            use.Report($"The part '{use.Name}' contains itself.");
        }
        else if (!work.Has(source))
        {
            use.Report($"There is no shape or part called '{use.Name}'.");
            use.Ignore();
        }
        else if (Node.Open(source, work) is { } part)
        {
            AddAll(part.Children, spot with { Colors = spot.Colors.With(part, use), Depth = spot.Depth + 1 });
        }
    }
}
