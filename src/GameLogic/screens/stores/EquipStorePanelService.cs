namespace GameLogic.Screens;

public class EquipStorePanelService : StorePanelService<EquipStorePanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<EquipStorePanelService>());
        On(EquipStorePanel.STORE_BUY_EQUIP, OnStoreBuyEquipHandler);
    }

    private void OnStoreBuyEquipHandler(VarStore varStore)
    {
        if (varStore.GetObject(0) is EquipStoreInfo { equipID.Length: > 0 } offer)
        {
            string name = API.Text.GetUIString(offer.classify < 1 ? offer.equipID[0] + "_Name" : "EquipClassify" + StringUtils.ToStringNonAlloc(offer.classify));
            Ask(offer, offer.equipID.Length, offer.price, name, NetEventId.CLIENT_SERVER_STORE_BUY_EQUIP, offer.iD);
        }
    }
}
