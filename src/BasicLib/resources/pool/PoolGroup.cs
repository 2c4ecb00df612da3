namespace Velmora.BasicLib.Pool;

/// <summary>The copies of one template. Idle ones wait far outside every view and are handed out again, the last one first.</summary>
public class PoolGroup
{
    /// <summary>Seconds without a return after which idle copies may go.</summary>
    private const float MAX_EXPIRED_TIME = 120f;

    private readonly Stack<ObjectWarp> m_stack = new();
    private SceneObject? m_prefab;
    private SceneObject? m_root;
    private int m_poolId;
    private int m_initCount;
    private float m_lastUseTime;

    /// <summary>The component by which a copy is known.</summary>
    public Type type { get; private set; } = typeof(ObjectWarp);

    public int poolId => m_poolId;

    /// <summary>The template's name; null before the group is set up and after its end.</summary>
    public string? name => m_prefab == null ? null : m_prefab.Name;

    /// <summary>How many copies the group has made.</summary>
    public int countAll { get; private set; }

    public int countInactive => m_stack.Count;

    public int countActive => countAll - countInactive;

    /// <summary>Sets the group up with so many idle copies, which then stay for good; no more of them than the maximum, which limits nothing else.</summary>
    public void InitPool<T>(int poolId, Transform parent, SceneObject template, int maxCount, int initCount) where T : ObjectWarp
    {
        if (m_prefab != null)
        {
            LogUtils.Error("Already Init GameObjectPool.");
            return;
        }
        type = typeof(T);
        m_prefab = template;
        m_poolId = poolId;
        m_root = new SceneObject(template.Name);
        m_root.Transform.SetParent(parent, keepWorld: false);
        m_initCount = Math.Max(0, Math.Min(maxCount, initCount));
        for (int i = 0; i < m_initCount; i++)
        {
            Recycle(Instantiate());
        }
    }

    public ObjectWarp Get()
    {
        ObjectWarp? element;
        do
        {
            // Somebody may have destroyed an idle copy.
            element = m_stack.TryPop(out ObjectWarp? idle) ? idle : Instantiate();
        }
        while (element == null);
        element.Pop();
        element.Allocate();
        return element;
    }

    /// <summary>Takes a copy back, unless it is here already or has been destroyed.</summary>
    public void Recycle(ObjectWarp element)
    {
        if (CObjectPools.CheckExist(m_stack, element) || (element.invalid && CObjectPools.Refuse($"PoolGroup::Recycle this is not in use, element = {element}")))
        {
            return;
        }
        element.Transform.SetParent(m_root!.Transform, keepWorld: false);
        element.Transform.LocalPosition = default;
        element.Push();
        element.Recycle();
        m_stack.Push(element);
        m_lastUseTime = (float)Time.Real;
    }

    /// <summary>Destroys one idle copy when the group has not been used for long; false when there is nothing to save.</summary>
    public bool CheckExpired(float realtimeSinceStartup)
    {
        if (realtimeSinceStartup - m_lastUseTime <= MAX_EXPIRED_TIME || m_stack.Count <= m_initCount)
        {
            return false;
        }
        m_stack.Pop().Destroy();
        return true;
    }

    /// <summary>Ends the group with its idle copies. Those in use stay, and are destroyed when they are given back.</summary>
    public void Destroy()
    {
        while (m_stack.TryPop(out ObjectWarp? idle))
        {
            idle.Destroy();
        }
        m_prefab = null;
        EngineObject.Destroy(m_root);
    }

    private ObjectWarp Instantiate()
    {
        ObjectWarp element = (ObjectWarp)SceneObject.Instantiate(m_prefab!, m_root!.Transform).GetOrAddComponent(type);
        element.Instance();
        element.poolId = m_poolId;
        countAll++;
        return element;
    }
}
