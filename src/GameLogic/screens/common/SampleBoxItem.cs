namespace GameLogic.Screens;

/// <summary>A box for an item of which only the table id is known, such as what can be found on a map.</summary>
public class SampleBoxItem : BoxItem
{
    public void Show(string itemId, Action? onClick)
    {
        SetClick(onClick);
        int itemType = ItemUtils.GetItemType(itemId);
        ShowIcon(itemType, itemId);
        SetQuality(itemType, itemId);
    }

    /// <summary>Does nothing: this box has no items, only ids.</summary>
    public override void Show(CItem item, Action? onClick)
    {
    }
}
