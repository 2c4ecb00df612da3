using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>
/// What the dungeon generators build. On one floor: the dungeon with which a scene opens and three others, seen from above.
/// Over several floors, seen from the side: red rooms, blue hallways and green stairs.
/// </summary>
internal sealed class DungeonsSheet : Sheet
{
    protected override int Columns => 3;

    protected override int Height => 1600;

    protected override float Shape => 1f;

    protected override void Draw()
    {
        Theatre.Build(0, figures: 0);
        Atmosphere air = new SceneObject("air").AddComponent<Atmosphere>();
        (air.FogStart, air.FogEnd) = (1000f, 2000f);
        Camera camera = Camera.Main!;
        (camera.IsOrthographic, camera.Far) = (true, 600f);

        Generator2D plane = Dungeons.Plane(new Vector2Int(36, 36), rooms: 14, largest: 9);
        Look(new Vector3(35f * 3f, 0f, 35f * 3f), 36f * 6f * 0.53f, new Vector3(90f, 0f, 0f));
        Shoot();
        foreach (int seed in (ReadOnlySpan<int>)[1, 2, 3])
        {
            Dungeons.Clear(plane);
            plane.Generate(seed);
            Shoot();
        }
        EngineObject.DestroyNow(plane.SceneObject);

        foreach ((Vector3Int size, int rooms, Vector3Int largest) in (ReadOnlySpan<(Vector3Int, int, Vector3Int)>)[(new(30, 5, 30), 45, new(7, 2, 7)), (new(22, 10, 22), 26, new(6, 2, 6))])
        {
            Generator3D solid = Dungeons.Solid(size, rooms, largest);
            Look((Vector3)size / 2f, size.X * 0.64f, new Vector3(32f, 32f, 0f));
            Shoot();
            Dungeons.Clear(solid);
        }
    }

    private static void Look(Vector3 center, float reach, Vector3 angles)
    {
        Camera camera = Camera.Main!;
        camera.OrthographicSize = reach * 16f / 9f;
        Quaternion view = Maths.Euler(angles);
        camera.Transform.SetPlace(center - Vector3.Transform(Vector3.UnitZ, view) * 200f, view);
    }
}
