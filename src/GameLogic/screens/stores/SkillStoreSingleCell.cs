using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>A skill for sale.</summary>
public class SkillStoreSingleCell : SharpScrollCell
{
    private CRawImage? m_rawIcon;
    private CText? m_txtDesc;
    private CText? m_txtTitle;
    private CText? m_txtPrice;
    private CText? m_txtTag;
    private CText? m_txtCast;
    private CText? m_txtConsume;
    private CText? m_txtCoolDown;
    private CButton? m_btnBuy;
    private CButton? m_btnSkill;
    private SItemStoreInfo? m_storeInfo;
    private VarStore? m_varStore;

    public override void Init()
    {
        base.Init();
        m_rawIcon = GetChild<CRawImage>("Skill/Icon");
        m_txtDesc = GetChild<CText>("Desc");
        m_txtTitle = GetChild<CText>("txtTitle");
        m_txtPrice = GetChild<CText>("txtPrice");
        m_txtTag = GetChild<CText>("Tag");
        m_txtCast = GetChild<CText>("Cast");
        m_txtConsume = GetChild<CText>("Consume");
        m_txtCoolDown = GetChild<CText>("CoolDown");
        m_btnBuy = BindButtonClick("btnBuy", OnClickBuyHandler);
        m_btnSkill = BindButtonClick("Skill", OnClickSkillHandler);
    }

    public override void SetData(object? data)
    {
        GiveBack();
        base.SetData(data);
        m_storeInfo = (SItemStoreInfo)data!;
        string itemId = m_storeInfo.skillItemID;
        SkillTexts.Write(m_txtTitle, SkillTexts.GetName(itemId));
        SkillTexts.Write(m_txtPrice, API.Text.GetUIString("EquipStorePanel_Price", [StringUtils.ToStringNonAlloc(m_storeInfo.price)]));
        GetChild<PriceFade>("btnBuy")!.SetPrice(m_storeInfo.price);
        UGUIUtility.SetActive(m_txtCast, false);
        SkillTexts.ShowIcon(m_rawIcon, itemId);
        bool isKnown = SkillTexts.FindItem(itemId) is not null;
        UGUIUtility.SetActive(m_btnBuy, isKnown);
        if (!isKnown)
        {
            // The row has shown another offer before.
            Array.ForEach([m_txtDesc, m_txtTag, m_txtConsume, m_txtCoolDown], static line => SkillTexts.Write(line, ""));
            return;
        }
        m_varStore = ItemUtils.GetItemInfo(itemId);
        if ((ItemType)ItemUtils.GetItemType(itemId) == ItemType.MainSkill)
        {
            ShowMain(m_varStore);
        }
        else
        {
            ShowAssist(m_varStore);
        }
    }

    public override void ClearData()
    {
        GiveBack();
        base.ClearData();
    }

    public override void Destroy()
    {
        GiveBack();
        UnBindButtonClick(m_btnSkill, OnClickSkillHandler);
        UnBindButtonClick(m_btnBuy, OnClickBuyHandler);
        base.Destroy();
    }

    private void ShowMain(VarStore preview)
    {
        MainSkillItem item = new();
        item.ReadStore(preview);
        SkillTexts.ShowCosts(item, m_txtConsume, m_txtCast, m_txtCoolDown);
        if (SkillTexts.FindSkill(item.itemId) is { } skill)
        {
            SkillTexts.Write(m_txtDesc, SkillTexts.GetDescription(item.itemId, skill));
            SkillTexts.Write(m_txtTag, SkillTexts.GetShownTags(skill.skillTag));
        }
    }

    private void ShowAssist(VarStore preview)
    {
        AssistSkillItem item = new();
        item.ReadStore(preview);
        SkillAssistRandomBuff buff = item.assistRandomBuff!;
        SkillTexts.Write(m_txtCoolDown, API.Text.GetUIString("SkillAssist_CoolDown", [SkillTexts.GetChange(buff.coolDownVaule)]));
        SkillTexts.Write(m_txtConsume, API.Text.GetUIString("SkillAssist_Consume", [SkillTexts.GetChange(buff.needMPVaule)]));
        SkillTexts.Write(m_txtCast, API.Text.GetUIString("SkillAssist_CastTime", [SkillTexts.GetChange(buff.castTimeVaule)]));
        SkillTexts.Write(m_txtDesc, SkillTexts.GetDescription(item));
        SkillTexts.Write(m_txtTag, SkillTexts.GetShownTags(item.assistSkillInfo?.skillTag ?? []));
    }

    private void GiveBack()
    {
        m_varStore?.Destroy();
        m_varStore = null;
    }

    private void OnClickBuyHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(m_storeInfo));

    private void OnClickSkillHandler()
    {
        if (m_varStore is { } preview)
        {
            preview.position = 0;
            API.Tip.ShowUnknowSkillTip(preview);
        }
    }
}
