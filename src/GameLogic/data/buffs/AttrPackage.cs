using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What a buff adds to the numbers of its unit: amounts where a name ends in Add, percents where it ends in Pct.</summary>
public class AttrPackageInfo
{
    public int id { get; init; }

    [Key]
    public string atrPkgID { get; init; } = "";

    public int hpAdd { get; init; }
    public int mpAdd { get; init; }
    public int atkAdd { get; init; }
    public int atkRadiusAdd { get; init; }
    public int atkSpdAdd { get; init; }
    public int defAdd { get; init; }
    public int hitAdd { get; init; }
    public int evdAdd { get; init; }
    public int spdAdd { get; init; }
    public int crtPct { get; init; }
    public int crtDmgPct { get; init; }
    public int hpRecAdd { get; init; }
    public int hitRecHPAdd { get; init; }
    public int killRecHPAdd { get; init; }
    public int mpRecAdd { get; init; }
    public int hitRecMPAdd { get; init; }
    public int killRecMPAdd { get; init; }
    public int hpPct { get; init; }
    public int mpPct { get; init; }
    public int atkPct { get; init; }
    public int defPct { get; init; }
    public int evdPct { get; init; }
    public int hitPct { get; init; }
    public int spdPct { get; init; }
    public int beCrtRedPct { get; init; }
    public int beCrtDmgRedPct { get; init; }
    public int hpRecPct { get; init; }
    public int mpRecPct { get; init; }
    public int healPowerPct { get; init; }
    public int castSpdPct { get; init; }
    public int cdRedPct { get; init; }
    public int dmgAddPct { get; init; }
    public int dmgRedPct { get; init; }
    public int phyDmgPct { get; init; }
    public int fireDmgPct { get; init; }
    public int iceDmgPct { get; init; }
    public int thunderDmgPct { get; init; }
    public int chaosDmgPct { get; init; }
    public int burnEffectPct { get; init; }
    public int frozenEffectPct { get; init; }
    public int stunEffectPct { get; init; }
    public int sealEffectPct { get; init; }
    public int phyDmgRedPct { get; init; }
    public int fireDmgRedPct { get; init; }
    public int iceDmgRedPct { get; init; }
    public int thunderDmgRedPct { get; init; }
    public int chaosDmgRedPct { get; init; }
    public int burnEffectRedPct { get; init; }
    public int frozenEffectRedPct { get; init; }
    public int stunEffectRedPct { get; init; }
    public int sealEffectRedPct { get; init; }
}

[SerializerType(typeof(AttrPackageSerializer), "AttrPackage")]
public class AttrPackageSerializer : KeySerializer<string, AttrPackageInfo>
{
    public AttrPackageInfo? GetAttr(string atrpkgId) => Find(atrpkgId);
}
