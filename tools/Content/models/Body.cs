using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>A body in the making: parts and joints, out of which come the mesh, the clips and all the rest.</summary>
internal sealed class Body
{
    // What stands in a description beside the parts of the body.
    private static readonly string[] s_notes = ["Clip", "Stance", "Collider", "Cubes"];

    // As shares of the body's radius, which is at most 200 or 140 pixels where it is drawn so: three of them.
    private const float CoarseTolerance = 1f / 70f, CoarserTolerance = 1f / 48f;

    // In units: less than two pixels of the shadow picture.
    private const float OutlineTolerance = 0.08f;

    private readonly Node _node;
    private readonly Node? _skeleton;
    private readonly Rig _rig = new();
    private readonly Sculptor _sculptor;
    private readonly Palette _colors;
    private readonly Joint[] _joints;
    private readonly float _scale, _stride;
    private readonly bool _hasFloor, _hasCoarse;

    public Body(Node node, Work work)
    {
        (_node, _skeleton) = (node, OpenSkeleton(node, work));
        (_scale, _hasFloor) = (node.Read("scale", 1f), node.Read("floor", _skeleton is not null));
        _hasCoarse = node.Read("coarse", true);
        _colors = Palette.Open(work).With(node);
        _sculptor = new Sculptor(_rig, work);
        float usualHips = 0f;
        if (_skeleton is not null)
        {
            _rig.AddAll(_skeleton);
            usualHips = _rig.HipHeight;
            _sculptor.Add(_skeleton.Children.Where(Rig.IsJoint), _colors);
        }
        _sculptor.Add(node.Children.Where(static child => !s_notes.Contains(child.Name)), _colors);
        _stride = _scale * (usualHips > 0f ? _rig.HipHeight / usualHips : 1f);
        _sculptor.Finish(_scale);
        _joints = [.. _rig.Joints.Where(_sculptor.Uses)];
    }

    public bool IsEmpty => _sculptor.Parts.Count == 0;

    public Model Make()
    {
        Mesh? coarse = _hasCoarse ? Skin.Cover(_sculptor.Parts, NumberOf, isCoarse: true) : null;
        Mesh mesh = Skin.Cover(_sculptor.Parts, NumberOf, isCoarse: false);
        ModelJoint[] joints = [.. _joints.Select(joint => new ModelJoint(joint.FullName, NumberOf(joint.Parent), joint.Place))];
        Model still = new(mesh) { Joints = joints };
        Clip[] clips = MakeClips(still);

        // Light, cubes and the points around the body belong to it as it mostly stands.
        Matrix4x4[] moves = new Matrix4x4[joints.Length];
        still.Bend(clips.Length > 0 ? clips[0].Poses.AsSpan(0, joints.Length) : [.. _joints.Select(static joint => new JointPose(joint.At, Quaternion.Identity, Vector3.One))], moves);
        Vector3[] places = Shade(mesh, moves);
        if (coarse != null)
        {
            Shade(coarse, moves);
        }
        if (coarse != null && clips.Length > 0)
        {
            float size = mesh.Bounds.Extents.Length();
            Mesh outline = Decimation.Reduce(Outline.Make(_sculptor.Parts, NumberOf), OutlineTolerance);
            Mesh coarser = Decimation.Reduce(coarse, size * CoarserTolerance);
            coarser = new Mesh(coarser.Vertices, coarser.Indices) { Coarse = outline };
            coarse = Decimation.Reduce(coarse, size * CoarseTolerance);
            coarse = new Mesh(coarse.Vertices, coarse.Indices) { Coarse = coarser };
        }
        return new Model(new Mesh(mesh.Vertices, mesh.Indices) { Coarse = coarse })
        {
            Joints = clips.Length > 0 ? joints : [],
            Clips = clips,
            Attachments = [.. MakeAttachments(places.Max(static place => place.Y))],
            Cubes = Note("Cubes") is { } note ? Cubes.Cut(mesh, places, note.Read("size", 0.25f), _colors) : [],
        };
    }

    /// <summary>Bakes the ambient occlusion, and returns where the corners of the mesh are when the body stands.</summary>
    private Vector3[] Shade(Mesh mesh, Matrix4x4[] moves)
    {
        Vector3[] places = [.. mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, moves[vertex.Joint]))];
        Vector3[] normals = [.. mesh.Vertices.Select(vertex => Maths.Normalize(Vector3.TransformNormal(vertex.Normal, moves[vertex.Joint])))];
        AmbientOcclusion.Measure(mesh, places, normals, _scale, _hasFloor);
        PutUpperFirst(mesh.Indices, places);
        return places;
    }

    /// <summary>Cameras look down on bodies, so what is on top hides the rest, which then costs next to nothing to draw.</summary>
    private static void PutUpperFirst(ushort[] indices, Vector3[] places)
    {
        ushort[][] sorted = [.. indices.Chunk(3).OrderByDescending(triangle => triangle.Max(corner => places[corner].Y))];
        for (int i = 0; i < indices.Length; i++)
        {
            indices[i] = sorted[i / 3][i % 3];
        }
    }

    /// <summary>What the description says beside the parts of the body.</summary>
    public Node? Note(string name) => _node.Children.FirstOrDefault(child => child.Name == name);

    private static Node? OpenSkeleton(Node node, Work work)
    {
        string name = node.Read("skeleton", ""), source = $"models/skeletons/{name}.xml";
        if (name == "" || work.Has(source))
        {
            return name == "" ? null : Node.Open(source, work);
        }
        node.Report($"There is no skeleton '{name}'.");
        return null;
    }

    /// <summary>The number of a joint in the finished body, or -1.</summary>
    private int NumberOf(Joint? joint) => Array.IndexOf(_joints, joint);

    /// <summary>The clips of the skeleton and those of the body itself, which replace others of their name.</summary>
    private Clip[] MakeClips(Model still)
    {
        Move stance = Note("Stance") is { } note ? Move.ReadStance(note, _rig) : Move.None;
        Poser poser = new(_rig.Joints, stance, _stride);
        OrderedDictionary<string, Move> moves = [];
        foreach (Node clip in (_skeleton?.Children ?? []).Concat(_node.Children).Where(static child => child.Name == "Clip"))
        {
            string name = clip.Read("name", "");
            moves[name] = Move.ReadClip(clip, _rig, stance, moves.GetValueOrDefault(name));
        }
        return [.. moves.Values.Select(move =>
        {
            JointPose[][] whole = poser.Play(move);
            // The body may leave out joints of its skeleton.
            JointPose[][] poses = [.. whole.Select(pose => pose.Where((_, i) => _joints.Contains(_rig.Joints[i])).ToArray())];
            if (_hasFloor && !move.Sinks)
            {
                Array.ForEach(poses, pose => KeepAboveFloor(still, pose));
            }
            return new Clip(move.Name, move.Loops, _joints.Length, [.. poses.SelectMany(static pose => pose)]) { Pace = move.Loops ? poser.Pace(whole) : 0f };
        })];
    }

    private static void KeepAboveFloor(Model still, JointPose[] pose)
    {
        Matrix4x4[] moves = new Matrix4x4[pose.Length];
        still.Bend(pose, moves);
        float lowest = still.Mesh.Vertices.Min(vertex => Vector3.Transform(vertex.Position, moves[vertex.Joint]).Y);
        pose[0].Position -= new Vector3(0f, MathF.Min(lowest, 0f), 0f);
    }

    /// <summary>The attachments that the description gives, and around the body those that every figure has.</summary>
    private IEnumerable<Attachment> MakeAttachments(float height)
    {
        Dictionary<string, Attachment> all = new()
        {
            ["SelfBody"] = new("SelfBody", -1, Vector3.Zero),
            ["Center"] = new("Center", -1, new Vector3(0f, height / 2f, 0f)),
            ["HUD"] = new("HUD", -1, new Vector3(0f, height + 0.3f, 0f)),
        };
        foreach ((string name, Joint joint, Vector3 at) in _sculptor.Attachments)
        {
            all[name] = new Attachment(name, NumberOf(joint), joint.Place + at);
        }
        return _skeleton is null && _sculptor.Attachments.Count == 0 ? [] : all.Values;
    }
}
