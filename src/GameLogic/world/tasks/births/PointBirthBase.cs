using System.Numerics;

namespace GameLogic.Client;

/// <summary>Brings the monsters of a room. The server makes them; here is decided when and where.</summary>
public abstract class PointBirthBase : ActionTask
{
    protected int m_gateIndex;
    protected FightMapType m_mapType;
    protected RoomVo? m_room;
    protected int m_gateLevel;

    /// <summary>Shown where somebody is about to appear.</summary>
    [RowOf(typeof(AssetsInfo))]
    public string effectName { get; set; } = "";

    /// <summary>Of the circles on which monsters appear.</summary>
    public float radius { get; set; } = 5f;

    /// <summary>What the level says about the room: enum FightMapType, int gate level, int gate index, RoomVo, string waves. Each run needs a new one.</summary>
    public SharedVarStore paramsStore { get; set; } = new();

    public void CreateMonster(Vector3 position, FightMapType mapType, int gateLevel, int gateIndex)
    {
        PlayEffect(position);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_MONSTER, Describe(position, mapType, gateLevel, gateIndex));
    }

    public void CreateBoss(Vector3 position, FightMapType mapType, int gateLevel, int gateIndex, string bossId)
    {
        PlayEffect(position);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_BOSS, Describe(position, mapType, gateLevel, gateIndex).AddString(bossId));
    }

    /// <summary>The effect of a birth, or null. It ends by itself.</summary>
    public SceneObject? PlayEffect(Vector3 position)
    {
        EffectWarp? effect = Unit.GetEffect(effectName);
        if (effect == null)
        {
            return null;
        }
        effect.Name = effectName;
        effect.Transform.Position = position;
        return effect.SceneObject;
    }

    protected override void OnStart()
    {
        if (!ReadParams())
        {
            LogUtils.Warning("PointBirthBase::OnStart varStore is null.");
        }
    }

    /// <summary>Takes over what the level says; false when it says nothing.</summary>
    protected bool ReadParams()
    {
        if (paramsStore.Value is not { } store)
        {
            return false;
        }
        Read(store);
        paramsStore.Release();
        return true;
    }

    protected virtual void Read(VarStore store)
    {
        m_mapType = (FightMapType)store.GetEnum();
        m_gateLevel = store.GetInt();
        m_gateIndex = store.GetInt();
        m_room = store.GetObject() as RoomVo;
    }

    /// <summary>Places on the floor, evenly spread around a centre and beginning anywhere.</summary>
    protected void AddRing(ICollection<Vector3> places, Vector3 center, int count)
    {
        if (count <= 0)
        {
            return;
        }
        int start = Chance.Range(0, 360);
        for (int i = 0; i < count; i++)
        {
            places.Add(BehaviorUtils.GetValidPosition(center, radius, start + 360 / count * i));
        }
    }

    /// <summary>The highest gate that is open to the hero; 0 without a hero.</summary>
    protected static int GetPassGateLevel() => UnitManager.Ins.playerProp?.passGateLevel ?? 0;

    private static VarStore Describe(Vector3 position, FightMapType mapType, int gateLevel, int gateIndex) =>
        VarStore.CreateVarStore().AddVector3(position).AddEnum(mapType).AddInt(gateLevel).AddInt(gateIndex);
}
