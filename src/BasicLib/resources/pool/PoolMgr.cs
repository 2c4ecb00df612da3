using System.Numerics;

namespace Velmora.BasicLib.Pool;

/// <summary>
/// Pools of scene objects, one for each template: known by the hash of the template's path, or by a number of the
/// caller's choice. Both kinds of ids share one space.
/// </summary>
[TMonoSingleton("[Tools]/[Pool]", dontDestroy = true)]
public class PoolMgr : SinglerMono<PoolMgr>
{
    /// <summary>Seconds of game time between two looks at what could go.</summary>
    private const float MAX_CHECK_TIME = 60f;

    private readonly OrderedDictionary<int, PoolGroup> m_pools = [];
    private readonly Dictionary<int, SceneObject> m_singlePools = [];
    private int m_targetFps = 24;
    private float m_intervalTime;

    public override void OnInit()
    {
        base.OnInit();
        Transform.Position = new Vector3(10000f);
        m_targetFps = (int)(Time.TargetFrameRate * 0.8f);
    }

    /// <summary>A copy of the template at the path, whose pool is made when it is the first one. Null when there is no template, or when its copies are no T.</summary>
    public T? Get<T>(string path, bool isResident = false) where T : ObjectWarp
    {
        if (!m_pools.TryGetValue(StringHash.Of(path), out PoolGroup? pool))
        {
            return Init<T>(path, 10, 0, isResident);
        }
        ObjectWarp element = pool.Get();
        if (element is T wanted)
        {
            return wanted;
        }
        pool.Recycle(element);
        return null;
    }

    public ObjectWarp? Get(int poolId)
    {
        if (m_pools.TryGetValue(poolId, out PoolGroup? pool))
        {
            return pool.Get();
        }
        Complain("Object pool is not initialized");
        return null;
    }

    /// <summary>Takes a copy back. When its pool has ended meanwhile, the copy ends too.</summary>
    public void Recycle(ObjectWarp element)
    {
        if (m_pools.TryGetValue(element.poolId, out PoolGroup? pool))
        {
            pool.Recycle(element);
            return;
        }
        string name = element.Name;
        element.Destroy();
        Complain($"Object pool is not initialized poolId => {element.poolId} element => {name}");
    }

    public bool Has(int poolId) => m_pools.ContainsKey(poolId);

    /// <summary>Makes a pool; false when the id is taken or there is no template.</summary>
    public bool TryPreLoad<T>(int poolId, SceneObject? template, int maxCount, int initCount) where T : ObjectWarp
    {
        if (template == null || Has(poolId))
        {
            return false;
        }
        PoolGroup pool = new();
        pool.InitPool<T>(poolId, Transform, template, maxCount, initCount);
        m_pools.Add(poolId, pool);
        return true;
    }

    /// <summary>Makes a pool that holds the template for good; false when the id is taken or there is no template.</summary>
    public bool TryPreLoad<T>(int poolId, string path, int maxCount, int initCount, bool isResident = false) where T : ObjectWarp
    {
        if (TryPreLoad<T>(poolId, AssetSystem.Ins.LoadAsset<SceneObject>(path, isResident), maxCount, initCount))
        {
            return true;
        }
        AssetSystem.Ins.UnloadAsset(path);
        return false;
    }

    public void PreLoad<T>(int poolId, SceneObject? template, int maxCount, int initCount) where T : ObjectWarp
    {
        if (!TryPreLoad<T>(poolId, template, maxCount, initCount))
        {
            LogUtils.Warning("GameObjectPool is already init .");
        }
    }

    public void Destroy(int poolId)
    {
        if (m_pools.Remove(poolId, out PoolGroup? pool))
        {
            pool.Destroy();
        }
        else
        {
            LogUtils.Error("Object pool is not initialized");
        }
    }

    /// <summary>Ends every pool whose copies are known by exactly this component.</summary>
    public void Destroy<T>() where T : ObjectWarp
    {
        foreach (PoolGroup pool in m_pools.Values.Where(static pool => pool.type == typeof(T)).ToArray())
        {
            Destroy(pool.poolId);
        }
    }

    /// <summary>Ends all pools and destroys all single objects.</summary>
    public void ResetPool()
    {
        foreach (int poolId in m_pools.Keys.ToArray())
        {
            Destroy(poolId);
        }
        foreach (int poolId in m_singlePools.Keys.ToArray())
        {
            DestroySingle(poolId);
        }
    }

    /// <summary>Keeps one object under an id; the one that was there is destroyed.</summary>
    public void PreSingleLoad(int poolId, SceneObject obj)
    {
        if (m_singlePools.TryGetValue(poolId, out SceneObject? old))
        {
            Destroy(old);
        }
        m_singlePools[poolId] = obj;
    }

    public SceneObject? GetSingle(int poolId) => m_singlePools.GetValueOrDefault(poolId);

    public void DestroySingle(int poolId)
    {
        if (m_singlePools.Remove(poolId, out SceneObject? obj))
        {
            Destroy(obj);
        }
        else
        {
            LogUtils.Error("Object pool is not initialized");
        }
    }

    /// <summary>Lets go of what has been idle for long, one copy a frame, while the game has time to spare.</summary>
    protected override void LateUpdate()
    {
        m_intervalTime += Time.Delta;
        if (m_intervalTime <= MAX_CHECK_TIME)
        {
            return;
        }
        if (1f / Time.UnscaledDelta > m_targetFps)
        {
            float now = (float)Time.Real;
            foreach (PoolGroup pool in m_pools.Values)
            {
                if (pool.CheckExpired(now))
                {
                    return;
                }
            }
        }
        m_intervalTime = 0f;
    }

    private T? Init<T>(string path, int maxCount, int initCount, bool isResident) where T : ObjectWarp
    {
        SceneObject? template = AssetSystem.Ins.LoadAsset<SceneObject>(path, isResident);
        if (template == null)
        {
            AssetSystem.Ins.UnloadAsset(path);
            LogUtils.Warning("PoolMgr::Init failed , not found path => ", path);
            return null;
        }
        int poolId = StringHash.Of(path);
        PreLoad<T>(poolId, template, maxCount, initCount);
        return (T)m_pools[poolId].Get();
    }

    private static void Complain(string text)
    {
        if (Define.IsEditor)
        {
            LogUtils.Error(text);
        }
        else
        {
            LogUtils.Warning(text);
        }
    }
}
