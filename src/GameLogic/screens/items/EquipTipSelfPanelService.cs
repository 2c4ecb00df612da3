using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>The tip of a piece that the hero wears. When he puts on another one of its kind, it shows that.</summary>
public class EquipTipSelfPanelService() : OwnEquipTipService<EquipTipSelfPanel>(
    NetEventId.CLIENT_SERVER_REQUEST_EQUIPPED_EQUIP_INFO, NetEventId.SERVER_CLIENT_REQUEST_EQUIPPED_EQUIP_INFO)
{
    protected override void Listen()
    {
        base.Listen();
        On(NetEventId.SERVER_CLIENT_EQUIP_CHANGE, OnRoleEquipChangeHandler);
    }

    protected override void CloseTip() => API.UIService.Close<EquipTipSelfPanelService>();

    private void OnRoleEquipChangeHandler(VarStore varStore)
    {
        if (m_panel is not { started: true } panel)
        {
            return;
        }
        bool isWorn = varStore.GetEnum() == (int)EquipOprater.WAER;
        Equip equip = ObjectPoolEx<Equip>.Get();
        equip.ReadStore(varStore);
        if (isWorn && equip.equipType == (int)panel.equipType)
        {
            ShowEquip(panel, equip);
        }
        else
        {
            ObjectPoolEx<Equip>.Release(equip);
        }
    }
}
