namespace GameLogic.UI.Kit;

/// <summary>The rows of a list that are not in use.</summary>
public class ScrollRectPool : Component
{
    private readonly Stack<SceneObject> m_parked = new();

    /// <summary>What all rows are copies of.</summary>
    public SceneObject? poolObjectPrefab { get; set; }

    /// <summary>The name that parked rows bear.</summary>
    public string PoolName { get; set; } = "";

    /// <summary>A row that is switched on.</summary>
    public SceneObject Take()
    {
        if (!m_parked.TryPop(out SceneObject? row))
        {
            row = SceneObject.Instantiate(poolObjectPrefab!, Transform);
            row.AddComponent<PoolObject>().poolName = PoolName;
        }
        row.SetActive(true);
        return row;
    }

    /// <summary>Parks a row. One of another pool is refused.</summary>
    public void Return(SceneObject row)
    {
        PoolObject? mark = row.GetComponent<PoolObject>();
        if (mark == null || mark.poolName != PoolName)
        {
            LogUtils.Error($"Trying to add object to incorrect pool {(mark == null ? "" : mark.poolName)} {PoolName}");
            return;
        }
        CanvasGroup? group = row.GetComponent<CanvasGroup>();
        if (group != null)
        {
            group.BlocksTouches = true;
        }
        row.SetActive(false);
        row.Name = PoolName;
        row.Transform.SetParent(Transform, keepWorld: false);
        m_parked.Push(row);
    }
}

/// <summary>Says to which pool a row belongs.</summary>
public class PoolObject : Component
{
    public string poolName { get; set; } = "";
}
