namespace GameLogic.Screens;

/// <summary>Something that can be found in a level. A tap selects it: string item.</summary>
public class MapDropItemCell : BoxCell<SampleBoxItem>
{
    public override void SetData(object? data)
    {
        base.SetData(data);
        m_boxItem!.Show((string)data!, OnClickHandler);
    }

    private void OnClickHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddString(m_data as string ?? ""));
}
