using System.Numerics;

namespace GameLogic.Client;

/// <summary>
/// The floor of a fight: a square for each cell of the map, of which only those near the player are seen, and a tile for each unit
/// of the world on which somebody can stand.
/// </summary>
public class TileManager : Singler<TileManager>, ISingler
{
    private const int BIRTH_TRIES = 10;
    private const float BIRTH_REACH = 5f;
    private const int WAY_TRIES = 3;
    private const float WAY_REACH = 2f;

    private readonly Vector2Int m_showTileSize = new(20, 20);
    private readonly Vector2Int m_showTileHalfSize = new(10, 10);
    private readonly Dictionary<int, TileBoxWarp> m_birthDic = new(100);
    private readonly Dictionary<int, Tile> m_gridTiles = new(200);
    private readonly HashSet<int> m_blockGrids = [];
    private Transform? m_root;
    private Vector2Int m_tileSize = new(1, 1);

    // How many units of the world the map is wide, by which both cells and tiles are numbered.
    private int m_sceneSize;

    public enum TileState : byte
    {
        None,
        Block,
    }

    /// <summary>A unit of the world on which somebody can stand.</summary>
    public readonly record struct Tile(TileState tileState, Vector2Int position, int index);

    public void OnInit()
    {
    }

    /// <summary>Says where the squares go and how large they are. Those that are there stay.</summary>
    /// <param name="sceneSize">The size of the map in cells.</param>
    /// <param name="tileSize">That of a cell in units of the world.</param>
    public void PreLoad(Transform root, Vector2Int sceneSize, Vector2Int tileSize)
    {
        m_root = root;
        m_tileSize = tileSize;
        m_sceneSize = sceneSize.X * tileSize.X;
    }

    /// <summary>Lays the square of a cell. It is not seen before the next <see cref="UpdateShowTile"/>.</summary>
    /// <param name="worldPos">The cell's corner.</param>
    public void Build(CellType cellType, Vector3 worldPos, Vector2Int gridPos, int idx, Vector2Int tileSize)
    {
        string? style = cellType switch
        {
            CellType.Side => "normal",
            CellType.Hallway => "Sand4",
            CellType.Start => "start",
            CellType.End => "end",
            CellType.Room => "Egypt_FloorTileSmall3",
            _ => null,
        };
        if (style is not null)
        {
            PlaceCube(cellType, style, worldPos, gridPos, tileSize);
        }
    }

    /// <summary>Shows the squares around a place and hides all others.</summary>
    public void UpdateShowTile(Vector3 position)
    {
        Vector2Int start = new Vector2Int((int)position.X / m_tileSize.X, (int)position.Z / m_tileSize.Y) - m_showTileHalfSize, end = start + m_showTileSize;
        foreach (TileBoxWarp box in m_birthDic.Values)
        {
            Vector2Int cell = box.gridPos;
            if (cell.X >= start.X && cell.X < end.X && cell.Y >= start.Y && cell.Y < end.Y)
            {
                box.Show();
            }
            else
            {
                box.Hide();
            }
        }
    }

    /// <summary>Blocks the tiles on which somebody stands, and no others.</summary>
    public void UpdateGrid(List<Vector3> positions)
    {
        m_blockGrids.Clear();
        foreach (Vector3 position in positions)
        {
            if (TryGetTile(Round(position), out Tile tile))
            {
                m_blockGrids.Add(tile.index);
            }
        }
    }

    /// <summary>A free place on the floor, anywhere in a square around the centre; near the centre itself when none is found by chance.</summary>
    public Vector3 GetRandomBirthPos(Vector3 center, int range)
    {
        for (int i = 0; i < BIRTH_TRIES; i++)
        {
            Vector2Int cell = new((int)center.X + Chance.Range(-range, range), (int)center.Z + Chance.Range(-range, range));
            if (IsFree(cell))
            {
                return GetFloor(new Vector3(cell.X, 0f, cell.Y), BIRTH_REACH);
            }
        }
        LogUtils.Log("GetRandomBirthPos Failed!");
        return GetFloor(center, BIRTH_REACH);
    }

    /// <summary>A free place on the floor at this distance on the way from start to end, or a little farther; else near the end.</summary>
    public Vector3 GetValidPosition(Vector3 start, Vector3 end, float distance)
    {
        for (int i = 0; i < WAY_TRIES; i++)
        {
            Vector3 point = MathUtils.GetBetweenPointVec3(start, end, distance + i);
            if (IsFree(Round(point)))
            {
                return GetFloor(point with { Y = 0f }, WAY_REACH);
            }
        }
        LogUtils.Log("GetValidPosition Failed!");
        return GetFloor(end, WAY_REACH);
    }

    /// <summary>Takes a single square away.</summary>
    public void Release(TileBoxWarp box)
    {
        m_birthDic.Remove(box.index);
        API.Pool.Recycle(box);
    }

    public void Clear()
    {
        foreach (TileBoxWarp box in m_birthDic.Values)
        {
            // Squares that were destroyed with their scene cannot go back to the pool.
            if (box != null)
            {
                API.Pool.Recycle(box);
            }
        }
        m_birthDic.Clear();
        m_gridTiles.Clear();
        m_blockGrids.Clear();
    }

    public void Destroy() => Clear();

    private void PlaceCube(CellType cellType, string style, Vector3 worldPos, Vector2Int gridPos, Vector2Int size)
    {
        int key = MathUtils.GetCoordinateIndex(gridPos, m_sceneSize);
        if (m_birthDic.ContainsKey(key))
        {
            // Only one square for each cell is kept in the list, so a second one would never be released.
            LogUtils.Warning("TimeManager::PlaceCube Object already exists.");
            return;
        }
        TileBoxWarp? box = API.Pool.Get<TileBoxWarp>(API.Asset.GetPath("Box"));
        if (box == null)
        {
            return;
        }
        // Tiles reach half a unit to each side of their numbers.
        box.Transform.SetParent(m_root, keepWorld: false);
        box.Transform.LocalPosition = new Vector3(worldPos.X + (size.X >> 1) - 0.5f, 0f, worldPos.Z + (size.Y >> 1) - 0.5f);
        box.Load(cellType, key, style, size, gridPos);
        m_birthDic.Add(key, box);
        AddGridTile(worldPos, size);
    }

    private void AddGridTile(Vector3 pos, Vector2Int size)
    {
        List<Vector2Int> cells = ListPool<Vector2Int>.Get();
        MathUtils.GetPositionsWithin(new Vector2Int((int)pos.X, (int)pos.Z), size, ref cells);
        foreach (Vector2Int cell in cells)
        {
            int index = MathUtils.GetCoordinateIndex(cell, m_sceneSize);
            if (!m_gridTiles.TryAdd(index, new Tile(TileState.None, cell, index)))
            {
                LogUtils.Warning(cell.ToString(), "index = ", index.ToString(), " already exits.");
            }
        }
        ListPool<Vector2Int>.Release(cells);
    }

    private bool IsFree(Vector2Int cell) => TryGetTile(cell, out Tile tile) && !m_blockGrids.Contains(tile.index);

    // Beside the map a number belongs to a tile of the next row.
    private bool TryGetTile(Vector2Int cell, out Tile tile) => m_gridTiles.TryGetValue(MathUtils.GetCoordinateIndex(cell, m_sceneSize), out tile) && tile.position == cell;

    private static Vector2Int Round(Vector3 position) => new((int)MathF.Round(position.X), (int)MathF.Round(position.Z));

    private static Vector3 GetFloor(Vector3 point, float reach) => Navigation.Nearest(point, reach, out Vector3 floor) ? floor : point;
}
