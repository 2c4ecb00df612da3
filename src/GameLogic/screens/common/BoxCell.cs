namespace GameLogic.Screens;

/// <summary>A cell that shows one item in a pooled <see cref="BoxItem"/>.</summary>
public abstract class BoxCell<TBox> : SharpScrollCell where TBox : BoxItem, new()
{
    protected TBox? m_boxItem { get; private set; }

    public override void Init()
    {
        base.Init();
        m_boxItem = ObjectPoolEx<TBox>.Get();
        m_boxItem.Load(GetGameObject("Box"));
    }

    public override void Destroy()
    {
        base.Destroy();
        if (m_boxItem is not null)
        {
            ObjectPoolEx<TBox>.Release(m_boxItem);
            m_boxItem = null;
        }
    }
}
