using System.Numerics;

namespace GameLogic.Burst;

/// <summary>Lets monsters burst into cubes of their own colours. What flies lives in a world of its own, from a fight scene's beginning to its end.</summary>
public class ExplosionManager : Singler<ExplosionManager>, ISingler
{
    /// <summary>The steps of bouncing cubes and of gold are measured in frames of this rate, whatever the game's own is.</summary>
    internal const float STEPS_PER_SECOND = 30f;

    /// <summary>How long a request waits for its system at most.</summary>
    private const float SPAWNER_SECONDS = 0.3f;

    private static readonly Vector3[] s_cubeVectexs =
    [
        new(-0.5f, -0.5f, -0.5f), new(-0.5f, 0.5f, -0.5f), new(0.5f, 0.5f, -0.5f), new(0.5f, -0.5f, -0.5f),
        new(0.5f, 0.5f, 0.5f), new(0.5f, -0.5f, 0.5f), new(-0.5f, 0.5f, 0.5f), new(-0.5f, -0.5f, 0.5f),
    ];

    private static readonly ushort[] s_cubeTriangles = [0, 1, 2, 0, 2, 3, 3, 2, 4, 3, 4, 5, 5, 4, 6, 5, 6, 7, 7, 6, 1, 7, 1, 0, 1, 6, 4, 1, 4, 2, 0, 3, 5, 0, 5, 7];

    // Monsters of one kind share their groups' arrays, and so all their cubes of one look are drawn together.
    private readonly Dictionary<Vector2[], Look> m_looks = [];

    private Entity m_cubeEntity;
    private Entity m_bossCubeEntity;
    private Material? m_material;
    private bool m_active;
    private Entity m_goldEntity;
    private EntityWorld? m_world;

    /// <summary>Whether monsters can burst.</summary>
    public bool active => m_active;

    public void OnInit()
    {
    }

    public void CreateWorld()
    {
        UnLoad();
        m_world = new EntityWorld("Explosion World");
        // Spawn systems run before LifeTimeSystem, which in a long frame would delete requests before they are carried out.
        m_world.Add(new SpawnCubeSystem());
        m_world.Add(new SpawnBossCubeSystem());
        m_world.Add(new SpawnGoldSystem());
        m_world.Add(new LifeTimeSystem());
        m_world.Add(new DestroyCubeTimeSystem());
        m_world.Add(new EnlargeBossCubeAuthoring());
        m_world.Add(new DelayMoveBossCubeTimeSystem());
        m_world.Add(new GravitySystem());
        m_world.Add(new DestroyBossSystem());
        m_world.Add(new DelayMoveTimeSystem());
        m_world.Add(new FacePlayerSystem());
        m_world.Add(new MovementSystem());
    }

    /// <summary>Takes over what cubes and gold are made from. A kind of burst whose template is missing is not shown.</summary>
    public void Load(SceneObject? goldPrefab, SceneObject? cubePrefab, SceneObject? bossCubePrefab, Material? material)
    {
        if (m_world is null)
        {
            LogUtils.Warning("ExplosionManager::Load there is no world.");
            return;
        }
        m_material = material;
        m_active = true;
        if (material == null)
        {
            LogUtils.Warning("ExplosionManager::Load cube material is null.");
        }
        Convert(cubePrefab, "cube", ref m_cubeEntity);
        Convert(goldPrefab, "gold", ref m_goldEntity);
        Convert(bossCubePrefab, "boss cube", ref m_bossCubeEntity);
        PreLoad();
    }

    /// <summary>Ends the world with all that flies in it.</summary>
    public void UnLoad()
    {
        m_active = false;
        m_world?.Dispose();
        m_world = null;
        foreach (Look look in m_looks.Values)
        {
            EngineObject.Destroy(look.Mesh);
        }
        m_looks.Clear();
        m_material = null;
        m_cubeEntity = m_bossCubeEntity = m_goldEntity = default;
    }

    /// <summary>Lets a monster's cubes fly away from a point.</summary>
    /// <param name="rotate">In degrees, as all angles here.</param>
    /// <param name="speed">Units a second for each unit between the point and a cube.</param>
    public void Explosion(ExplosionSerializer? serializer, Vector3 position, Vector3 rotate, Vector3 attachPos, float speed)
    {
        if (serializer == null || !CanShow(m_cubeEntity))
        {
            LogUtils.Warning("ExplosionManager::Exploseion failed. ");
            return;
        }
        foreach (UvInfos group in serializer.uvInfos)
        {
            AddSpawner(new CubeSettings(m_cubeEntity, position, rotate, attachPos, speed, group.vertices, GetLook(group.uv)));
        }
    }

    /// <summary>Lets a boss grow and then fall into bouncing cubes.</summary>
    public void ExplosionBoss(ExplosionSerializer? serializer, Vector3 position, Vector3 rotate, Vector3 attachPos)
    {
        if (serializer == null || !CanShow(m_bossCubeEntity))
        {
            LogUtils.Warning("ExplosionManager::ExplosionBoss failed. ");
            return;
        }
        foreach (UvInfos group in serializer.uvInfos)
        {
            AddSpawner(new BossSettings(m_bossCubeEntity, position, rotate, attachPos, group.vertices, GetLook(group.uv)));
        }
    }

    /// <summary>Lets gold fly out of a monster, and after a while to the hero.</summary>
    public void ShowGold(ExplosionSerializer? serializer, Vector3 position, Vector3 rotate, Vector3 attachPos, float speed, int gold)
    {
        if (serializer == null || !m_active || !m_world!.Exists(m_goldEntity))
        {
            LogUtils.Warning("ExplosionManager::Exploseion failed. ");
            return;
        }
        AddSpawner(new GoldSetting(gold, position, rotate, m_goldEntity, attachPos, speed, serializer.uvInfos));
    }

    private void Convert(SceneObject? prefab, string name, ref Entity entity)
    {
        if (prefab == null)
        {
            LogUtils.Warning("ExplosionManager::Load ", name, " prefab is null.");
        }
        else
        {
            entity = m_world!.Convert(prefab);
        }
    }

    /// <summary>Shows one cube of each kind, so that the first burst of a fight finds everything ready.</summary>
    private void PreLoad()
    {
        if (CanShow(m_cubeEntity))
        {
            AddSpawner(new CubeSettings(m_cubeEntity, default, default, default, 1f, [Vector3.Zero], GetLook([])));
        }
        if (CanShow(m_bossCubeEntity))
        {
            AddSpawner(new BossSettings(m_bossCubeEntity, default, default, default, [Vector3.Zero], GetLook([])));
        }
    }

    private bool CanShow(Entity template) => m_active && m_material != null && m_world!.Exists(template);

    private void AddSpawner<T>(T settings)
    {
        Entity spawner = m_world!.Create();
        m_world.Set(spawner, new LifeTime(SPAWNER_SECONDS));
        m_world.Set(spawner, settings);
    }

    private Look GetLook(Vector2[] uv)
    {
        if (!m_looks.TryGetValue(uv, out Look? look))
        {
            Mesh cube = new([.. s_cubeVectexs.Select((corner, i) => new MeshVertex(corner, Vector3.Normalize(corner), uint.MaxValue, i < uv.Length ? uv[i] : default))], s_cubeTriangles);
            m_looks[uv] = look = new Look(cube, m_material!, GameLayerDefine.LAYER_EFFECT);
        }
        return look;
    }
}
