namespace GameLogic.Screens;

/// <summary>Reveals the equipment that was in a casket; it is opened with the record. The player has to accept it.</summary>
public class EquipTipRandomPanelService : PanelService<EquipTipRandomPanel>
{
    protected override void Listen() => On(EquipTipRandomPanel.CLICK_ACCEPT_EQUIP_EVENT, OnClickAcceptHandler);

    private static void OnClickAcceptHandler(VarStore varStore)
    {
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, varStore.Clone());
        API.UIService.Close<EquipTipRandomPanelService>();
    }
}
