using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// A tip about a piece of the player's own equipment. It is opened with int64 unique id, bool "put on" is offered,
/// bool "take off" is offered, int alignment, bool whether a tap beside it closes it. The server tells the rest; its
/// latest answer is what is shown.
/// </summary>
public abstract class OwnEquipTipService<T>(NetEventId request, NetEventId answer) : PanelService<T> where T : EquipTipBasePanel, new()
{
    private bool m_showUseBtn;
    private bool m_showOffBtn;
    private int m_alignStyle;
    private bool m_maskEnable;

    /// <summary>The piece that was asked for last.</summary>
    public long uniqueId { get; private set; }

    /// <summary>Goes on to another piece, from the store's cursor on.</summary>
    public void SetEquipInfo(VarStore varStore)
    {
        ReadTarget(varStore);
        if (m_panel is { } panel && panel.IsShow())
        {
            GetEquipInfo(uniqueId);
        }
    }

    /// <summary>Moves the tip, see <see cref="EquipTipBasePanel.SetAlignStyle"/>.</summary>
    public void SetAlignStyle(int align)
    {
        m_alignStyle = align;
        if (m_panel is { } panel && panel.IsShow())
        {
            panel.SetAlignStyle(align);
        }
    }

    public void GetEquipInfo(long uniqueId) => API.NetEvent.SendAsync(request, VarStore.CreateVarStore().AddInt64(uniqueId));

    protected override T? ShowPanel(VarStore? varStore)
    {
        varStore!.position = 0;
        ReadTarget(varStore);
        return API.Gui.ShowPanel<T>();
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, _ => CloseTip());
        On(BaseIPanel.PANELEVENT_SHOW, OnShowPanelHandler);
        On(EquipTipBasePanel.SHARE_EQUIP_INFO, OnShareEquipHandler);
        On(EquipTipBasePanel.UN_USE_EQUIP_EVENT, OnUnUseEquipHandler);
        On(answer, OnRecivedItemInfoHandler);
    }

    protected abstract void CloseTip();

    /// <summary>Sends what the player wants to do with the piece, and closes the tip.</summary>
    protected void SendAndClose(NetEventId request, VarStore varStore)
    {
        API.NetEvent.SendAsync(request, varStore.Clone());
        CloseTip();
    }

    /// <summary>Shows a piece, which belongs to the panel then.</summary>
    protected void ShowEquip(T panel, Equip equip) => panel.SetEquipInfo(equip, m_showUseBtn, m_showOffBtn, m_alignStyle, m_maskEnable);

    private void OnShowPanelHandler(VarStore varStore)
    {
        m_panel!.SetPlace(m_alignStyle, m_maskEnable);
        GetEquipInfo(uniqueId);
    }

    private void ReadTarget(VarStore varStore)
    {
        uniqueId = varStore.GetInt64();
        m_showUseBtn = varStore.GetBool();
        m_showOffBtn = varStore.GetBool();
        m_alignStyle = varStore.GetInt();
        m_maskEnable = varStore.GetBool();
    }

    private void OnRecivedItemInfoHandler(VarStore varStore)
    {
        // The answer to a tip that was closed may find the next one still loading.
        if (m_panel is { started: true } panel && varStore.GetInt(0) == (int)ItemType.Equip)
        {
            panel.SetEquipInfo(varStore, m_showUseBtn, m_showOffBtn, m_alignStyle, m_maskEnable);
        }
    }

    private void OnUnUseEquipHandler(VarStore varStore) => SendAndClose(NetEventId.CLIENT_SERVER_UN_USE_ITEM, varStore);

    private void OnShareEquipHandler(VarStore varStore)
    {
        // False: the server sends the link as it is.
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CHAT_INFO, VarStore.CreateVarStore().AddString(varStore.GetString()).AddBool(false));
        API.CommonUI.ShowSucceedUIText("UI_EquipTipPanel_Shared");
    }
}
