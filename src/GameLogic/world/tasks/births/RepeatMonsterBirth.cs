using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings rings of monsters around the birth point, which belong to no room.</summary>
public class RepeatMonsterBirth : PointBirthBase
{
    private readonly List<Vector3> m_places = [];
    private float m_curentTime;
    private int m_level;

    /// <summary>Seconds from one ring to the next.</summary>
    public float birthTime { get; set; } = 1f;

    /// <summary>How many rings are still to come.</summary>
    public int repeatCount { get; set; } = 1;

    public int randomCount { get; set; } = 6;

    protected override void OnStart()
    {
        base.OnStart();
        m_level = GetPassGateLevel();
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_curentTime <= 0f)
        {
            m_places.Clear();
            AddRing(m_places, Transform.Position, randomCount);
            foreach (Vector3 place in m_places)
            {
                CreateMonster(place, m_mapType, m_level, 0);
            }
            repeatCount -= m_places.Count > 0 ? 1 : 0;
            m_curentTime = birthTime;
        }
        if (repeatCount < 1)
        {
            return TreeStatus.Success;
        }
        m_curentTime -= Time.Delta;
        return TreeStatus.Running;
    }
}
