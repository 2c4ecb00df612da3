using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// Records what the elements of a canvas draw, from back to front, and batches it into few draw calls:
/// a piece joins an earlier batch of the same material and texture when nothing drawn in between overlaps it.
/// </summary>
public sealed class CanvasPen
{
    private CanvasVertex[] _vertices = new CanvasVertex[1024];
    private int _count;
    private readonly List<Piece> _pieces = [];
    private readonly List<Batch> _batches = [];
    private Piece _piece;
    private Vector2 _min;
    private Vector2 _max;
    private float _grey;
    private bool _isPlain;

    /// <summary>From the element's own space to pixels of the picture.</summary>
    public Matrix3x2 ToPixels { get; internal set; }

    /// <summary>Whether the element is neither turned nor scaled. Its edges then lie on whole pixels, so that fine lines are sharp.</summary>
    public bool IsUpright => MathF.Abs(ToPixels.M11 - ScaleFactor) + MathF.Abs(ToPixels.M12) + MathF.Abs(ToPixels.M21) + MathF.Abs(ToPixels.M22 - ScaleFactor) < 1e-4f;

    /// <summary>How many pixels a unit of the canvas takes, without the element's own scale.</summary>
    public float ScaleFactor { get; internal set; }

    /// <summary>What all colours are multiplied with.</summary>
    internal Color Tint { get; set; } = Color.White;

    /// <summary>Whether everything is drawn without colour.</summary>
    internal bool IsGrey { get; set; }

    internal Rect? Clip { get; set; }

    internal Material? Material { get; set; }

    /// <summary>Draws with another texture from here on; null for plain colour.</summary>
    public void Begin(Texture? texture, bool grey = false)
    {
        End();
        // Plain colour takes a white spot of the glyphs' texture, to be drawn together with texts.
        _isPlain = texture == null && Material == null;
        _piece = new Piece { First = _count, Texture = _isPlain ? GlyphAtlas.Plain : texture, Material = Material };
        _min = new Vector2(float.MaxValue);
        _max = new Vector2(float.MinValue);
        _grey = grey || IsGrey ? 1f : 0f;
    }

    /// <summary>Begins with another texture where it is not the present one.</summary>
    internal void Use(Texture texture)
    {
        if (!ReferenceEquals(_piece.Texture, texture))
        {
            Begin(texture);
        }
    }

    /// <summary>A rectangle of the element's own space.</summary>
    /// <param name="area">Where it is.</param>
    /// <param name="uv">The part of the texture, whose v grows downward.</param>
    /// <param name="color">What the texture's colours are multiplied with.</param>
    public void Quad(Rect area, Rect uv, Color color)
    {
        Vector2 corner = Vector2.Transform(area.Min, ToPixels);
        Vector2 right = new Vector2(ToPixels.M11, ToPixels.M12) * area.Width;
        Vector2 up = new Vector2(ToPixels.M21, ToPixels.M22) * area.Height;
        if (IsUpright)
        {
            Vector2 opposite = Vector2.Round(corner + right + up);
            corner = Vector2.Round(corner);
            (right, up) = (new Vector2(opposite.X - corner.X, 0f), new Vector2(0f, opposite.Y - corner.Y));
        }
        PixelQuad(corner, right, up, uv, Pack(color));
    }

    /// <summary>A triangle of the element's own space.</summary>
    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Vector2 uvA, Vector2 uvB, Vector2 uvC, Color color)
    {
        uint packed = Pack(color);
        Add(Vector2.Transform(a, ToPixels), uvA, packed);
        Add(Vector2.Transform(b, ToPixels), uvB, packed);
        Add(Vector2.Transform(c, ToPixels), uvC, packed);
    }

    /// <summary>Whether the masks leave anything of what lies between two heights of the element's own space.</summary>
    internal bool Shows(float bottom, float top) =>
        Clip is not { } clip || !IsUpright || (bottom * ScaleFactor + ToPixels.M32 < clip.YMax && top * ScaleFactor + ToPixels.M32 > clip.Y);

    /// <summary>The colour as vertices carry it, tinted like all that stands here.</summary>
    internal uint Pack(Color color) => (color * Tint).Packed;

    /// <summary>A quad given in pixels: its lower left corner and its two sides.</summary>
    internal void PixelQuad(Vector2 corner, Vector2 right, Vector2 up, Rect uv, uint color)
    {
        Vector2 uvTop = new(uv.X, uv.Y), uvBottom = new(uv.X, uv.YMax), across = new(uv.Width, 0f);
        Add(corner, uvBottom, color);
        Add(corner + up, uvTop, color);
        Add(corner + up + right, uvTop + across, color);
        Add(corner, uvBottom, color);
        Add(corner + up + right, uvTop + across, color);
        Add(corner + right, uvBottom + across, color);
    }

    /// <summary>Ends the current piece; invisible ones are dropped.</summary>
    internal void End()
    {
        Piece piece = _piece;
        piece.Count = _count - piece.First;
        piece.Bounds = Rect.FromMinMax(_min, _max);
        if (piece.Count > 0 && Clip is { } clip)
        {
            if (!clip.Overlaps(piece.Bounds))
            {
                (piece.Count, _count) = (0, piece.First);
            }
            else if (!clip.Contains(piece.Bounds))
            {
                (piece.Clip, piece.Bounds) = (clip, clip.Intersect(piece.Bounds));
            }
        }
        if (piece.Count > 0)
        {
            piece.Batch = FindBatch(piece);
            _pieces.Add(piece);
        }
        _piece = new Piece { First = _count };
    }

    /// <summary>Returns the batches and starts a new recording.</summary>
    internal void Finish(CanvasMesh mesh, List<CanvasDraw> draws)
    {
        End();
        if (mesh.Vertices.Length < _count)
        {
            mesh.Vertices = new CanvasVertex[(int)BitOperations.RoundUpToPowerOf2((uint)_count)];
        }
        draws.Clear();
        Span<Batch> batches = CollectionsMarshal.AsSpan(_batches);
        int first = 0;
        foreach (ref Batch batch in batches)
        {
            draws.Add(new CanvasDraw(mesh, first, batch.Count, batch.Look.Texture) { Clip = batch.Look.Clip, Material = batch.Look.Material });
            (batch.Next, first) = (first, first + batch.Count);
        }
        foreach (ref readonly Piece piece in CollectionsMarshal.AsSpan(_pieces))
        {
            ref Batch batch = ref batches[piece.Batch];
            Array.Copy(_vertices, piece.First, mesh.Vertices, batch.Next, piece.Count);
            batch.Next += piece.Count;
        }
        mesh.Count = _count;
        mesh.Version++;
        _pieces.Clear();
        _batches.Clear();
        _piece = default;
        _count = 0;
    }

    private void Add(Vector2 position, Vector2 uv, uint color)
    {
        if (_count == _vertices.Length)
        {
            Array.Resize(ref _vertices, _count * 2);
        }
        _vertices[_count++] = new CanvasVertex(position, _isPlain ? GlyphAtlas.PlainUv : uv, color, _grey);
        _min = Vector2.Min(_min, position);
        _max = Vector2.Max(_max, position);
    }

    private int FindBatch(in Piece piece)
    {
        Span<Batch> batches = CollectionsMarshal.AsSpan(_batches);
        for (int i = batches.Length - 1; i >= 0; i--)
        {
            ref Batch batch = ref batches[i];
            if (batch.Look.LooksLike(piece))
            {
                batch.Count += piece.Count;
                batch.Bounds = Rect.FromMinMax(Vector2.Min(batch.Bounds.Min, piece.Bounds.Min), Vector2.Max(batch.Bounds.Max, piece.Bounds.Max));
                return i;
            }
            if (batch.Bounds.Overlaps(piece.Bounds))
            {
                break;
            }
        }
        _batches.Add(new Batch { Look = piece, Count = piece.Count, Bounds = piece.Bounds });
        return _batches.Count - 1;
    }

    /// <summary>What one element drew with one texture.</summary>
    private struct Piece
    {
        public int First;
        public int Count;
        public int Batch;
        public Texture? Texture;
        public Material? Material;
        public Rect? Clip;
        public Rect Bounds;

        public readonly bool LooksLike(in Piece other) =>
            ReferenceEquals(Texture, other.Texture) && ReferenceEquals(Material, other.Material) && Clip == other.Clip;
    }

    /// <summary>Pieces that share one draw call.</summary>
    private struct Batch
    {
        public Piece Look;
        public int Count;
        public int Next;
        public Rect Bounds;
    }
}
