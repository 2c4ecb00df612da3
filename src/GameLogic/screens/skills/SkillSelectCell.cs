using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>A skill that the player can put into a slot, or take out of it.</summary>
public abstract class SkillSelectCell : SharpScrollCell
{
    /// <summary>The player has chosen the skill: int64 item, string table id.</summary>
    public static readonly int SKILLSELECTCELL_USE_EVENT = StringHash.Of("skillselectcell_use_event");

    /// <summary>The player takes the skill out: int64 item, string table id.</summary>
    public static readonly int SKILLSELECTCELL_UNUSE_EVENT = StringHash.Of("skillselectcell_unuse_event");

    private CButton? m_btnUse;
    private CButton? m_btnUnUse;
    private CImage? m_imgback;

    /// <summary>Marks what is in the slot now.</summary>
    private RectTransform? m_selected;

    protected CText? m_txtName { get; private set; }

    protected CText? m_txtDesc { get; private set; }

    protected CText? m_txtTag { get; private set; }

    public override void Init()
    {
        m_txtName = GetChild<CText>("Name");
        m_txtDesc = GetChild<CText>("Desc");
        m_txtTag = GetChild<CText>("Tag");
        m_imgback = GetChild<CImage>("back");
        m_selected = GetChild<RectTransform>("Selected");
        m_btnUse = BindButtonClick("BtnUse", OnClickUseHandler);
        m_btnUnUse = BindButtonClick("BtnUnUse", OnClickUnUseHandler);
        base.Init();
    }

    public override void Destroy()
    {
        UnBindButtonClick(m_btnUse, OnClickUseHandler);
        UnBindButtonClick(m_btnUnUse, OnClickUnUseHandler);
        base.Destroy();
    }

    protected void ShowItem(SkillItemBase item, Color color)
    {
        SkillTexts.Write(m_txtName, SkillTexts.GetName(item.itemId));
        bool isKnown = SkillTexts.FindItem(item.itemId) is not null, isUsed = item.locatType == LocatType.Use;
        UGUIUtility.SetActive(m_btnUse, isKnown && !isUsed);
        UGUIUtility.SetActive(m_btnUnUse, isKnown && isUsed);
        UGUIUtility.SetActive(m_selected, selected);
        if (m_imgback != null)
        {
            m_imgback.Color = color;
        }
    }

    private void OnClickUseHandler() => Tell(SKILLSELECTCELL_USE_EVENT);

    private void OnClickUnUseHandler() => Tell(SKILLSELECTCELL_UNUSE_EVENT);

    private void Tell(int eventId)
    {
        if (m_data is SkillItemBase item)
        {
            DispatchEvent(eventId, VarStore.CreateVarStore().AddInt64(item.uniqueId).AddString(item.itemId));
        }
    }
}
