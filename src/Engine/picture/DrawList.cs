using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>One place at which a mesh is drawn, as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct MeshInstance(Matrix4x4 World, Color Tint)
{
    /// <summary>Mixed over the surface's colour by its alpha: the flash of a hit. For sheets of light or dust it is their <see cref="Cut"/>.</summary>
    public Color Flash { get; set; }

    /// <summary>The empty shares of a sheet's picture that are not drawn: left, top, right and bottom.</summary>
    internal Vector4 Cut
    {
        readonly get => new(Flash.R, Flash.G, Flash.B, Flash.A);
        set => Flash = new Color(value.X, value.Y, value.Z, value.W);
    }

    /// <summary>Where the figure's joint matrices begin in <see cref="DrawList.Joints"/>; 0 for a stiff mesh.</summary>
    public float FirstJoint { get; set; }
}

/// <summary>A mesh in one look, wherever a camera sees it: so many places from the first one on in <see cref="DrawList.Instances"/>.</summary>
/// <param name="IsStill">Whether it is solid and hardly moves, so that its picture may be kept.</param>
public record struct MeshDraw(Mesh Mesh, Material Material, int FirstInstance, int InstanceCount, bool CastsShadow, bool IsStill);

/// <summary>A corner of the user interface, in pixels of the picture from its lower left corner.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct CanvasVertex(Vector2 position, Vector2 uv, uint color, float grey = 0f)
{
    public Vector2 Position = position;

    /// <summary>0..1 from the first pixel of the first row, so v grows downward.</summary>
    public Vector2 Uv = uv;

    /// <summary>See <see cref="Color.Packed"/>; not multiplied by its alpha yet.</summary>
    public uint Color = color;

    /// <summary>1 draws without colour, for controls that are switched off.</summary>
    public float Grey = grey;
}

/// <summary>All corners of one canvas, three to a triangle. Destroyed together with its canvas.</summary>
public sealed class CanvasMesh : EngineObject
{
    public CanvasVertex[] Vertices { get; internal set; } = [];

    /// <summary>How many of the vertices are in use.</summary>
    public int Count { get; internal set; }

    /// <summary>Changes whenever the vertices do, so that unchanged ones stay on the graphics card.</summary>
    public int Version { get; internal set; }
}

/// <summary>Triangles of one canvas that share a texture, a clip and a material.</summary>
public record struct CanvasDraw(CanvasMesh Mesh, int FirstVertex, int VertexCount, Texture? Texture)
{
    /// <summary>The part of the picture that may be touched, in pixels from its lower left corner; null for all of it.</summary>
    public Rect? Clip { get; init; }

    /// <summary>A look of its own, like the holes of a tutorial mask; null for the ordinary one.</summary>
    public Material? Material { get; init; }
}

/// <summary>What one camera sees.</summary>
public sealed class View
{
    public Matrix4x4 WorldToCamera { get; set; }

    /// <summary>From the camera's space, z forward, to clip space with depth 0 to 1.</summary>
    public Matrix4x4 Projection { get; set; }

    /// <summary>What the picture is filled with first; null leaves what is there.</summary>
    public Color? Background { get; set; }

    /// <summary>How the scene is lit, for all that is not its own light.</summary>
    public Lighting Lighting { get; set; }

    /// <summary>How the finished view is treated; null leaves it as it is.</summary>
    public Finish? Finish { get; set; }

    /// <summary>The backdrop, then all else; in both, solid things from near to far, so that little is drawn in vain, then see-through ones from far to near.</summary>
    public List<MeshDraw> Meshes { get; } = [];

    /// <summary>How many of the meshes lie behind all others and so far away that they hardly move in the picture.</summary>
    public int BackdropCount { get; set; }

    /// <summary>The distance at which the backdrop begins.</summary>
    public float Backdrop { get; set; }

    public List<CanvasDraw> Canvases { get; } = [];
}

/// <summary>A whole frame as plain data: the cameras fill it, the painter draws it, tests read it.</summary>
public sealed class DrawList
{
    private int _used;
    private readonly List<View> _views = [];

    public ReadOnlySpan<View> Views => CollectionsMarshal.AsSpan(_views)[.._used];

    public List<MeshInstance> Instances { get; } = [];

    /// <summary>The joint matrices of all posed figures of the frame, one figure after the other. The first one moves nothing, for stiff meshes.</summary>
    public List<Matrix4x4> Joints { get; } = [Matrix4x4.Identity];

    public void Clear()
    {
        _used = 0;
        Instances.Clear();
        Joints.Clear();
        Joints.Add(Matrix4x4.Identity);
    }

    /// <summary>The next camera's view, empty. Views are drawn in this order.</summary>
    public View AddView()
    {
        if (_used == _views.Count)
        {
            _views.Add(new View());
        }
        View view = _views[_used++];
        view.Meshes.Clear();
        view.Canvases.Clear();
        (view.BackdropCount, view.Backdrop) = (0, float.MaxValue);
        return view;
    }
}
