using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class DungeonTests
{
    [Fact]
    public void Every_room_is_reached_and_a_seed_brings_its_dungeon_back()
    {
        using HeadlessHost host = new();
        Generator2D generator = Make(50, 12, 9);
        HashSet<string> dungeons = [];
        for (int seed = 0; seed < 20; seed++)
        {
            string first = Build(generator, seed);
            Assert.Equal(first, Build(generator, seed));
            Assert.True(dungeons.Add(first));
            string[] rows = first.Split('\n');
            Assert.Equal('S', rows[0][0]);
            Assert.Equal('E', rows[^1][^1]);
            Assert.Equal(0, Unreached(rows));
        }
    }

    [Theory]
    // Only start and end, which make no triangle.
    [InlineData(2, 9)]
    // The upper end of a room's size is not above the lower one.
    [InlineData(9, 2)]
    public void Few_rooms_and_small_ones_are_joined_as_well(int rooms, int largest)
    {
        using HeadlessHost host = new();
        string[] map = Build(Make(24, rooms, largest), 3).Split('\n');
        Assert.Equal(0, Unreached(map));
        Assert.Contains(map, row => row.Contains('H'));
        Assert.Equal(rooms > 2, map.Any(row => row.Contains("RRR")));
        Assert.DoesNotContain(map, row => row.Contains("RRRR"));
    }

    [Theory]
    [InlineData(0, 5, false)]
    [InlineData(1, 4, true)]
    [InlineData(2, 5, false)]
    [InlineData(4, 3, true)]
    [InlineData(5, 4, false)]
    [InlineData(5, 5, false)]
    public void Rooms_keep_a_cell_between_them(int x, int y, bool intersect) =>
        Assert.Equal(intersect, Generator2D.Room.Intersect(new(Vector2Int.Zero, new Vector2Int(4, 4)), new(new Vector2Int(x, y), new Vector2Int(3, 3))));

    [Fact]
    public void It_builds_when_it_starts_and_again_for_its_button()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Generator2D generator = Make(24, 8, 6);
        generator.navMeshSurface = generator.SceneObject.AddComponent<NavigationSurface>();
        host.Step();
        Assert.Matches(@"^Error: Generate => \d+ seed = 289138792$", Assert.Single(log.Take()));
        string first = Read(generator);
        Assert.True(Navigation.Nearest(new Vector3(3, 0, 3), 0.5f, out _));

        host.Step();
        Hands.Tap(new Vector2(50, Screen.Size.Y - 25));
        host.Run(0.5f);
        Assert.Matches(@"^Error: Generate => seed = \d+$", Assert.Single(log.Take()));
        Assert.NotEqual(first, Read(generator));
    }

    [Theory]
    [InlineData(20, "30,5,30", "8,2,8")]
    [InlineData(40, "30,8,30", "6,3,6")]
    public void Hallways_lead_over_all_floors_from_room_to_room(int rooms, string size, string largest)
    {
        using HeadlessHost host = new();
        string first = string.Join('\n', Solids(rooms, size, largest));
        Assert.Equal(first, string.Join('\n', Solids(rooms, size, largest)));

        ILookup<string, Vector3Int> cells = Cells(Solids(rooms, size, largest)).ToLookup(solid => solid.Kind, solid => solid.Cell);
        Assert.NotEmpty(cells["stairs"]);
        Assert.Distinct(cells["stairs"]);
        Assert.Distinct(cells["room"]);
        Assert.Empty(cells["stairs"].Intersect(cells["room"].Concat(cells["hall"])));
        Assert.Empty(cells["hall"].Intersect(cells["room"]));
        Assert.All(RoomsOfHallways(Solids(rooms, size, largest)), joined => Assert.True(joined > 1, "A hallway leads nowhere."));
    }

    [Theory]
    [InlineData(0, "There are no vertices to join.")]
    [InlineData(3, "No two rooms are joined by an edge.")]
    public void Too_few_rooms_in_space_are_told_once_and_stay(int rooms, string mistake)
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Assert.Equal(rooms > 0, Solids(rooms, "30,30,30", "4,2,4").Any());
        Assert.Contains("ArgumentOutOfRangeException: " + mistake, Assert.Single(log.Take()));
    }

    private static Generator2D Make(int size, int rooms, int largest)
    {
        Generator2D generator = new SceneObject("dungeon").AddComponent<Generator2D>();
        (generator.SceneSize, generator.TileSize, generator.StartRoomSize, generator.EndRoomSize) = (new(size, size), new(6, 6), new(4, 3), new(3, 4));
        (generator.roomCount, generator.roomMaxSize) = (rooms, new(largest, largest));
        (generator.startTile, generator.endTile, generator.floorTile, generator.hallwayTile) = (Tile("S"), Tile("E"), Tile("R"), Tile("H"));
        return generator;
    }

    private static SceneObject Tile(string name) => Importers.Template(name, """<BoxCollider size="1,0,1" layer="Tile"/>""");

    private static string Build(Generator2D generator, int seed)
    {
        while (generator.Transform.ChildCount > 0)
        {
            EngineObject.DestroyNow(generator.Transform.GetChild(0).SceneObject);
        }
        generator.Generate(seed);
        return Read(generator);
    }

    /// <summary>The dungeon as rows of letters.</summary>
    private static string Read(Generator2D generator)
    {
        char[][] rows = [.. Enumerable.Range(0, generator.SceneSize.Y).Select(_ => Enumerable.Repeat('.', generator.SceneSize.X).ToArray())];
        for (int i = 0; i < generator.Transform.ChildCount; i++)
        {
            Transform tile = generator.Transform.GetChild(i);
            rows[(int)tile.Position.Z / 6][(int)tile.Position.X / 6] = tile.Name[0];
            Assert.Equal(new Vector3(6, 1, 6), tile.LocalScale);
        }
        return string.Join('\n', rows.Select(row => new string(row)));
    }

    /// <summary>How many cells cannot be reached from the start.</summary>
    private static int Unreached(string[] rows)
    {
        HashSet<Vector2Int> open = [.. from x in Enumerable.Range(0, rows[0].Length) from y in Enumerable.Range(0, rows.Length) where rows[y][x] != '.' select new Vector2Int(x, y)];
        Stack<Vector2Int> next = new([Vector2Int.Zero]);
        while (next.TryPop(out Vector2Int cell))
        {
            if (open.Remove(cell))
            {
                Array.ForEach<Vector2Int>([new(1, 0), new(-1, 0), new(0, 1), new(0, -1)], side => next.Push(cell + side));
            }
        }
        return open.Count;
    }

    private static List<(string Kind, Vector3 Place, Vector3 Size)> Solids(int rooms, string size, string largest)
    {
        Generator3D generator = new SceneObject("dungeon").AddComponent<Generator3D>();
        (generator.roomCount, generator.size, generator.roomMaxSize) = (rooms, Cell(size), Cell(largest));
        generator.cube = Importers.Template("cube", "<MeshRenderer/>");
        (generator.redMaterial, generator.blueMaterial, generator.greenMaterial) = (Look("room"), Look("hall"), Look("stairs"));
        App.Frame();
        List<MeshRenderer> cubes = SceneObject.FindComponents<MeshRenderer>();
        List<(string, Vector3, Vector3)> solids = [.. cubes.Select(cube => (cube.Material!.Name, cube.Transform.Position, cube.Transform.LocalScale))];
        cubes.ForEach(cube => EngineObject.DestroyNow(cube.SceneObject));
        return solids;

        static Vector3Int Cell(string text) => (Vector3Int)ValueText.Parse(text, typeof(Vector3Int));

        static Material Look(string name) => new("surface") { Name = name };
    }

    /// <summary>For each hallway with its stairs, how many rooms it joins. Whoever leaves a room stays on his floor.</summary>
    private static IEnumerable<int> RoomsOfHallways(List<(string Kind, Vector3 Place, Vector3 Size)> solids)
    {
        Dictionary<Vector3Int, int> rooms = solids.Where(solid => solid.Kind == "room").SelectMany((room, i) => Cells([room]).Select(cell => (cell.Cell, i))).ToDictionary();
        HashSet<Vector3Int> open = [.. Cells(solids.Where(solid => solid.Kind != "room")).Select(cell => cell.Cell)];
        while (open.Count > 0)
        {
            HashSet<int> joined = [];
            Stack<Vector3Int> next = new([open.First()]);
            while (next.TryPop(out Vector3Int cell))
            {
                if (open.Remove(cell))
                {
                    Array.ForEach<Vector3Int>([new(1, 0, 0), new(-1, 0, 0), new(0, 0, 1), new(0, 0, -1), new(0, 1, 0), new(0, -1, 0)], side => next.Push(cell + side));
                    joined.UnionWith(((Vector3Int[])[new(1, 0, 0), new(-1, 0, 0), new(0, 0, 1), new(0, 0, -1)]).Where(side => rooms.ContainsKey(cell + side)).Select(side => rooms[cell + side]));
                }
            }
            yield return joined.Count;
        }
    }

    private static IEnumerable<(string Kind, Vector3Int Cell)> Cells(IEnumerable<(string Kind, Vector3 Place, Vector3 Size)> solids) =>
        from solid in solids
        from x in Enumerable.Range((int)solid.Place.X, (int)solid.Size.X)
        from y in Enumerable.Range((int)solid.Place.Y, (int)solid.Size.Y)
        from z in Enumerable.Range((int)solid.Place.Z, (int)solid.Size.Z)
        select (solid.Kind, new Vector3Int(x, y, z));
}
