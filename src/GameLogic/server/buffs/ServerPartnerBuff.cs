namespace GameLogic.Server;

/// <summary>What a partner inherits from the hero, for as long as the partner lives.</summary>
[ServerBuffType(ServerBuffType.PartnerBuff, typeof(ServerPartnerBuff))]
public class ServerPartnerBuff : ServerNormalBuff
{
    public override void Update()
    {
    }
}
