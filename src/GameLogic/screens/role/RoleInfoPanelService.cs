using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The character sheet. It knows what the hero wears, to put it beside what lies in the bag.</summary>
public class RoleInfoPanelService : PanelService<RoleInfoPanel>
{
    [RowOf(typeof(SoundInfo))] private const int EQUIP_SOUND = 10014;

    private readonly Equip?[] m_cEquips = new Equip?[(int)EquipType.Length];

    /// <summary>Whose numbers are shown: another one may be the player by the time that the sheet closes.</summary>
    private Player? m_player;

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        if (m_player != null)
        {
            m_player.RemoveEventListener(UnitProp.PROP_REFRESH, OnPlayerPropRefreshHandler);
        }
        m_player = null;
        CloseTips();
        for (int i = 0; i < m_cEquips.Length; i++)
        {
            Keep(i, null);
        }
        return true;
    }

    /// <summary>What the hero wears where this item would be worn.</summary>
    public bool TryGetEquip(string itemId, out long uniqueId)
    {
        EquipmentInfo? info = API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId);
        Equip? worn = info is null ? null : m_cEquips[info.equipType];
        uniqueId = worn?.uniqueId ?? 0;
        return worn is not null;
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<RoleInfoPanelService>());
        On(SharpScrollCell.CELL_SELECT_EVENT, OnShowTipClickHandler);
        On(BaseIPanel.PANELEVENT_SHOW, static _ => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_EQUIP_INFO, null));
        On(RoleInfoPanel.SHOW_EQUIP_INFO, static store => ShowWorn(store.GetInt64()));
        On(RoleInfoPanel.CLICK_ASIDE, static _ => CloseTips());
        On(GameEventId.BAG_DATA_REFREASH, OnBagDataRefreshHandler);
        On(NetEventId.SERVER_CLIENT_EQUIP_CHANGE, OnRoleEquipChangeHandler);
        On(NetEventId.SERVER_CLIENT_EQUIP_INFO, OnRecivedEquipDataHandler);
        m_player = UnitManager.Ins.player;
        if (m_player != null)
        {
            m_player.AddEventListener(UnitProp.PROP_REFRESH, OnPlayerPropRefreshHandler);
        }
    }

    private static void CloseTips()
    {
        API.UIService.Close<EquipTipSelfPanelService>();
        API.UIService.Close<EquipTipBagPanelService>();
    }

    private static void ShowWorn(long uniqueId) => API.Tip.ShowSelfEquipTip(uniqueId, showUseBtn: false, showOffBtn: true, maskEnable: false);

    private void OnShowTipClickHandler(VarStore varStore)
    {
        if (varStore.GetObject(0) is not CItem { itemType: ItemType.Equip } item)
        {
            LogUtils.Warning("RoleInfoPanelService::OnShowTipClickHandler Not recognized.");
            return;
        }
        if (TryGetEquip(item.itemId, out long worn))
        {
            ShowWorn(worn);
        }
        else if (API.UIService.StateRunning<EquipTipSelfPanelService>())
        {
            API.UIService.Close<EquipTipSelfPanelService>();
        }
        API.Tip.ShowBagEquipTip(item.uniqueId, showUseBtn: true, showOffBtn: false, align: TipUtils.ALIGN_RIGHT, maskEnable: false);
    }

    private void OnBagDataRefreshHandler(VarStore varStore)
    {
        if (m_panel is { started: true } panel)
        {
            panel.RefreshBagInfo();
        }
    }

    private void OnPlayerPropRefreshHandler(VarStore varStore)
    {
        if (m_panel is { started: true } panel)
        {
            panel.RefreshPropInfo();
        }
    }

    private void OnRecivedEquipDataHandler(VarStore varStore)
    {
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            Wear(Read(varStore));
        }
    }

    private void OnRoleEquipChangeHandler(VarStore varStore)
    {
        EquipOprater operation = (EquipOprater)varStore.GetEnum();
        Equip equip = Read(varStore);
        // As an effect: the tip closes with a sound of the interface.
        API.Sound.PlayOneShot(EQUIP_SOUND);
        if (operation == EquipOprater.WAER)
        {
            Wear(equip);
            return;
        }
        if (operation == EquipOprater.TAKEOFF)
        {
            Keep(equip.equipType, null);
            if (m_panel is { started: true } panel)
            {
                panel.RemoveEquip((EquipType)equip.equipType);
            }
        }
        ObjectPoolEx<Equip>.Release(equip);
    }

    private void Wear(Equip equip)
    {
        Keep(equip.equipType, equip);
        if (m_panel is { started: true } panel)
        {
            panel.UpdateEquip((EquipType)equip.equipType, equip.uniqueId, equip.itemId);
        }
    }

    private void Keep(int place, Equip? equip)
    {
        if (m_cEquips[place] is { } old)
        {
            ObjectPoolEx<Equip>.Release(old);
        }
        m_cEquips[place] = equip;
    }

    private static Equip Read(VarStore varStore)
    {
        Equip equip = ObjectPoolEx<Equip>.Get();
        equip.ReadStore(varStore);
        return equip;
    }
}
