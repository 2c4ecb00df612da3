using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The four skills that the hero casts by himself, and how often.</summary>
public class IdleConfigPanel() : SharpIPanel("IdleConfigPanel")
{
    public static readonly int IDLE_SKILL_SELECTED = StringHash.Of("Idle_skill_selected");
    public static readonly int IDLE_SKILL_SAVE = StringHash.Of("Idle_skill_save");

    private readonly SkillBox?[] m_skillBoxs = new SkillBox?[4];
    private CButton? m_btnBtnClose;

    public override void OnStart()
    {
        m_btnBtnClose = BindButtonClick("Root/BtnClose", OnClickCloseHandler);
        for (int i = 0; i < m_skillBoxs.Length; i++)
        {
            SkillBox box = m_skillBoxs[i] = new SkillBox(GetGameObject($"Root/SkillConfig/Set{i}"), i);
            box.AddEventListener(SkillBox.SKILL_BOX_SELECTED, store => DispatchEvent(IDLE_SKILL_SELECTED, store.Clone()));
            box.AddEventListener(SkillBox.SKILL_BOX_SAVE, store => DispatchEvent(IDLE_SKILL_SAVE, store.Clone()));
        }
        CToggleGroup? preset = GetChild<CToggleGroup>("Root/Preset");
        if (preset != null)
        {
            preset.SelectedIndex(0);
        }
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        RefreshSkillGroup();
    }

    public override void OnDestroy()
    {
        foreach (SkillBox? box in m_skillBoxs)
        {
            box?.RemoveEventListeners();
            box?.Hide();
        }
        Array.Clear(m_skillBoxs);
        UnBindButtonClick(m_btnBtnClose, OnClickCloseHandler);
        base.OnDestroy();
    }

    public void RefreshSkillGroup()
    {
        Player? player = UnitManager.Ins.player;
        for (int i = 0; i < m_skillBoxs.Length; i++)
        {
            m_skillBoxs[i]?.Show(player == null ? null : player.skillGroup[i]);
        }
    }

    /// <summary>Says how often the skills are cast now.</summary>
    public void RefreshIntervals() => Array.ForEach(m_skillBoxs, static box => box?.ShowInterval());

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
