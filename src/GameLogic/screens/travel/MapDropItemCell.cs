namespace GameLogic.Screens;

/// <summary>Something that can be found in a level. A tap selects it: string item.</summary>
public class MapDropItemCell : SharpScrollCell
{
    private SampleBoxItem? m_boxItem;

    public override void Init()
    {
        base.Init();
        m_boxItem = ObjectPoolEx<SampleBoxItem>.Get();
        m_boxItem.Load(GetGameObject("Box"));
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        m_boxItem!.Show((string)data!, OnClickHandler);
    }

    public override void Destroy()
    {
        base.Destroy();
        if (m_boxItem is not null)
        {
            ObjectPoolEx<SampleBoxItem>.Release(m_boxItem);
            m_boxItem = null;
        }
    }

    private void OnClickHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddString(m_data as string ?? ""));
}
