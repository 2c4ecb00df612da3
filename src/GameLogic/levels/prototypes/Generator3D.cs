/*
 * Start runs the whole build in a fixed order, each step reading what earlier ones left in the
 * fields. Rooms are placed at random and marked in the grid, their centres are triangulated,
 * hallways are chosen among the resulting edges, and a route is searched and dug for each. CostOf
 * judges steps by the present grid, so routes dug earlier shape later ones.
 */
using System.Numerics;
using Graphs;

namespace GameLogic.Client;

/// <summary>
/// Builds a dungeon over several floors when it starts, always the same one: rooms in red, hallways in blue and the staircases
/// between the floors in green.
/// </summary>
public partial class Generator3D : Component
{
    private Random random = new(0);
    private Grid3D<CellType> grid = new(Vector3Int.Zero, Vector3Int.Zero);
    private List<Room> rooms = [];
    private Delaunay3D? delaunay;
    private List<Prim.Edge> selectedEdges = [];

    /// <summary>In cells, which are 1 unit wide.</summary>
    public Vector3Int size { get; set; }

    /// <summary>How many rooms are tried. What does not fit is left out.</summary>
    public int roomCount { get; set; }

    public Vector3Int roomMaxSize { get; set; }

    /// <summary>A cube of 1 unit with a <see cref="MeshRenderer"/>.</summary>
    public SceneObject? cube { get; set; }

    public Material? redMaterial { get; set; }

    public Material? blueMaterial { get; set; }

    public Material? greenMaterial { get; set; }

    protected override void Start()
    {
        random = new Random(0);
        grid = new Grid3D<CellType>(size, Vector3Int.Zero);
        rooms = [];
        PlaceRooms();
        Triangulate();
        CreateHallways();
        PathfindHallways();
    }

    private void PlaceRooms()
    {
        for (int i = 0; i < roomCount; i++)
        {
            // An attempt draws six numbers even if the room is then rejected, and the choice of
            // hallways goes on with the same random. Adding or reordering draws therefore changes
            // the rest of the dungeon.
            Vector3Int location = new(random.Draw(0, size.X), random.Draw(0, size.Y), random.Draw(0, size.Z));
            Vector3Int extent = new(random.Draw(1, roomMaxSize.X + 1), random.Draw(1, roomMaxSize.Y + 1), random.Draw(1, roomMaxSize.Z + 1));
            // The widened copy is only for the test and keeps a free column between neighbours. A
            // room from x = 4 with width 2 is tested as 3 to 7, so one ending at 4 blocks it and
            // one ending at 3 does not. Height is not widened, so rooms may lie directly on top of
            // each other.
            Room room = new(location, extent), withWalls = new(location + new Vector3Int(-1, 0, -1), extent + new Vector3Int(2, 0, 2));
            Vector3Int end = room.bounds.max;
            // The last layer of cells stays free on every side.
            if (rooms.Exists(other => Room.Intersect(other, withWalls)) || end.X >= size.X || end.Y >= size.Y || end.Z >= size.Z)
            {
                continue;
            }
            rooms.Add(room);
            PlaceRoom(location, extent);
            foreach (Vector3Int cell in room.Cells())
            {
                grid[cell] = CellType.Room;
            }
        }
    }

    private void Triangulate() =>
        delaunay = Delaunay3D.Triangulate([.. rooms.Select(static room => new Vertex<Room>(room.Center, room))]);

    private void CreateHallways() =>
        selectedEdges = Dungeon.ChooseHallways([.. delaunay!.Edges.Select(static edge => new Prim.Edge(edge.U, edge.V))], random);

    private void PathfindHallways()
    {
        DungeonPathfinder3D finder = new(size);
        foreach (Prim.Edge edge in selectedEdges)
        {
            Vector3Int end = CellOf(edge.V);
            // Each route is dug before the next search, which then sees its hallways and stairs.
            // An edge without a route is skipped.
            if (finder.FindPath(CellOf(edge.U), end, (from, to) => CostOf(from.Position, to.Position, end)) is { } route)
            {
                Dig(route);
            }
        }

        // The cast cuts off halves, which stays inside the room: x from 2 to 5 has its centre at
        // 3.5 and gives cell 3.
        static Vector3Int CellOf(Vertex center) => new((int)center.Position.X, (int)center.Position.Y, (int)center.Position.Z);
    }

    private void Dig(List<Vector3Int> route)
    {
        for (int i = 0; i < route.Count; i++)
        {
            if (grid[route[i]] == CellType.None)
            {
                grid[route[i]] = CellType.Hallway;
            }
            // Only a staircase changes the floor between two cells of a route. The route leaves
            // out the four cells in between, so they are worked out again here.
            if (i > 0 && route[i].Y != route[i - 1].Y)
            {
                foreach (Vector3Int cell in Staircase.Cells(route[i - 1], route[i]))
                {
                    grid[cell] = CellType.Stairs;
                    PlaceStairs(cell);
                }
            }
        }
        foreach (Vector3Int cell in route)
        {
            // Cells in rooms keep their type and get no cube here, as the room's own cube covers
            // them.
            if (grid[cell] == CellType.Hallway)
            {
                PlaceHallway(cell);
            }
        }
    }

    private DungeonPathfinder3D.PathCost CostOf(Vector3Int from, Vector3Int to, Vector3Int end)
    {
        float distance = Vector3.Distance(to, end);
        if (from.Y == to.Y)
        {
            // The distance left is part of each step's price. At 10 cells from the end, a hallway
            // costs 10, a free cell 11 and a room 15, so routes tend to share hallways and avoid
            // rooms. Stairs cannot be walked through sideways.
            return new DungeonPathfinder3D.PathCost(grid[to] != CellType.Stairs, distance + grid[to] switch
            {
                CellType.Room => 5f,
                CellType.None => 1f,
                _ => 0f,
            }, isStairs: false);
        }
        // A staircase neither begins nor ends in a room or on other stairs, and its four cells
        // must be untouched, since Dig overwrites them without looking.
        bool isFree = grid[from] is CellType.None or CellType.Hallway && grid[to] is CellType.None or CellType.Hallway
            && Array.TrueForAll(Staircase.Cells(from, to), cell => grid[cell] == CellType.None);
        return new DungeonPathfinder3D.PathCost(isFree, 100f + distance, isStairs: true);
    }

    private void PlaceRoom(Vector3Int location, Vector3Int extent) => PlaceCube(location, extent, redMaterial);

    private void PlaceHallway(Vector3Int location) => PlaceCube(location, new Vector3Int(1, 1, 1), blueMaterial);

    private void PlaceStairs(Vector3Int location) => PlaceCube(location, new Vector3Int(1, 1, 1), greenMaterial);

    private void PlaceCube(Vector3Int location, Vector3Int extent, Material? material)
    {
        if (cube != null)
        {
            Transform made = SceneObject.Instantiate(cube, location, Quaternion.Identity).Transform;
            made.LocalScale = extent;
            made.GetComponent<MeshRenderer>()!.Material = material;
        }
    }
}
