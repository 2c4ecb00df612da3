using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Tells in the town what the ruins are about, and in a fight which boss comes next.</summary>
public class HandBookPanel() : SharpIPanel("HandBookPanel")
{
    private readonly CText?[] m_skillName = new CText?[4];
    private readonly CText?[] m_skillDesc = new CText?[4];
    private CText? m_txtTitle;
    private CText? m_txtBossLevel;
    private CText? m_txtBossDesc;
    private CTextMesh? m_txtGuide;
    private CTextMesh? m_txtAffixes;
    private CButton? m_btnMask;
    private CButton? m_btnClose;

    public override void OnStart()
    {
        m_txtTitle = GetChild<CText>("Root/Card/TitleBand/Title");
        m_txtBossLevel = GetChild<CText>("Root/BOSS/Level");
        m_txtBossDesc = GetChild<CText>("Root/BOSS/Desc");
        for (int i = 0; i < m_skillName.Length; i++)
        {
            m_skillName[i] = GetChild<CText>($"Root/BOSS/Skills/Skill{i + 1}/Name");
            m_skillDesc[i] = GetChild<CText>($"Root/BOSS/Skills/Skill{i + 1}/Desc");
        }
        m_txtGuide = GetChild<CTextMesh>("Root/Guide/Desc");
        m_txtAffixes = GetChild<CTextMesh>("Root/Affixes");
        m_btnMask = BindButtonClick("Mask", OnClickMaskHandler);
        m_btnClose = BindButtonClick("Root/btnClose", OnClickMaskHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        GetBossInfo(varStore);
        base.OnShow(varStore);
    }

    /// <summary>Tells what holds in the present level, and which boss comes next.</summary>
    public void ShowFight()
    {
        UGUIUtility.SetActive(m_txtGuide, false);
        m_txtAffixes!.text = DescribeAffixes();
        if (FindBossLevel() is not { } level)
        {
            LogUtils.Warning("Can't find matching level ");
            return;
        }
        SkillTexts.Write(m_txtTitle, API.Text.GetUIString(level.bossConfigID + "_Name"));
        SkillTexts.Write(m_txtBossLevel, API.Text.GetUIString("UI_HandBookPanel_Level", [API.Text.GetUIString(StringUtils.ToStringNonAlloc(level.levelID))]));
        SkillTexts.Write(m_txtBossDesc, API.Text.GetUIString(level.bossConfigID + "_Desc"));
        ShowSkills(API.Serializer.GetSerializer<MonsterSerializer>()!.GetMonsterInfoByEnemyId(level.bossConfigID)?.normalSkill ?? []);
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnMask, OnClickMaskHandler);
        UnBindButtonClick(m_btnClose, OnClickMaskHandler);
        base.OnDestroy();
    }

    private static GameLevelConfigInfo? FindBossLevel()
    {
        GameLevelConfigSerializer levels = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!;
        int mapType = (int)GeneratorSingle2D.Ins.mapType;
        // A level above the table is played as the table's highest one.
        GameLevelConfigInfo? level = levels.GetLevelInfo(mapType, GeneratorSingle2D.Ins.gateLevel);
        while (level is { bossConfigID: "" })
        {
            level = levels.GetMatchLevelInfo(mapType, level.levelID + 1);
        }
        return level;
    }

    /// <summary>What makes all monsters of the present level special, a line each.</summary>
    private static string DescribeAffixes() => string.Join('\n', GeneratorSingle2D.Ins.randomBuffs.Select(static affix =>
        $"<color=#F0B93A>{API.Text.GetUIString(affix + "_Name")}</color>  {API.Text.GetUIString(affix + "_Desc")}"));

    private void GetBossInfo(VarStore varStore)
    {
        if (varStore.GetString(0) == "MainPanel")
        {
            UGUIUtility.SetActive(m_txtBossLevel, false);
            UGUIUtility.SetActive(m_txtGuide, true);
            SkillTexts.Write(m_txtBossDesc, API.Text.GetUIString("UI_HandBookPanel_Desc"));
            m_txtAffixes!.text = "";
            ShowSkills([]);
        }
        else
        {
            ShowFight();
        }
    }

    private void ShowSkills(string[] skills)
    {
        for (int i = 0; i < m_skillName.Length; i++)
        {
            SkillInfo? skill = i < skills.Length && SkillTexts.FindItem(skills[i]) is { } item ? API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(item.skillID) : null;
            UGUIUtility.SetActive(m_skillName[i], skill is not null);
            UGUIUtility.SetActive(m_skillDesc[i], skill is not null);
            if (skill is not null)
            {
                SkillTexts.Write(m_skillName[i], API.Text.GetUIString(skills[i] + "_Name", [StringUtils.ToStringNonAlloc(skill.coolDown)]));
                SkillTexts.Write(m_skillDesc[i], SkillTexts.GetDescription(skills[i], skill));
            }
        }
    }

    private void OnClickMaskHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
