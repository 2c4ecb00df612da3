using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings monsters around several places of the room, one after the other. Never ends by itself.</summary>
public class MonsterMutilsPointBirth : PointBirthBase
{
    /// <summary>In updates.</summary>
    private const int BIRTH_INTERVAL = 10;

    private readonly List<Vector3> m_birthPos = [];
    private int m_index;
    private int m_frame;

    public int birthPointCount { get; set; } = 3;

    /// <summary>How many appear at each place.</summary>
    public int randomCount { get; set; } = 6;

    /// <summary>Adds the centre and places around it, so many in all.</summary>
    public void GetBirthPos(Vector3 position, int count)
    {
        AddRing(m_birthPos, position, count - 1);
        m_birthPos.Add(position);
    }

    protected override void OnStart()
    {
        base.OnStart();
        m_birthPos.Clear();
        m_index = m_frame = 0;
        for (int i = 0; i < birthPointCount && m_room is { pathVos.Count: > 0 }; i++)
        {
            Vector3 cell = m_room.GetRandomPos();
            GetBirthPos(GeneratorSingle2D.Ins.GetWorldPos(new Vector2Int((int)cell.X, (int)cell.Z)), randomCount);
        }
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_frame % BIRTH_INTERVAL == 0 && m_index < m_birthPos.Count)
        {
            CreateMonster(m_birthPos[m_index], m_mapType, GetPassGateLevel(), m_gateIndex);
            m_index++;
        }
        m_frame++;
        return TreeStatus.Running;
    }
}
