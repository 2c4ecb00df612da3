namespace GameLogic.Screens;

/// <summary>The tip about a skill that the player could get: there is nothing to do with it yet.</summary>
public class SkillUnkownTipPanel() : SkillTipBasePanel("SkillUnkownTipPanel")
{
    public override void OnStart()
    {
        base.OnStart();
        UGUIUtility.SetActive(m_btnSell, false);
        UGUIUtility.SetActive(m_btnBtnEnhance, false);
        UGUIUtility.SetActive(m_txtPrice, false);
    }

    protected override void ShowMainSkillInfo(VarStore record, SkillInfo skill)
    {
        base.ShowMainSkillInfo(record, skill);
        UGUIUtility.SetActive(m_btnBtnEnhance, false);
    }

    protected override void ShowAssistsSkillInfo(VarStore record) => ShowAssist(record, isKnown: false);
}
