namespace GameLogic.Screens;

/// <summary>An item in a list of rewards, to be looked at only.</summary>
public class GiftCell : SharpScrollCell
{
    private BoxItem? m_boxItem;

    public override void Init()
    {
        base.Init();
        m_boxItem = ObjectPoolEx<BoxItem>.Get();
        m_boxItem.Load(GetGameObject("Box"));
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is CItem item)
        {
            m_boxItem?.Show(item, null);
        }
    }

    public override void Destroy()
    {
        if (m_boxItem is not null)
        {
            ObjectPoolEx<BoxItem>.Release(m_boxItem);
            m_boxItem = null;
        }
        base.Destroy();
    }
}
