using System.Diagnostics;
using System.Numerics;
using Graphs;

namespace GameLogic.Client;

/// <summary>
/// Builds a dungeon on one floor: rooms, and hallways along the shortest lines that join them all. It does so when it starts,
/// always the same one, and another one whenever its button is pressed.
/// </summary>
public partial class Generator2D : Component
{
    private const int FIRST_SEED = 289138792;
    private const int SMALLEST_ROOM = 3;

    private Random random = new(FIRST_SEED);
    private Grid2D<CellType> grid = new(Vector2Int.Zero, Vector2Int.Zero);
    private List<Room> rooms = [];
    private Delaunay2D? delaunay;
    private List<Prim.Edge> selectedEdges = [];

    /// <summary>In cells.</summary>
    public Vector2Int SceneSize { get; set; }

    /// <summary>How large a cell is in the world. The templates are 1 unit wide and grow to this.</summary>
    public Vector2Int TileSize { get; set; }

    public Vector2Int StartRoomSize { get; set; }

    public Vector2Int EndRoomSize { get; set; }

    /// <summary>How many rooms are tried, start and end included. What does not fit is left out.</summary>
    public int roomCount { get; set; }

    /// <summary>Random rooms stay below this.</summary>
    public Vector2Int roomMaxSize { get; set; }

    public SceneObject? floorTile { get; set; }

    public SceneObject? hallwayTile { get; set; }

    public SceneObject? startTile { get; set; }

    public SceneObject? endTile { get; set; }

    public SceneObject? normalTile { get; set; }

    /// <summary>The floor for those who walk, which is built again after each dungeon.</summary>
    public NavigationSurface? navMeshSurface { get; set; }

    protected override void Start()
    {
        long start = Stopwatch.GetTimestamp();
        Generate(FIRST_SEED);
        Log.Error($"Generate => {(long)Stopwatch.GetElapsedTime(start).TotalMilliseconds} seed = {FIRST_SEED}");
    }

    protected override void OnGui()
    {
        if (!Gui.Button(new Rect(0f, 0f, 100f, 50f), "Generate"))
        {
            return;
        }
        // At once, or the old squares would still be part of the new floor.
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
        {
            DestroyNow(Transform.GetChild(i).SceneObject);
        }
        int seed = Chance.Range(0, 999999999);
        Generate(seed);
        Log.Error($"Generate => seed = {seed}");
    }

    public void Generate(int seed)
    {
        random = new Random(seed);
        grid = new Grid2D<CellType>(SceneSize, Vector2Int.Zero);
        rooms = [];
        PlaceRooms();
        ChooseHallways();
        FindHallways();
        PlaceTiles();
        if (navMeshSurface != null)
        {
            navMeshSurface.Build();
        }
    }

    private void PlaceRooms()
    {
        TryRoom(Vector2Int.Zero, StartRoomSize, CellType.Start);
        TryRoom(SceneSize - EndRoomSize, EndRoomSize, CellType.End);
        for (int i = 2; i < roomCount; i++)
        {
            Vector2Int location = new(random.Draw(0, SceneSize.X), random.Draw(0, SceneSize.Y));
            Vector2Int size = new(random.Draw(SMALLEST_ROOM, roomMaxSize.X), random.Draw(SMALLEST_ROOM, roomMaxSize.Y));
            TryRoom(location, size, CellType.Room);
        }
    }

    private void TryRoom(Vector2Int location, Vector2Int size, CellType type)
    {
        Room room = new(location, size);
        Vector2Int end = location + size;
        if (rooms.Exists(other => Room.Intersect(other, room)) || location.X < 0 || location.Y < 0 || end.X > SceneSize.X || end.Y > SceneSize.Y)
        {
            return;
        }
        rooms.Add(room);
        for (int x = location.X; x < end.X; x++)
        {
            for (int y = location.Y; y < end.Y; y++)
            {
                grid[x, y] = type;
            }
        }
    }

    private void ChooseHallways()
    {
        List<Vertex> centers = [.. rooms.Select(static room => new Vertex<Room>(new Vector3(room.bounds.Center, 0f), room))];
        delaunay = Delaunay2D.Triangulate(centers);
        List<Prim.Edge> edges = [.. delaunay.Edges.Select(static edge => new Prim.Edge(edge.U, edge.V))];
        if (edges.Count == 0)
        {
            // Two rooms, or all on one line, make no triangle.
            edges = [.. centers.SelectMany((from, i) => centers.Skip(i + 1).Select(to => new Prim.Edge(from, to)))];
        }
        selectedEdges = edges.Count == 0 ? [] : Dungeon.ChooseHallways(edges, random);
    }

    private void FindHallways()
    {
        DungeonPathfinder2D finder = new(SceneSize);
        foreach (Prim.Edge edge in selectedEdges)
        {
            foreach (Vector2Int cell in finder.FindPath(CellOf(edge.U), CellOf(edge.V), CostOf) ?? [])
            {
                if (grid[cell] == CellType.None)
                {
                    grid[cell] = CellType.Hallway;
                }
            }
        }

        static Vector2Int CellOf(Vertex center) => new((int)center.Position.X, (int)center.Position.Y);
    }

    // Hallways keep out of ordinary rooms and like to share their way.
    private DungeonPathfinder2D.PathCost CostOf(DungeonPathfinder2D.Node from, DungeonPathfinder2D.Node to, Vector2Int end) =>
        new(true, Vector2.Distance(to.position, end) + grid[to.position] switch
        {
            CellType.Room => 10f,
            CellType.None => 5f,
            CellType.Hallway => 1f,
            _ => 0f,
        });

    private void PlaceTiles()
    {
        for (int x = 0; x < SceneSize.X; x++)
        {
            for (int y = 0; y < SceneSize.Y; y++)
            {
                SceneObject? tile = grid[x, y] switch
                {
                    CellType.Start => startTile,
                    CellType.End => endTile,
                    CellType.Room => floorTile,
                    CellType.Hallway => hallwayTile,
                    CellType.Side => normalTile,
                    _ => null,
                };
                if (tile != null)
                {
                    SceneObject.Instantiate(tile, new Vector3(x * TileSize.X, 0f, y * TileSize.Y), Quaternion.Identity, Transform).Transform.LocalScale = new Vector3(TileSize.X, 1f, TileSize.Y);
                }
            }
        }
    }
}
