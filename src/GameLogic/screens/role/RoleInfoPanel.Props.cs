using System.Globalization;

namespace GameLogic.Screens;

// The hero's numbers.
public partial class RoleInfoPanel
{
    /// <summary>The line of each number, the key of its text, and the number.</summary>
    private static readonly (string Line, string Text, Func<PlayerProp, string> Value)[] s_props =
    [
        ("HpTxt", "HP_Name", static hero => $"{hero.maxHpValue}"),
        ("MpTxt", "MP_Name", static hero => $"{hero.maxMpValue}"),
        ("AtkTxt", "Atk_Name", static hero => $"{hero.attackValue}"),
        ("AtkRadiusTxt", "AtkRadius_Name", static hero => $"{hero.attackRangeValue}"),
        ("AtkSpdTxt", "AtkSpd_Name", static hero => AttacksPerSecond(hero.attackSpdValue)),
        ("DefTxt", "Def_Name", static hero => $"{hero.defenseValue}"),
        ("HitTxt", "Hit_Name", static hero => $"{hero.hitValue}"),
        ("EvdTxt", "Evd_Name", static hero => $"{hero.evdValue}"),
        ("SpdTxt", "Spd_Name", static hero => $"{hero.speedValue}"),
        ("CrtTxt", "Crt_Name", static hero => $"{hero.crtRate}"),
        ("CrtDmg", "CrtDmg_Name", static hero => $"{hero.crtDmgRate}"),
        ("HPRec", "HPRec_Name", static hero => $"{hero.hpRec}"),
        ("BeCrtRed", "BeCrtRed_Name", static hero => $"{hero.beCrtRedRate}"),
        ("BeCrtDmgRed", "BeCrtDmgRed_Name", static hero => $"{hero.beCrtDmgRedRate}"),
        ("MPRec", "MPRec_Name", static hero => $"{hero.mpRec}"),
        ("HitRecHP", "HitRecHP_Name", static hero => $"{hero.hitHPRec}"),
        ("KillRecHP", "KillRecHP_Name", static hero => $"{hero.killHPRec}"),
        ("HitRecMP", "HitRecMP_Name", static hero => $"{hero.hitMPRec}"),
        ("KillRecMP", "KillRecMP_Name", static hero => $"{hero.killMPRec}"),
        ("HealPower", "HealPower_Name", static hero => $"{hero.healPowerRec}"),
        ("CastSpd", "CastSpd_Name", static hero => $"{hero.castSpdPct}"),
        ("CDRed", "CDRed_Name", static hero => $"{hero.cdRedPCt}"),
        ("DmgAdd", "DmgAdd_Name", static hero => $"{hero.dmgAddPct}"),
        ("DmgRed", "DmgRed_Name", static hero => $"{hero.dmgRedPct}"),
        ("PhyDmg", "PhyDmg_Name", static hero => $"{hero.phyDmgPct}"),
        ("FireDmg", "FireDmg_Name", static hero => $"{hero.fireDmgPct}"),
        ("IceDmg", "IceDmg_Name", static hero => $"{hero.iceDmgPct}"),
        ("ThunderDmg", "ThunderDmg_Name", static hero => $"{hero.thunderDmgPct}"),
        ("ChaosDmg", "ChaosDmg_Name", static hero => $"{hero.chaosDmgPct}"),
        ("BurnEffect", "BurnEffect_Name", static hero => $"{hero.burnEffectPct}"),
        ("FrozenEffect", "FrozenEffect_Name", static hero => $"{hero.frozenEffectPct}"),
        ("StunEffect", "StunEffect_Name", static hero => $"{hero.stunEffectPct}"),
        ("SealEffect", "SealEffect_Name", static hero => $"{hero.sealEffectPct}"),
        ("PhyDmgRed", "PhyDmgRed_Name", static hero => $"{hero.phyDmgRedPct}"),
        ("FireDmgRed", "FireDmgRed_Name", static hero => $"{hero.fireDmgRedPct}"),
        ("IceDmgRed", "IceDmgRed_Name", static hero => $"{hero.iceDmgRedPct}"),
        ("ThunderDmgRed", "ThunderDmgRed_Name", static hero => $"{hero.thunderDmgRedPct}"),
        ("ChaosDmgRed", "ChaosDmgRed_Name", static hero => $"{hero.chaosDmgRedPct}"),
        ("BurnEffectRed", "BurnEffectRed_Name", static hero => $"{hero.burnEffectRedPct}"),
        ("FrozenEffectRed", "FrozenEffectRed_Name", static hero => $"{hero.frozenEffectRedPct}"),
        ("StunEffectRed", "StunEffectRed_Name", static hero => $"{hero.stunEffectRedPct}"),
        ("SealEffectRed", "SealEffectRed_Name", static hero => $"{hero.sealEffectRedPct}"),
    ];

    private CText?[] m_txtProps = [];

    /// <summary>Writes all numbers anew.</summary>
    public void RefreshPropInfo()
    {
        Player? player = UnitManager.Ins.player;
        if (player == null || player.unitProp is not PlayerProp hero)
        {
            return;
        }
        for (int i = 0; i < s_props.Length; i++)
        {
            if (m_txtProps[i] != null)
            {
                m_txtProps[i]!.text = API.Text.GetUIString(s_props[i].Text, [s_props[i].Value(hero)]);
            }
        }
    }

    /// <param name="hundredths">The time between two attacks, in hundredths of a second.</param>
    private static string AttacksPerSecond(int hundredths) =>
        hundredths == 0 ? "0" : Math.Round((double)(100f / hundredths), 2).ToString(CultureInfo.InvariantCulture);

    private void FindProps() => m_txtProps = [.. s_props.Select(prop => GetChild<CText>("Root/Props/Viewport/Layout/" + prop.Line))];
}
