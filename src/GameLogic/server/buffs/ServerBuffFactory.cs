namespace GameLogic.Server;

/// <summary>Makes buffs and takes them back.</summary>
public class ServerBuffFactory : Singler<ServerBuffFactory>, ISingler
{
    private readonly Dictionary<ServerBuffType, Type> m_buffTypeDic = [];

    private static TypesPool<ServerBaseBuff> Pool => Singler<TypesPool<ServerBaseBuff>>.Ins;

    public virtual void OnInit()
    {
    }

    /// <summary>Learns which class each kind of buff has. Comes before the first buff.</summary>
    public void Init()
    {
        foreach (ServerBuffTypeAttribute kind in AllocUtils.GetAttribute<ServerBuffTypeAttribute>(typeof(ServerBaseBuff), typeof(ServerBaseBuff).Assembly))
        {
            m_buffTypeDic.Add(kind.buffType, kind.type);
        }
    }

    /// <summary>The buff with this id, ready for a unit; null when there is no such row.</summary>
    /// <param name="triggerUid">The unit to which its deeds are credited.</param>
    public ServerBaseBuff? Get(string buffId, string triggerUid)
    {
        if (API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo(buffId) is not { } info)
        {
            return null;
        }
        AttrPackageInfo? package = API.Serializer.GetSerializer<AttrPackageSerializer>()!.GetAttr(info.extraAtrPkg);
        if (package is null)
        {
            LogUtils.Warning("AttrPackage is null, buffId = ", buffId, " extraAtrPkg = ", info.extraAtrPkg);
        }
        ServerBaseBuff buff = Get(m_buffTypeDic.GetValueOrDefault((ServerBuffType)info.buffType, typeof(ServerNormalBuff)), triggerUid);
        buff.Init(new ServerStaticBuffIndo(info), new ServerStaticAttrPackInfo(package));
        return buff;
    }

    /// <summary>A buff of this class, which the caller still has to initialise.</summary>
    public ServerBaseBuff Get(Type type, string triggerUid)
    {
        ServerBaseBuff buff = Pool.Get(type);
        buff.SetTriggerUid(triggerUid);
        return buff;
    }

    /// <inheritdoc cref="Get(Type,string)"/>
    public ServerEquipBuff GetEquipBuff(string triggerUid) => (ServerEquipBuff)Get(typeof(ServerEquipBuff), triggerUid);

    /// <inheritdoc cref="Get(Type,string)"/>
    public ServerPartnerBuff GetPartnerBuff(string triggerUid) => (ServerPartnerBuff)Get(typeof(ServerPartnerBuff), triggerUid);

    /// <summary>Takes a buff back that lies on no unit any more. One that is back already is left alone.</summary>
    public void Recycle(ServerBaseBuff buff)
    {
        if (!buff.isPooled)
        {
            Pool.Recycle(buff);
        }
    }

    /// <summary>Takes a new buff back that its unit has refused.</summary>
    public void RecycleRefused(ServerBaseBuff buff)
    {
        if (buff.isRefused)
        {
            Recycle(buff);
        }
    }
}
