using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>All figures as black shapes 80 pixels high: each must be told at a glance.</summary>
internal sealed class OutlinesSheet : Sheet
{
    private const int InRow = 4;

    protected override int Height => 960;

    protected override float Shape => 1f;

    protected override void Draw()
    {
        Camera camera = new SceneObject("camera").AddComponent<Camera>();
        (camera.IsOrthographic, camera.OrthographicSize, camera.Background) = (true, Height / 80f / 2f, Color.Hex("#E0C48F"));
        camera.Transform.SetPlace(new Vector3(0f, 0f, -20f), Quaternion.Identity);
        foreach ((int i, string key) in Figures.Keys.Index())
        {
            SceneObject figure = Figures.Place(key, 35f);
            foreach (MeshRenderer renderer in figure.GetComponentsInChildren<MeshRenderer>())
            {
                renderer.Flash = Color.Hex("#0E2A33");
            }
            figure.Transform.LocalScale = new Vector3(1f / figure.GetComponent<MeshRenderer>()!.Mesh!.Bounds.Max.Y);
            figure.Transform.LocalPosition = new Vector3((i % InRow - (InRow - 1) / 2f) * 1.65f, 2.1f - i / InRow * 1.5f, 0f);
        }
        Run(0.2f);
        Shoot();
    }
}
