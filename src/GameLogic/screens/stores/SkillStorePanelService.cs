namespace GameLogic.Screens;

public class SkillStorePanelService : StorePanelService<SkillStorePanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<SkillStorePanelService>());
        On(SkillStorePanel.BUY_SITEM_STORE, OnBuySItemHandler);
    }

    private void OnBuySItemHandler(VarStore varStore)
    {
        if (varStore.GetObject(0) is SItemStoreInfo offer)
        {
            Ask(offer, 1, offer.price, API.Text.GetUIString(offer.skillItemID + "_Name"), NetEventId.CLIENT_SERVER_STORE_BUY_SITEM, offer.id);
        }
    }
}
