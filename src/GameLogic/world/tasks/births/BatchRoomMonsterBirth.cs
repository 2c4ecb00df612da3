using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings monsters in waves anywhere in the room, and in the last room the boss of the level.</summary>
public class BatchRoomMonsterBirth : BatchBirthBase
{
    public void CreateBoss()
    {
        if (API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetLevelInfo((int)m_mapType, m_gateLevel) is { bossConfigID.Length: > 0 } level)
        {
            CreateBoss(GeneratorSingle2D.Ins.GetWorldPos(m_room!.centerPos), m_mapType, m_gateLevel, m_gateIndex, level.bossConfigID);
        }
    }

    /// <summary>A place in or beside the cell.</summary>
    public Vector3 GetRandomPos(Vector2Int cell)
    {
        Vector2Int size = GeneratorSingle2D.Ins.tileSize;
        return GeneratorSingle2D.Ins.GetWorldPos(cell) + new Vector3(Chance.Range(-size.X, size.X), 0f, Chance.Range(-size.Y, size.Y));
    }

    protected override void AddBatch(List<Vector3> places, int count)
    {
        if (m_room is not { pathVos: { Count: > 0 } cells })
        {
            return;
        }
        for (int i = 0; i < count; i++)
        {
            Vector3 place = GetRandomPos(cells[Chance.Range(0, cells.Count)].position);
            // Beside the room there may be nothing to stand on.
            places.Add(BehaviorUtils.GetValidPosition(place, float.PositiveInfinity));
        }
    }

    protected override void OnLastBatch()
    {
        if (m_room is { cellType: CellType.End })
        {
            CreateBoss();
        }
    }
}
