using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>All that the town is built of, from the height of the game's camera.</summary>
internal sealed class TownPartsSheet : Sheet
{
    protected override int Columns => 8;

    protected override int Height => 640;

    protected override float Shape => 1.1f;

    protected override void Draw()
    {
        Theatre.Build(0, figures: 0);
        Camera camera = Camera.Main!;
        string[] names = [.. Resources.LoadAll<Model>("models/town").Select(static model => model.Name).Order()];
        for (int i = 0; i < names.Length; i++)
        {
            SceneObject thing = SceneObject.Instantiate(Importers.Template(names[i], $"<{names[i]} rotation=\"180\"/>"));
            Bounds bounds = thing.GetComponentsInChildren<MeshRenderer>()[0].Mesh!.Bounds;
            float size = MathF.Max(bounds.Extents.Length(), 1f);
            camera.Transform.SetPlace(new Vector3(0f, bounds.Center.Y, 0f) - Vector3.Transform(Vector3.UnitZ * size * 4.6f, Maths.Euler(40f, 0f, 0f)), Maths.Euler(40f, 0f, 0f));
            Run(0.2f);
            Shoot();
            EngineObject.DestroyNow(thing);
        }
    }
}
