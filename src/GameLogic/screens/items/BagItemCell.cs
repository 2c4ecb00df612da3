namespace GameLogic.Screens;

/// <summary>An item in a list of the bag. A tap selects it: object CItem.</summary>
public class BagItemCell : SharpScrollCell
{
    private BoxItem? m_boxItem;

    public override void Init()
    {
        m_boxItem = ObjectPoolEx<BoxItem>.Get();
        m_boxItem.Load(GetGameObject("Box"));
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is CItem item)
        {
            m_boxItem!.Show(item, OnClickUseHandler);
        }
        else
        {
            m_boxItem!.Clear();
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        if (m_boxItem is not null)
        {
            ObjectPoolEx<BoxItem>.Release(m_boxItem);
            m_boxItem = null;
        }
    }

    private void OnClickUseHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(m_boxItem!.data));
}
