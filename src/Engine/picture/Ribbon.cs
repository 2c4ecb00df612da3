using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// The trail that an object leaves behind while it moves: the tail of a shot, the arc of a blade. An object that is
/// put somewhere else, as pools do, begins a new one.
/// </summary>
public sealed class Ribbon : Renderer
{
    private const int MostPoints = 48;
    private const int Rungs = 48;
    private const int RoundRungs = 4;

    // Farther than anything flies in a frame.
    private const float Jump = 5f;

    private readonly Point[] _points = new Point[MostPoints];
    private int _count;

    [NotCopied]
    private Mesh? _mesh;

    private record struct Point(Vector3 Place, Vector3 Up, float Time);

    /// <summary>Seconds after which the trail has faded.</summary>
    public float Life { get; set; } = 0.3f;

    public float Width { get; set; } = 0.4f;

    /// <summary>Whether the trail is as wide as the object's up axis sweeps it, like the edge of a blade. Else it faces the camera.</summary>
    public bool IsBlade { get; set; }

    /// <summary>From the object to the trail's end.</summary>
    public Color[] Colors { get; set; } = [Color.White, Color.White.WithAlpha(0f)];

    /// <summary>The width from the object to the trail's end, 0 to 1; without a curve it runs to a point.</summary>
    public Curve? Taper { get; set; }

    /// <summary>Forgets where the object has been.</summary>
    public void Clear() => _count = 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
    }

    protected override void LateUpdate()
    {
        while (_count > 0 && Time.Now - _points[_count - 1].Time > Life)
        {
            _count--;
        }
        Vector3 place = Transform.Position, up = Transform.Up * Transform.WorldScale.Y;
        if (_count > 0 && Maths.Same(_points[0].Place, place) && Maths.Same(_points[0].Up, up))
        {
            return;
        }
        if (_count > 0 && Vector3.DistanceSquared(_points[0].Place, place) > Jump * Jump)
        {
            Clear();
        }
        _count = Math.Min(_count + 1, MostPoints);
        Array.Copy(_points, 0, _points, 1, _count - 1);
        _points[0] = new Point(place, up, Time.Now);
    }

    internal override void Draw(Sight sight)
    {
        if (_count < 2 || !IsSeen(sight))
        {
            return;
        }
        if (Material == null)
        {
            Material = Material.Spark;
        }
        if (_mesh == null)
        {
            _mesh = MakeMesh();
        }
        Vector3 look = Vector3.Transform(Vector3.UnitZ, sight.Rotation);
        for (int i = 0; i < Rungs; i++)
        {
            LayRung(_mesh.Vertices.AsSpan(i * 2, 2), i / (Rungs - 1f), look);
        }
        _mesh.Changed();
        sight.Add(this, _mesh, new MeshInstance(Matrix4x4.CreateTranslation(_points[0].Place), Color.White));
    }

    private bool IsSeen(Sight sight)
    {
        Vector3 min = _points[0].Place, max = min;
        foreach (ref readonly Point point in _points.AsSpan(1, _count - 1))
        {
            (min, max) = (Vector3.Min(min, point.Place), Vector3.Max(max, point.Place));
        }
        return sight.Sees((min + max) / 2f, Vector3.Distance(min, max) / 2f + Width);
    }

    /// <summary>Places the two corners at some share of the trail's length.</summary>
    private void LayRung(Span<MeshVertex> corners, float share, Vector3 look)
    {
        float at = share * (_count - 1);
        int index = Math.Min((int)at, _count - 2);
        ref readonly Point before = ref _points[Math.Max(index - 1, 0)], from = ref _points[index];
        ref readonly Point to = ref _points[index + 1], after = ref _points[Math.Min(index + 2, _count - 1)];
        at -= index;
        Vector3 place = Maths.CatmullRom(before.Place, from.Place, to.Place, after.Place, at);
        Vector3 way = Maths.CatmullRom(before.Place, from.Place, to.Place, after.Place, at + 0.1f) - place;

        float age = Time.Now - Maths.Lerp(from.Time, to.Time, at);
        float life = Maths.Clamp01(age / Life);
        float width = Width * (Taper is null ? IsBlade ? 1f : 1f - life : Taper.Evaluate(life));
        Vector3 across = IsBlade
            ? Maths.CatmullRom(before.Up, from.Up, to.Up, after.Up, at) * width
            : Maths.Normalize(Vector3.Cross(way, look)) * width / 2f;
        place -= _points[0].Place;
        (corners[0].Position, corners[1].Position) = (IsBlade ? place : place - across, place + across);
        corners[0].Color = corners[1].Color = Particles.Mix(Colors, life).Packed;
    }

    /// <summary>The middle of the texture lies along the trail's middle, or along the outer edge of a blade's. The ends are round like the texture.</summary>
    private Mesh MakeMesh()
    {
        MeshVertex[] vertices = new MeshVertex[Rungs * 2];
        ushort[] indices = new ushort[(Rungs - 1) * 6];
        for (int i = 0; i < Rungs; i++)
        {
            float along = MathF.Min(i / (float)RoundRungs, 1f) / 2f;
            vertices[i * 2] = new MeshVertex(default, Vector3.UnitY, uint.MaxValue, new Vector2(along, 1f));
            vertices[i * 2 + 1] = new MeshVertex(default, Vector3.UnitY, uint.MaxValue, new Vector2(along, IsBlade ? 0.5f : 0f));
        }
        for (int i = 0; i < Rungs - 1; i++)
        {
            int corner = i * 2;
            ((ReadOnlySpan<ushort>)[(ushort)corner, (ushort)(corner + 1), (ushort)(corner + 3), (ushort)corner, (ushort)(corner + 3), (ushort)(corner + 2)]).CopyTo(indices.AsSpan(i * 6));
        }
        return new Mesh(vertices, indices) { IsFlat = true };
    }
}
