namespace GameLogic.Server;

/// <summary>A row of the table AttrPackage; a missing one changes nothing.</summary>
public class ServerStaticAttrPackInfo(AttrPackageInfo? attrInfo) : IServerAttrPackInfo
{
    private readonly AttrPackageInfo m_attrInfo = attrInfo ?? new AttrPackageInfo();

    public int ID => m_attrInfo.id;

    public string AtrPkgID => m_attrInfo.atrPkgID;

    public Numbers<Bonus> bonuses => m_attrInfo.bonuses;
}
