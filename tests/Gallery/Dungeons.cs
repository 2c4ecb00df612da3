using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The dungeon generators as a scene would set them up. They build in the next frame.</summary>
internal static class Dungeons
{
    /// <summary>One with the floor squares of the game.</summary>
    public static Generator2D Plane(Vector2Int size, int rooms, int largest)
    {
        Generator2D generator = new SceneObject("dungeon").AddComponent<Generator2D>();
        (generator.SceneSize, generator.TileSize, generator.StartRoomSize, generator.EndRoomSize) = (size, new(6, 6), new(4, 4), new(4, 4));
        (generator.roomCount, generator.roomMaxSize) = (rooms, new(largest, largest));
        (generator.startTile, generator.endTile) = (Square("""<PlateFloor {0} color="#57BDB4"/>"""), Square("""<PlateFloor {0} color="#FF7A3C"/>"""));
        generator.floorTile = Square("<RoomFloor {0}/>");
        generator.hallwayTile = Square("""<PavingRenderer {0} material="materials/Stone" meshes="models/floor/Hallway1;models/floor/Hallway3;models/floor/Hallway2;models/floor/Hallway4"/>""");
        generator.navMeshSurface = generator.SceneObject.AddComponent<NavigationSurface>();
        return generator;
    }

    public static Generator3D Solid(Vector3Int size, int rooms, Vector3Int largest)
    {
        Generator3D generator = new SceneObject("dungeon").AddComponent<Generator3D>();
        (generator.size, generator.roomCount, generator.roomMaxSize) = (size, rooms, largest);
        generator.cube = Importers.Template("Cube", "<MeshRenderer/>");
        generator.cube.GetComponent<MeshRenderer>()!.Mesh = Cube();
        // Rooms are glass, for the hallways behind them are what matters.
        generator.redMaterial = new Material("surface") { Color = Color.Hex("#FF7A5C").WithAlpha(0.5f), Queue = 3000 };
        generator.redMaterial.SetFloat("_DstBlend", 10f);
        generator.blueMaterial = new Material("surface") { Color = Color.Hex("#4FA3E0") };
        generator.greenMaterial = new Material("surface") { Color = Color.Hex("#7BE0A2") };
        return generator;
    }

    /// <summary>Takes away all that was built.</summary>
    public static void Clear(Generator2D generator)
    {
        while (generator.Transform.ChildCount > 0)
        {
            EngineObject.DestroyNow(generator.Transform.GetChild(0).SceneObject);
        }
    }

    /// <inheritdoc cref="Clear(Generator2D)"/>
    public static void Clear(Generator3D generator)
    {
        SceneObject.FindComponents<MeshRenderer>().ForEach(static cube => EngineObject.DestroyNow(cube.SceneObject));
        EngineObject.DestroyNow(generator.SceneObject);
    }

    // The generator stretches a square of 1 unit to the size of its cells, which are as large as the game's squares.
    private static SceneObject Square(string look) => Importers.Template(
        "Square", $"""<BoxCollider size="1,0,1" layer="Tile">{string.Format(look, "name=\"Look\" position=\"0\" scale=\"0.1666667,1,0.1666667\"")}</BoxCollider>""");

    /// <summary>A cube that begins at its object, so that cubes of several cells cover just these.</summary>
    private static Mesh Cube()
    {
        List<MeshVertex> vertices = [];
        List<ushort> indices = [];
        foreach (Vector3 normal in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            Vector3 up = normal.Y == 0f ? Vector3.UnitY : Vector3.UnitZ, right = Vector3.Cross(up, normal);
            int first = vertices.Count;
            foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
            {
                vertices.Add(new MeshVertex((normal + right * corner.X + up * corner.Y) * 0.47f + new Vector3(0.5f), normal, uint.MaxValue));
            }
            indices.AddRange(((int[])[0, 2, 1, 0, 3, 2]).Select(corner => (ushort)(first + corner)));
        }
        return new Mesh([.. vertices], [.. indices]);
    }
}
