namespace GameLogic.Server;

/// <summary>What a piece of equipment adds to the numbers of the hero who wears it. The piece owns the buff, so nothing but taking it off ends it.</summary>
[ServerBuffType(ServerBuffType.EquipBuff, typeof(ServerEquipBuff))]
public class ServerEquipBuff : ServerBaseBuff, IServerBuff
{
    private IServerAttrPackInfo m_attr = null!;

    public Numbers<Bonus> bonuses => m_attr.bonuses;

    public override void Init(IServerBuffInfo? buffInfo, IServerAttrPackInfo? attrPackage)
    {
        base.Init(buffInfo, attrPackage);
        m_attr = attrPackage ?? new ServerStaticAttrPackInfo(null);
    }
}
