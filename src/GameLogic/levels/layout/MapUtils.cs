using System.Numerics;

namespace GameLogic.Client;

/// <summary>
/// Lays out the map of a fight: a walk from the middle in one general direction, leg by leg, with a room at the end of each.
/// All chance comes from <see cref="Chance"/>, so a seed brings a map back.
/// </summary>
public class MapUtils : Singler<MapUtils>, ISingler
{
    private const int MOST_TRIES = 10;
    private const float START_DISTANCE = 8f;

    // Degrees from +x toward +y, one range for each side of the map.
    private readonly (float Min, float Max)[] m_direction = [(-75f, 75f), (15f, 165f), (105f, 255f), (200f, 350f)];
    private readonly Dictionary<int, PathVo> m_resultPaths = new(300);
    private readonly Dictionary<int, RoomVo> m_roomVos = new(12);
    private Vector2Int m_sceneSize;
    private Vector2Int m_startPos;
    private Vector2Int m_endPos;
    private int m_side;
    private Grid2D<CellType> m_grid = new(Vector2Int.Zero, Vector2Int.Zero);
    private DungeonPathfinder2D m_aStar = new(Vector2Int.Zero);

    /// <summary>The size of the map in cells.</summary>
    public Vector2Int sceneSize => m_sceneSize;

    /// <summary>Where all maps begin.</summary>
    public Vector2Int startPos => m_startPos;

    /// <summary>The end of the last map that had one.</summary>
    public Vector2Int endPos => m_endPos;

    /// <summary>Where the last map leads, in degrees from +y toward +x: 0, 90, 180 or 270.</summary>
    public float heading => (5 - m_side) % 4 * 90f;

    public void OnInit()
    {
    }

    public void Load(Vector2Int sceneSize)
    {
        m_sceneSize = sceneSize;
        m_resultPaths.Clear();
        m_roomVos.Clear();
        m_aStar = new DungeonPathfinder2D(sceneSize);
        m_grid = new Grid2D<CellType>(sceneSize, Vector2Int.Zero);
        m_startPos = new Vector2Int(sceneSize.X >> 1, sceneSize.Y >> 1);
        LogUtils.Log("MapUtils::Load startPos = ", m_startPos.ToString(), " sceneSize = ", sceneSize.ToString());
    }

    public void Clear()
    {
        Reset();
        m_aStar.Clear();
    }

    /// <summary>Makes a new map and returns its cells by their numbers, in the order in which they were first written.</summary>
    /// <param name="segment">The number of rooms, start and end included.</param>
    /// <param name="distance">From room to room.</param>
    /// <param name="startTileSize">How many cells the start reaches out from its centre.</param>
    /// <param name="endTileSize">The same of the end.</param>
    /// <param name="roomTileSize">The same of the rooms between them.</param>
    /// <returns>Always the same dictionary, which the next map empties.</returns>
    public Dictionary<int, PathVo> GetRandomPath(int segment, int distance, int startTileSize, int endTileSize, int roomTileSize)
    {
        Reset();
        List<PathVo> centers = ListPool<PathVo>.Get();
        Vector2Int legStart = m_startPos;
        m_side = Chance.Range(0, m_direction.Length);
        for (int leg = 0; leg < segment - 1; leg++)
        {
            Vector2 point = GetRandomPoint(legStart, distance, m_side);
            Vector2Int legEnd = new((int)point.X, (int)point.Y);
            if (m_aStar.FindPath(legStart, legEnd, OnCalculatePathCostHandler) is { } route)
            {
                WriteLeg(route, leg, leg == segment - 2, centers);
                legStart = legEnd;
            }
        }
        foreach (PathVo center in centers)
        {
            AddRoom(center, center.cellType switch
            {
                CellType.Start => startTileSize,
                CellType.End => endTileSize,
                _ => roomTileSize,
            });
        }
        ListPool<PathVo>.Release(centers);
        return m_resultPaths;
    }

    /// <summary>The room with this number, or null; 0 is the start.</summary>
    public RoomVo? GetRoomById(int roomId) => m_roomVos.GetValueOrDefault(roomId);

    /// <summary>What lies there; nothing outside the map.</summary>
    public CellType GetCellType(int x, int y) => m_grid.InBounds(new Vector2Int(x, y)) ? m_grid[x, y] : CellType.None;

    /// <summary>Adds the cells of the square that reaches this far from a point, row by row, as far as the map goes.</summary>
    public List<Vector2Int> GetPointSide(Vector2Int point, List<Vector2Int> list, int floor)
    {
        for (int y = Math.Max(point.Y - floor, 0); y <= Math.Min(point.Y + floor, m_sceneSize.Y - 1); y++)
        {
            for (int x = Math.Max(point.X - floor, 0); x <= Math.Min(point.X + floor, m_sceneSize.X - 1); x++)
            {
                list.Add(new Vector2Int(x, y));
            }
        }
        return list;
    }

    private void Reset()
    {
        m_grid.Clear(CellType.None);
        m_resultPaths.Clear();
        m_roomVos.Clear();
    }

    // A point at this distance that lies neither on a hallway nor near the start of the walk. After ten tries any will do.
    private Vector2 GetRandomPoint(Vector2Int legStart, float radius, int direIdx)
    {
        Vector2 point = default;
        for (int i = 0; i < MOST_TRIES; i++)
        {
            (float sin, float cos) = MathF.SinCos(Chance.Range(m_direction[direIdx].Min, m_direction[direIdx].Max) * Maths.DegToRad);
            point = legStart + new Vector2(cos, sin) * radius;
            bool isInside = point.X >= 0f && point.Y >= 0f && point.X < m_sceneSize.X && point.Y < m_sceneSize.Y;
            if (isInside && m_grid[(int)point.X, (int)point.Y] != CellType.Hallway && Vector2.Distance(point, m_startPos) >= START_DISTANCE)
            {
                break;
            }
        }
        return point;
    }

    // Ways lead straight to the end of the leg and round the hallways that are there.
    private DungeonPathfinder2D.PathCost OnCalculatePathCostHandler(DungeonPathfinder2D.Node node, DungeonPathfinder2D.Node neighbor, Vector2Int end)
    {
        float cost = Vector2.Distance(neighbor.position, end);
        return new DungeonPathfinder2D.PathCost(true, m_grid[neighbor.position] switch
        {
            CellType.Side => cost + 50f,
            CellType.Hallway => cost + 100f,
            _ => cost,
        });
    }

    private void WriteLeg(List<Vector2Int> route, int leg, bool isLastLeg, List<PathVo> centers)
    {
        for (int i = 0; i < route.Count; i++)
        {
            bool isLast = i == route.Count - 1;
            PathVo cell = leg == 0 && i == 0 ? new PathVo(0, route[i], CellType.Start)
                : !isLast ? new PathVo(leg, route[i], CellType.Hallway)
                : new PathVo(leg + 1, route[i], isLastLeg ? CellType.End : CellType.Room);
            SetCellType(cell);
            if (cell.cellType != CellType.Hallway)
            {
                centers.Add(cell);
            }
            if (cell.cellType == CellType.End)
            {
                m_endPos = cell.position;
            }
        }
    }

    private void SetCellType(PathVo cell)
    {
        if (m_grid[cell.position] < cell.cellType)
        {
            m_grid[cell.position] = cell.cellType;
            m_resultPaths[MathUtils.GetCoordinateIndex(cell.position, m_sceneSize.X)] = cell;
        }
    }

    private void AddRoom(PathVo center, int size)
    {
        RoomVo room = new(center.segment, center, size);
        room.AddPath(center);
        m_roomVos.Add(center.segment, room);
        List<Vector2Int> square = GetPointSide(center.position, ListPool<Vector2Int>.Get(), size);
        foreach (Vector2Int position in square)
        {
            PathVo cell = center with { position = position };
            SetCellType(cell);
            room.AddPath(cell);
        }
        ListPool<Vector2Int>.Release(square);
    }
}
