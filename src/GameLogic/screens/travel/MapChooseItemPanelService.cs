using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>The levels of one kind; opened with enum FightMapType.</summary>
public class MapChooseItemPanelService : PanelService<MapChooseItemPanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<MapChooseItemPanelService>());
        On(SharpScrollCell.CELL_SELECT_EVENT, OnSelecteCellHandler);
    }

    private static void OnSelecteCellHandler(VarStore varStore)
    {
        string itemId = varStore.GetString();
        ItemType itemType = (ItemType)ItemUtils.GetItemType(itemId);
        switch (itemType)
        {
            case ItemType.Equip:
                ShowSample(itemId, API.Tip.ShowUnknowEquipTip);
                break;
            case ItemType.MainSkill or ItemType.AssistSkill:
                ShowSample(itemId, API.Tip.ShowUnknowSkillTip);
                break;
            case ItemType.Props:
                break;
            default:
                LogUtils.Warning("BagPanel::OnSelecteCellHandler not found , itemType = ", itemType.ToString());
                break;
        }
    }

    private static void ShowSample(string itemId, Action<VarStore> show)
    {
        VarStore sample = ItemUtils.GetItemInfo(itemId);
        show(sample);
        sample.Destroy();
    }
}
