using System.Globalization;
using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings monsters in waves. The next one begins when few of the last are left; within a wave they come one after the other.</summary>
public abstract class BatchBirthBase : PointBirthBase
{
    private const float BATCH_SECONDS = 1.5f;

    /// <summary>In updates.</summary>
    private const int BIRTH_INTERVAL = 5;

    /// <summary>The places at which monsters of the present wave are still to appear.</summary>
    private readonly List<Vector3> m_createQueue = [];

    private int m_surplusCount = 3;
    private int m_batchCount = 1;
    private int m_randomCount = 6;
    private float m_curentTime;
    private int m_curBatchCount;
    private int m_tick;

    /// <summary>Adds the places of a wave.</summary>
    protected abstract void AddBatch(List<Vector3> places, int count);

    /// <summary>Runs once the last wave is on its way.</summary>
    protected virtual void OnLastBatch()
    {
    }

    protected override void OnStart()
    {
        (m_tick, m_curentTime, m_curBatchCount) = (0, 0f, 0);
        m_createQueue.Clear();
        ReadParams();
    }

    protected override void Read(VarStore store)
    {
        base.Read(store);
        // How many monsters may be left when the next wave comes, how many waves, how many in each.
        string[] numbers = store.GetString().Split(',');
        if (numbers.Length >= 3)
        {
            m_surplusCount = int.Parse(numbers[0], CultureInfo.InvariantCulture);
            m_batchCount = int.Parse(numbers[1], CultureInfo.InvariantCulture);
            m_randomCount = int.Parse(numbers[2], CultureInfo.InvariantCulture);
        }
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_curBatchCount >= m_batchCount)
        {
            if (m_createQueue.Count == 0)
            {
                return TreeStatus.Success;
            }
        }
        else if (m_curentTime <= 0f && UnitManager.Ins.CheckGateSurplusCount(m_gateIndex) <= m_surplusCount)
        {
            AddBatch(m_createQueue, m_randomCount);
            m_curentTime = BATCH_SECONDS;
            m_curBatchCount++;
            if (m_curBatchCount == m_batchCount)
            {
                OnLastBatch();
            }
        }
        Player? hero = UnitManager.Ins.player;
        if (m_tick % BIRTH_INTERVAL == 0 && m_createQueue.Count > 0 && hero != null && !hero.isDead)
        {
            CreateMonster(m_createQueue[0], m_mapType, m_gateLevel, m_gateIndex);
            m_createQueue.RemoveAt(0);
        }
        m_tick++;
        m_curentTime -= Time.Delta;
        return TreeStatus.Running;
    }
}
