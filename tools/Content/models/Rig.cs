using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>A joint in the making.</summary>
internal sealed class Joint(string name, int side, Joint? parent, Vector3 at)
{
    /// <summary>What the description calls it; both joints of a pair have one name.</summary>
    public string Name { get; } = name;

    /// <summary>1 on the right, -1 on the left, 0 in the middle.</summary>
    public int Side { get; } = side;

    public Joint? Parent { get; } = parent;

    /// <summary>Where it is, seen from its parent, in the body at rest.</summary>
    public Vector3 At { get; set; } = at;

    /// <summary>How far it lags behind when the body moves; 0 for a stiff one.</summary>
    public float Sway { get; set; }

    /// <summary>Whether it stays on the floor while the body moves, and the two joints above it bend for that.</summary>
    public bool Stands { get; init; }

    /// <summary>The middle of what it moves, seen from it: where a swaying part has its weight.</summary>
    public Vector3 Weight { get; set; }

    /// <summary>Where it is in the body at rest.</summary>
    public Vector3 Place => Parent is null ? At : Parent.Place + At;

    /// <summary>Whether it is the other joint or moves with it.</summary>
    public bool HangsOn(Joint other) => this == other || (Parent is not null && Parent.HangsOn(other));

    public string FullName => Side == 0 ? Name : (Side > 0 ? "right" : "left") + char.ToUpperInvariant(Name[0]) + Name[1..];
}

/// <summary>The joints of a body, each after the one that it hangs on.</summary>
internal sealed class Rig
{
    public List<Joint> Joints { get; } = [];

    /// <summary>How high above the floor the legs begin; 0 for bodies without legs.</summary>
    public float HipHeight => Joints.Find(static joint => joint.Stands) is { } foot ? foot.Parent!.Parent!.Place.Y : 0f;

    public static bool IsJoint(Node node) => char.IsAsciiLetterLower(node.Name[0]);

    /// <summary>The joints that a name means: one, or both of a pair.</summary>
    public IEnumerable<Joint> Find(string name) => Joints.Where(joint => joint.FullName == name || joint.Name == name);

    /// <summary>Adds the joints inside an element of a skeleton. They hang on each other as their elements stand inside each other.</summary>
    public void AddAll(Node node, Joint? parent = null)
    {
        foreach (Node child in node.Children.Where(IsJoint))
        {
            foreach (Joint joint in Add(child, parent))
            {
                AddAll(child, joint);
            }
            child.ReportUnread();
        }
    }

    /// <summary>Adds the joint that an element describes, or both when it is a pair.</summary>
    public IEnumerable<Joint> Add(Node node, Joint? parent)
    {
        int side = parent?.Side ?? 0;
        int[] sides = node.Read("pair", false) ? [1, -1] : [side];
        bool stands = node.Read("stands", false);
        if (stands && parent?.Parent is null)
        {
            node.Report("What stands needs two joints above it that can bend.");
            stands = false;
        }
        int first = Joints.Count;
        foreach (int each in sides)
        {
            Vector3 mirror = new(each < 0 ? -1f : 1f, 1f, 1f);
            Joints.Add(new Joint(node.Name, each, parent, node.Read("at", Vector3.Zero) * mirror)
            {
                Sway = node.Read("sway", 0f),
                Stands = stands,
            });
        }
        return Joints.GetRange(first, sides.Length);
    }
}
