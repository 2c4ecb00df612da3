namespace GameLogic.Server;

/// <summary>Changes the unit's numbers for as long as it lasts.</summary>
[ServerBuffType(ServerBuffType.Normal, typeof(ServerNormalBuff))]
public class ServerNormalBuff : ServerBaseBuff, IServerBuff
{
    private IServerAttrPackInfo m_attr = null!;

    public Numbers<Bonus> bonuses => m_attr.bonuses;

    public override void Init(IServerBuffInfo? buffInfo, IServerAttrPackInfo? attrPackage)
    {
        base.Init(buffInfo, attrPackage);
        m_attr = attrPackage ?? new ServerStaticAttrPackInfo(null);
    }
}
