namespace GameLogic.Server;

/// <summary>What a partner inherits from the hero who calls him, as the hero is at that moment.</summary>
public class ServerPartnerAttrPackInfo : IServerAttrPackInfo
{
    /// <param name="atkRatio">In percent, added to what the partner inherits anyway; so are the others.</param>
    public ServerPartnerAttrPackInfo(ServerPlayerProp playerProp, ServerPartnerProp prop, int atkRatio, int defRatio, int hpRatio)
    {
        PartnerInfo partner = prop.partnerInfo;
        bonuses[Bonus.HPAdd] = Share(partner.hPAdd, partner.inheritHP + hpRatio, playerProp.maxHpValue);
        bonuses[Bonus.AtkAdd] = Share(partner.atkAdd, partner.inheritAtk + atkRatio, playerProp.attackValue);
        bonuses[Bonus.DefAdd] = Share(partner.defAdd, partner.inheritDef + defRatio, playerProp.defenseValue);

        int Share(int eachLevel, int percent, int value) => (int)((float)((long)eachLevel * playerProp.level) + percent / 100f * value);
    }

    public int ID => 0;

    public string AtrPkgID => "";

    public Numbers<Bonus> bonuses { get; } = new();
}
