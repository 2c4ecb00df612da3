using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>One mesh at one place. Equal mesh and material next to each other become one instanced call.</summary>
public record struct MeshDraw(Mesh Mesh, Material Material, Matrix4x4 World, Color Tint)
{
    /// <summary>Where the figure's joint matrices begin in <see cref="DrawList.Joints"/>, or -1 for a stiff mesh.</summary>
    public int FirstJoint { get; init; } = -1;

    public int Layer { get; init; }
}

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

    public List<MeshDraw> Meshes { get; } = [];

    public List<CanvasDraw> Canvases { get; } = [];
}

/// <summary>A whole frame as plain data: the game's half fills it, the window's half plays it, tests read it.</summary>
public sealed class DrawList
{
    private int _used;
    private readonly List<View> _views = [];

    public ReadOnlySpan<View> Views => CollectionsMarshal.AsSpan(_views)[.._used];

    /// <summary>The joint matrices of all posed figures of the frame, one figure after the other.</summary>
    public List<Matrix4x4> Joints { get; } = [];

    public void Clear()
    {
        _used = 0;
        Joints.Clear();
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
        view.Background = null;
        return view;
    }
}
