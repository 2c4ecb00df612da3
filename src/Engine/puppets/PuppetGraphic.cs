using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a puppet on a canvas, as large as its rectangle lets it be when it rests.</summary>
public sealed class PuppetGraphic : Graphic, IPuppetStage
{
    private Puppet? _puppet;

    [NotCopied]
    private PuppetMotion? _motion;

    public Puppet? Puppet
    {
        get => _puppet;
        set
        {
            (_puppet, _motion) = (value, null);
            Repaint();
        }
    }

    public PuppetMotion? Motion => _puppet == null ? null : _motion ??= new PuppetMotion(_puppet);

    protected override void LateUpdate()
    {
        if (Motion is { } motion && motion.Advance(Time.Delta))
        {
            Repaint();
        }
    }

    protected internal override void Paint(CanvasPen pen)
    {
        if (Motion is not { } motion)
        {
            return;
        }
        Mesh mesh = _puppet!.Body.Mesh;
        (Rect area, Bounds body) = (RectTransform.Rect, mesh.Bounds);
        float size = MathF.Min(area.Width / body.Extents.X, area.Height / body.Extents.Y) / 2f;
        Vector2 middle = area.Center - new Vector2(body.Center.X, body.Center.Y) * size;
        pen.Begin(_puppet.Texture);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            ref readonly MeshVertex a = ref mesh.Vertices[mesh.Indices[i]], b = ref mesh.Vertices[mesh.Indices[i + 1]], c = ref mesh.Vertices[mesh.Indices[i + 2]];
            pen.Triangle(Place(a), Place(b), Place(c), a.Uv, b.Uv, c.Uv, Color);
        }

        Vector2 Place(in MeshVertex corner)
        {
            Vector3 moved = Vector3.Transform(corner.Position, motion.Moves[corner.Joint]);
            return middle + new Vector2(moved.X, moved.Y) * size;
        }
    }
}
