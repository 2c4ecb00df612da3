using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Monsters burst into cubes of their own colours: at once, and then every few tenths of a second.</summary>
internal sealed class BurstSheet : Sheet
{
    protected override int Height => 640;

    protected override void Draw()
    {
        Theatre.Build(60, figures: 0);
        Camera.Main!.Transform.SetPlace(new Vector3(0, 9, -11), Maths.Euler(36, 0, 0));
        string[] names = ["Jackal", "Scorpion", "Brute"];
        Transform[] monsters = [.. names.Select((name, i) => Theatre.Place("units/monsters/" + name, new Vector3(i * 2 - 2, 0, i % 2 * 2 - 1.5f)))];
        foreach (Transform monster in monsters)
        {
            monster.LocalEuler = new Vector3(0, 200, 0);
        }
        Shoot();
        using EntityWorld world = new("Burst");
        foreach (Transform monster in monsters)
        {
            Burst(world, monster);
            EngineObject.DestroyNow(monster.SceneObject);
        }
        Shoot();
        foreach (float pause in (ReadOnlySpan<float>)[0.08f, 0.1f, 0.15f, 0.2f, 0.4f, 1f])
        {
            Run(pause);
            Shoot();
        }
    }

    private static void Burst(EntityWorld world, Transform monster)
    {
        Entity template = world.Convert(Resources.Load<SceneObject>("bursts/ExplosionCube")!);
        Material material = Resources.Load<Material>("materials/ExplosionCubeMat")!;
        foreach (CubeGroup group in monster.SceneObject.GetComponent<FigureRenderer>()!.Model!.Cubes)
        {
            world.Set(template, new Look(Cube(group.Uv), material, Layers.Default));
            foreach (Vector3 point in group.Points)
            {
                Vector3 at = monster.Position + Vector3.Transform(point, Maths.Euler(-90f, monster.Euler.Y, 0f));
                Entity cube = world.Copy(template);
                world.All<Placement>()[cube].Position = at;
                world.Set(cube, new Motion((at - monster.Position + new Vector3(0f, 4f, 0f)) * 4f));
            }
        }
    }

    private static Mesh Cube(Vector2[] uv)
    {
        Vector3[] corners = [new(-1, -1, -1), new(-1, 1, -1), new(1, 1, -1), new(1, -1, -1), new(1, 1, 1), new(1, -1, 1), new(-1, 1, 1), new(-1, -1, 1)];
        return new Mesh(
            [.. corners.Zip(uv, static (corner, uv) => new MeshVertex(corner / 2f, Vector3.Normalize(corner), uint.MaxValue, uv))],
            [0, 1, 2, 0, 2, 3, 3, 2, 4, 3, 4, 5, 5, 4, 6, 5, 6, 7, 7, 6, 1, 7, 1, 0, 1, 6, 4, 1, 4, 2, 0, 3, 5, 0, 5, 7]);
    }
}
