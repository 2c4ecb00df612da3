namespace GameLogic.Screens;

// Each unit shows its floating texts one after the other, so that a burst of hits can be read.
public partial class HUDManager
{
    /// <summary>Frames between two texts of a unit.</summary>
    private const int PACE = 3;

    /// <summary>The texts that wait, by unit. Null means that one has been shown and none waits yet.</summary>
    private readonly Dictionary<string, Queue<BaseLoadHead>?> m_dicQueues = [];

    private readonly List<string> m_keys = [];
    private int m_frameCount;

    /// <summary>Shows a floating text at once, or behind the earlier ones of the same unit.</summary>
    public void AddQueue(string uniqueId, BaseLoadHead head)
    {
        if (!m_dicQueues.TryGetValue(uniqueId, out Queue<BaseLoadHead>? queue))
        {
            m_dicQueues.Add(uniqueId, null);
            Play(head);
            return;
        }
        if (queue is null)
        {
            m_dicQueues[uniqueId] = queue = QueuePool<BaseLoadHead>.Get();
        }
        head.Hide();
        queue.Enqueue(head);
    }

    public void Play(BaseLoadHead head)
    {
        Add(head);
        head.Show();
    }

    /// <summary>At every third frame the next text of each unit begins.</summary>
    public void UpdateQueue()
    {
        m_frameCount++;
        if (m_frameCount % PACE != 0 || m_dicQueues.Count == 0)
        {
            return;
        }
        foreach ((string unitId, Queue<BaseLoadHead>? queue) in m_dicQueues)
        {
            if (queue is { Count: > 0 })
            {
                Play(queue.Dequeue());
            }
            else
            {
                m_keys.Add(unitId);
            }
        }
        foreach (string unitId in m_keys)
        {
            if (m_dicQueues.Remove(unitId, out Queue<BaseLoadHead>? queue) && queue is not null)
            {
                QueuePool<BaseLoadHead>.Release(queue);
            }
        }
        m_keys.Clear();
    }

    private void ClearQueues()
    {
        foreach (Queue<BaseLoadHead>? queue in m_dicQueues.Values)
        {
            if (queue is null)
            {
                continue;
            }
            while (queue.TryDequeue(out BaseLoadHead? head))
            {
                head.Recycle();
            }
            QueuePool<BaseLoadHead>.Release(queue);
        }
        m_keys.Clear();
        m_dicQueues.Clear();
    }
}
