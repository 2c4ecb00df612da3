using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>A main skill with the places for its assist skills.</summary>
public class SkillPanel() : SharpIPanel("SkillPanel")
{
    /// <summary>A place was tapped: int place, int64 main skill, int64 assist skill in it or -1.</summary>
    public static readonly int SELECT_BOX_EVENT = StringHash.Of("select_box_event");

    private const int EFFECT_MAX_LANG = 6;

    private readonly CRawImage?[] m_rawImages = new CRawImage?[4];
    private readonly CText?[] m_txtEffects = new CText?[EFFECT_MAX_LANG];
    private CButton? m_btnbtnClose;
    private CButton? m_btnBtnConfirm;
    private CText? m_txtName;
    private CText? m_txtTag;
    private CText? m_txtCastTime;
    private CText? m_txtConsume;
    private CText? m_txtCoolDown;
    private CText? m_txtDesc;
    private MainSkillItem? m_mainSkill;
    private BoxItem? m_boxItem;

    public override void OnStart()
    {
        m_btnbtnClose = BindButtonClick("Root/btnClose", OnClickCloseHandler);
        m_btnBtnConfirm = BindButtonClick("Root/BtnConfirm", OnClickCloseHandler);
        for (int i = 0; i < m_rawImages.Length; i++)
        {
            int place = i;
            string path = $"Root/SkillConfig/SkillSets1/Enhanced{i + 1}";
            m_rawImages[i] = GetChild<CRawImage>($"{path}/Icon{i + 1}");
            BindButtonClick(path, () => DispatcherChangeEvent(place));
        }
        for (int i = 0; i < EFFECT_MAX_LANG; i++)
        {
            m_txtEffects[i] = GetChild<CText>($"Root/EnhanceDesc/Effect{i + 1}");
        }
        m_txtName = GetChild<CText>("Root/BaseDesc/Name");
        m_txtTag = GetChild<CText>("Root/BaseDesc/Tag");
        m_txtCastTime = GetChild<CText>("Root/BaseDesc/CastTime");
        m_txtConsume = GetChild<CText>("Root/BaseDesc/Consume");
        m_txtCoolDown = GetChild<CText>("Root/BaseDesc/CoolDown");
        m_txtDesc = GetChild<CText>("Root/BaseDesc/Desc");
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        m_boxItem ??= BoxItem.Take(GetGameObject("Root/SkillConfig/SkillSets1/Main"));
        base.OnShow(varStore);
    }

    public override void OnHide()
    {
        base.OnHide();
        BoxItem.GiveBack(ref m_boxItem);
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnbtnClose, OnClickCloseHandler);
        UnBindButtonClick(m_btnBtnConfirm, OnClickCloseHandler);
        base.OnDestroy();
    }

    /// <summary>Draws the sheet from a main skill's record.</summary>
    public void SetSkillInfo(VarStore varStore)
    {
        MainSkillItem item = new();
        item.ReadStore(varStore);
        SkillTexts.Write(m_txtName, SkillTexts.GetName(item.itemId));
        if (SkillTexts.FindSkill(item.itemId) is not { } skill)
        {
            return;
        }
        m_mainSkill = item;
        SkillTexts.Write(m_txtTag, SkillTexts.GetShownTags(skill.skillTag));
        SkillTexts.ShowCosts(item, m_txtConsume, m_txtCastTime, m_txtCoolDown);
        SkillTexts.Write(m_txtDesc, SkillTexts.GetDescription(item.itemId, skill));
        SkillTexts.ShowAssists(item, m_txtEffects);
        for (int i = 0; i < m_rawImages.Length; i++)
        {
            CRawImage? icon = m_rawImages[i];
            if (item.assistSkillItems[i] is { } assist)
            {
                SkillTexts.ShowIcon(icon, assist.itemId);
            }
            else if (icon != null)
            {
                icon.Clear();
            }
        }
        m_boxItem?.Show(item, null);
    }

    public void MosaicSkill(VarStore varStore) => SetSkillInfo(varStore);

    public void DismantleSkill(VarStore varStore) => SetSkillInfo(varStore);

    public void DispatcherChangeEvent(int index)
    {
        if (m_mainSkill is { } item)
        {
            DispatchEvent(SELECT_BOX_EVENT, VarStore.CreateVarStore().AddInt(index).AddInt64(item.uniqueId).AddInt64(item.assistSkillItems[index]?.uniqueId ?? -1L));
        }
    }

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
