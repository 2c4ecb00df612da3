using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>All figures as black shapes 80 pixels high: each must be told at a glance.</summary>
internal sealed class OutlinesSheet : Sheet
{
    protected override int Height => 960;

    protected override float Shape => 1.75f;

    protected override void Draw()
    {
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, Height / 80f / 2f, Color.Hex("#E0C48F"));
        camera.Transform.LocalPosition = new Vector3(0f, 0f, -20f);
        Vector2 pen = new(-3.1f, 4.7f);
        foreach (string key in Figures.Keys)
        {
            SceneObject figure = Figures.Place(key, 35f);
            foreach (MeshRenderer renderer in figure.GetComponentsInChildren<MeshRenderer>())
            {
                renderer.Flash = Color.Hex("#0E2A33");
            }
            Bounds size = figure.GetComponent<MeshRenderer>()!.Mesh!.Bounds;
            float width = MathF.Max(size.Extents.X, size.Extents.Z) * 2f / size.Max.Y + 0.3f;
            if (pen.X + width > 3.2f)
            {
                pen = new Vector2(-3.1f, pen.Y - 1.4f);
            }
            figure.Transform.LocalScale = new Vector3(1f / size.Max.Y);
            figure.Transform.LocalPosition = new Vector3(pen.X + width / 2f, pen.Y, 0f);
            pen.X += width;
        }
        Run(0.2f);
        Shoot();
    }
}
