namespace GameLogic.Screens;

/// <summary>An item in a list of rewards, to be looked at only.</summary>
public class GiftCell : BoxCell<BoxItem>
{
    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is CItem item)
        {
            m_boxItem?.Show(item, null);
        }
    }
}
