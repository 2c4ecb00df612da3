using System.Globalization;
using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>One mail to read, with what came with it.</summary>
public class MailDetailedPanel() : SharpIPanel("MailDetailedPanel")
{
    /// <summary>The player takes what is in the mail: int64 its number.</summary>
    public const int MAIND_ETAILED_PANEL_GET_EVENT = 100001;

    /// <summary>In milliseconds: the server adds three days to the time at which the mail was sent.</summary>
    private const long SHOWN_EARLIER = 259_200_000;

    private SharpLoopHorizontalRect? m_loopScrollRect;
    private RectTransform? m_letter;
    private CTextMesh? m_txtTitle;
    private CTextMesh? m_txtContent;
    private CTextMesh? m_txtTime;
    private CTextMesh? m_txtGold;
    private CButton? m_btnGet;
    private CButton? m_btnMask;
    private CButton? m_btnClose;
    private long m_mailUniqueId;

    public override void OnStart()
    {
        m_loopScrollRect = GetChild<SharpLoopHorizontalRect>("Root/background/LoopScrollRect");
        m_loopScrollRect!.SetCellClass<BagItemCell>();
        m_letter = GetChild<RectTransform>("Root/background/ScrollView");
        m_txtContent = GetChild<CTextMesh>("Root/background/ScrollView/Viewport/Content");
        m_txtTime = GetChild<CTextMesh>("Root/background/time");
        m_txtTitle = GetChild<CTextMesh>("Root/background/Title");
        m_txtGold = GetChild<CTextMesh>("Root/background/txtGold");
        m_btnGet = BindButtonClick("Root/background/btnGet", OnClickGet);
        m_btnMask = BindButtonClick("btnMask", OnClickClose);
        m_btnClose = BindButtonClick("Root/background/btnClose", OnClickClose);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_mailUniqueId = varStore.GetInt64();
        m_txtTitle!.text = RichText.Escape(varStore.GetString());
        m_txtContent!.text = RichText.Escape(varStore.GetString());
        long gold = varStore.GetInt64();
        m_txtGold!.text = API.Text.GetUIString("MailDetailedPanel_Gold", [gold.ToString(CultureInfo.InvariantCulture)]);
        varStore.GetInt64(); // diamonds, which nobody sees
        m_txtTime!.text = API.Timer.ConvertMilliSecsToString(varStore.GetInt64() - SHOWN_EARLIER);
        UGUIUtility.SetActive(m_btnGet, varStore.GetBool());
        List<CItem> items = [];
        for (int left = varStore.position < varStore.GetCount() ? varStore.GetInt() : 0; left > 0; left--)
        {
            CItem item = new();
            item.ReadMiniStore(varStore);
            items.Add(item);
        }
        m_loopScrollRect!.SetObjectsToFill(items);
        m_loopScrollRect.RefreshCells(true);
        if (gold == 0 && items.Count == 0)
        {
            // The text also takes the place of the gifts, down to the same margin as at the sides. It hangs from its upper edge.
            m_letter!.SizeDelta = new Vector2(m_letter.SizeDelta.X, m_letter.AnchoredPosition.Y + m_letter.SizeDelta.X / 2f);
        }
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnGet, OnClickGet);
        UnBindButtonClick(m_btnMask, OnClickClose);
        UnBindButtonClick(m_btnClose, OnClickClose);
        base.OnDestroy();
    }

    private void OnClickGet() => DispatchEvent(MAIND_ETAILED_PANEL_GET_EVENT, VarStore.CreateVarStore().AddInt64(m_mailUniqueId));

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
