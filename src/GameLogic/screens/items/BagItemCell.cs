namespace GameLogic.Screens;

/// <summary>An item in a list of the bag. A tap selects it: object CItem.</summary>
public class BagItemCell : BoxCell<BoxItem>
{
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

    private void OnClickUseHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(m_boxItem!.data));
}
