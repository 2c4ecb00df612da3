/*
 * Turns the bag tip's use and sell events into server requests, each carrying a clone of the
 * event's item type and unique id, and closes the tip without waiting for the reply.
 */
namespace GameLogic.Screens;

/// <summary>The tip of a piece of equipment in the bag. The bag tells the result of a sale.</summary>
public class EquipTipBagPanelService() : OwnEquipTipService<EquipTipBagPanel>(
    NetEventId.CLIENT_SERVER_REQUEST_BAG_EQUIP_INFO, NetEventId.SERVER_CLIENT_REQUEST_BAG_EQUIP_INFO)
{
    protected override void Listen()
    {
        // Brings the handlers for showing, closing, sharing and the server's answer; without them
        // the tip would stay empty.
        base.Listen();
        On(EquipTipBasePanel.USE_EQUIP_EVENT, OnUseEquipHandler);
        On(EquipTipBagPanel.SELL_SELECTED_EQUIP, OnSellEquipHandler);
    }

    protected override void CloseTip()
    {
        API.UIService.Close<EquipTipBagPanelService>();
        API.Tip.SetEquipTipAutoLayout();
    }

    private void OnUseEquipHandler(VarStore varStore) => SendAndClose(NetEventId.CLIENT_SERVER_USE_ITEM, varStore);

    private void OnSellEquipHandler(VarStore varStore)
    {
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, varStore.Clone());
        API.UIService.Close<EquipTipBagPanelService>();
    }
}
