using System.Numerics;

namespace GameLogic.Client;

/// <summary>A room of the fight map: a square of cells around its first one, cut off where the map ends.</summary>
public class RoomVo(int roomId, PathVo center, int size)
{
    private readonly List<PathVo> m_pathVos = new(10);
    private readonly int m_roomId = roomId;
    private readonly int m_size = size;
    private readonly PathVo m_center = center;

    public List<PathVo> pathVos => m_pathVos;

    public int index => m_roomId;

    /// <summary>How many cells it reaches out from its centre.</summary>
    public int size => m_size;

    public Vector2Int centerPos => m_center.position;

    /// <summary>Start, room or end.</summary>
    public CellType cellType => m_center.cellType;

    /// <summary>Adds a cell unless the room has one at this place.</summary>
    public void AddPath(PathVo pathVo)
    {
        if (!m_pathVos.Contains(pathVo))
        {
            m_pathVos.Add(pathVo);
        }
    }

    /// <summary>Any of its cells as (x, 0, y), counted in cells and not in units of the world.</summary>
    public Vector3 GetRandomPos()
    {
        Vector2Int cell = m_pathVos[Chance.Range(0, m_pathVos.Count)].position;
        return new Vector3(cell.X, 0f, cell.Y);
    }
}
