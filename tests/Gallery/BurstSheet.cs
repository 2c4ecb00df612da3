using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A figure bursts into cubes: at once, and then every few tenths of a second.</summary>
internal sealed class BurstSheet : Sheet
{
    // Blocks of a figure: middle, size, colour.
    private static readonly (Vector3 Center, Vector3 Size, string Color)[] s_figure =
    [
        (new(0, 0.25f, 0), new(0.7f, 0.5f, 0.35f), "#3C5A63"),
        (new(0, 0.9f, 0), new(1f, 0.8f, 0.6f), "#B5482F"),
        (new(0, 1.65f, 0), new(0.8f, 0.7f, 0.7f), "#6B5138"),
        (new(0, 2.1f, 0), new(0.6f, 0.2f, 0.2f), "#C79A4B"),
    ];

    protected override int Height => 640;

    protected override void Draw()
    {
        Theatre.Build(60);
        Camera.Main!.Transform.SetPlace(new Vector3(0, 9, -11), Maths.Euler(36, 0, 0));
        Run(0.1f);
        using EntityWorld world = new("Burst");
        Burst(world, new Vector3(0, 0, -1));
        Shoot();
        foreach (float pause in (ReadOnlySpan<float>)[0.08f, 0.1f, 0.15f, 0.2f, 0.4f, 0.8f, 1f])
        {
            Run(pause);
            Shoot();
        }
    }

    private static void Burst(EntityWorld world, Vector3 place)
    {
        const float size = 0.2f;
        foreach ((Vector3 center, Vector3 extent, string color) in s_figure)
        {
            SceneObject cube = new("cube");
            cube.Transform.LocalScale = new Vector3(size);
            MeshRenderer renderer = cube.AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.Material) = (new Body().Box(Vector3.Zero, Vector3.One, color, 0.08f).Build(floor: false), new Material("surface"));
            EntityBody body = cube.AddComponent<EntityBody>();
            (body.Gravity, body.Bounce, body.Drag, body.Scatter) = (1.6f, 0.45f, 4.5f, 1.6f);
            Entity template = world.Convert(cube);
            EngineObject.DestroyNow(cube);
            for (float x = size / 2; x < extent.X; x += size)
            {
                for (float y = size / 2; y < extent.Y; y += size)
                {
                    for (float z = size / 2; z < extent.Z; z += size)
                    {
                        Entity piece = world.Copy(template);
                        Vector3 at = place + center + new Vector3(x, y, z) - extent / 2f;
                        world.All<Placement>()[piece].Position = at;
                        world.Set(piece, new Motion((at - place + new Vector3(0, 4, 0)) * 4f));
                    }
                }
            }
        }
    }
}
