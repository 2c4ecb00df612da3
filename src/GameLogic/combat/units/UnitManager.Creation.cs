using System.Numerics;

namespace GameLogic.Combat;

public partial class UnitManager
{
    private const int POOL_MAX = 10;
    private const int BOSS = 1;

    /// <summary>Seconds between a unit's appearance and the start of its tree.</summary>
    private const float TREE_DELAY = 0.5f;

    /// <summary>Puts a monster into the world from the three records of the server. It begins to act by itself; none when there is no such figure.</summary>
    public MonsterWarp? CreateMonster(VarStore data, VarStore dyData, VarStore skilldata, Vector3 position, int level, Transform? parent = null)
    {
        MonsterWarp? warp = Create<MonsterWarp, MonsterProp>(data, dyData, skilldata);
        if (warp == null || API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId(warp.monster.unitProp.configId) is not { } info)
        {
            LogUtils.Warning("UnitManager::CreateMonster failed. ");
            return Abandon<MonsterWarp, MonsterProp>(warp);
        }
        Place(warp, position, parent, info.activeType, OnMonsterBehavitorHandler);
        if (info.enemyType == BOSS)
        {
            API.GameEvent.Send(GameEventId.CREATE_BOSS, VarStore.CreateVarStore().AddObject(warp.monster));
        }
        return warp;
    }

    /// <inheritdoc cref="CreateMonster"/>
    public PartnerWarp? CreatePartner(VarStore data, VarStore dyData, VarStore skilldata, Vector3 position, Transform? parent = null)
    {
        PartnerWarp? warp = Create<PartnerWarp, PartnerProp>(data, dyData, skilldata);
        if (warp == null || API.Serializer.GetSerializer<PartnerSerializer>()!.GetInfoById(warp.partner.unitProp.configId) is not { } info)
        {
            LogUtils.Warning("UnitManager::CreatePartner failed. ");
            return Abandon<PartnerWarp, PartnerProp>(warp);
        }
        Place(warp, position, parent, info.activeType, OnPartnerBehavitorHandler);
        return warp;
    }

    /// <summary>Gives the records and the figure back to their pools. A registered unit must be removed before.</summary>
    public void ClearMonster(MonsterWarp warp) => Release<MonsterProp>(warp.monster, warp);

    public void DestroyMonster(MonsterWarp warp)
    {
        Remove(warp.monster);
        ClearMonster(warp);
    }

    /// <inheritdoc cref="ClearMonster"/>
    public void ClearPartner(PartnerWarp warp) => Release<PartnerProp>(warp.partner, warp);

    public void DestroyPartner(PartnerWarp warp)
    {
        LogUtils.Log("UnitManager::DestroyPartner unitUid = ", warp.partner.unitId);
        Remove(warp.partner);
        ClearPartner(warp);
    }

    /// <inheritdoc cref="ClearMonster"/>
    public void ClearPlayer(PlayerWarp warp) => Release<PlayerProp>(warp.player, warp);

    public void DestroyPlayer(PlayerWarp warp)
    {
        Remove(warp.player);
        ClearPlayer(warp);
    }

    /// <summary>A figure from the pool of its model, with the records; none when there is no such model.</summary>
    private static TWarp? Create<TWarp, TProp>(VarStore data, VarStore dyData, VarStore skilldata) where TWarp : CreatureWarp where TProp : UnitProp, new()
    {
        TProp prop = ObjectPoolEx<TProp>.Get();
        prop.ReadVarStore(data);
        TWarp? warp = GetView<TWarp>(prop.modelId);
        if (warp == null)
        {
            ObjectPoolEx<TProp>.Release(prop);
            return null;
        }
        DynamicProp dynamicProp = ObjectPoolEx<DynamicProp>.Get();
        dynamicProp.ReadVarStore(dyData);
        UsedSkillGroup skillGroup = ObjectPoolEx<UsedSkillGroup>.Get();
        skillGroup.ReadVarStore(skilldata);
        warp.Init(prop, dynamicProp, skillGroup);
        return warp;
    }

    private static TWarp? GetView<TWarp>(string modelId) where TWarp : CreatureWarp
    {
        if (modelId.Length == 0)
        {
            return null;
        }
        // Partners may look like monsters, but the figures of both have components of their own.
        int poolId = StringHash.Of(modelId) + (typeof(TWarp) == typeof(PartnerWarp) ? 1 : 0);
        if (!API.Pool.Has(poolId) && !API.Pool.TryPreLoad<TWarp>(poolId, API.Asset.GetPath(modelId), POOL_MAX, 0))
        {
            return null;
        }
        return (TWarp?)API.Pool.Get(poolId);
    }

    private TWarp? Abandon<TWarp, TProp>(TWarp? warp) where TWarp : CreatureWarp where TProp : UnitProp, new()
    {
        if (warp != null)
        {
            Release<TProp>(warp.unit, warp);
        }
        return null;
    }

    private void Place(CreatureWarp warp, Vector3 position, Transform? parent, string treeName, OnBubbleEventHandler onTreeLoaded)
    {
        DynamicUnit unit = warp.unit;
        warp.Transform.SetParent(parent, keepWorld: false);
        warp.Name = unit.unitId;
        warp.agent.Warp(position);
        unit.AddEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, onTreeLoaded);
        unit.LoadTree(treeName, VarStore.CreateVarStore().AddObject(warp).AddVector3(position));
        Add(unit);
    }

    private void OnMonsterBehavitorHandler(VarStore varStore)
    {
        if (varStore.GetObject() is not MonsterWarp warp)
        {
            return;
        }
        if (warp.inPool)
        {
            // Somebody gave the figure back while its tree was loading.
            DestroyMonster(warp);
            return;
        }
        warp.monster.RemoveEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnMonsterBehavitorHandler);
        if (Begin(warp))
        {
            warp.Show();
        }
        else
        {
            DestroyMonster(warp);
        }
    }

    private void OnPartnerBehavitorHandler(VarStore varStore)
    {
        if (varStore.GetObject() is PartnerWarp warp && !Begin(warp))
        {
            DestroyPartner(warp);
        }
    }

    /// <summary>Lets the unit appear; false when it was killed while its tree was loading.</summary>
    private bool Begin(CreatureWarp warp)
    {
        DynamicUnit unit = warp.unit;
        if (unit.isDead)
        {
            unit.Dead();
            return false;
        }
        unit.Alive();
        warp.SetActive(true);
        unit.PlayIdle();
        string unitId = unit.unitId;
        OnceTime.Get().Once(TREE_DELAY, () =>
        {
            // By then the figure may be in its pool, or somebody else.
            if (warp != null && unit.unitId == unitId)
            {
                warp.SetBehavitor(true);
                HoldIfPaused(unit);
            }
        });
        return true;
    }

    private void Release<TProp>(DynamicUnit unit, ObjectWarp warp) where TProp : UnitProp, new()
    {
        m_pauseUnits.Remove(unit);
        // Casts that end later would act on the next unit with this pooled figure.
        SkillManager.Ins.Clear(unit);
        // The figure's tree still needs the records while it ends.
        warp.Return();
        unit.RemoveEventListeners();
        unit.ReleaseRecords<TProp>();
    }
}
