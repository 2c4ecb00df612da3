namespace GameLogic.UI;

// The depths within the bands of Depth.
public partial class GuiSystem
{
    private short m_deepHigher;
    private short m_deepHigh;
    private short m_deepMiddle;
    private short m_deepLow;

    /// <summary>Gives the panel its place in a band; any other number leaves it where it is.</summary>
    public void SetPanelDeep(BaseIPanel panel, int deep) => panel.deep = deep switch
    {
        Depth.DEEP_MIDDLE => DeepMiddle(panel.child_Deep),
        Depth.DEEP_HIGH => DeepHigh(panel.child_Deep),
        Depth.DEEP_HIGHER => DeepHigher(panel.child_Deep),
        Depth.DEEP_LOW => DeepLow(panel.child_Deep),
        Depth.DEEP_GUIDE or Depth.DEEP_HIGHEST or Depth.DEEP_LOWEST => deep,
        _ => panel.deep,
    };

    // Each gives the next depth of its band and reserves as many steps behind it.
    public int DeepMiddle(short deep) => Depth.DEEP_MIDDLE + Next(ref m_deepMiddle, deep);

    public int DeepHigh(short deep) => Depth.DEEP_HIGH + Next(ref m_deepHigh, deep);

    public int DeepHigher(short deep) => Depth.DEEP_HIGHER + Next(ref m_deepHigher, deep);

    public int DeepLow(short deep) => Depth.DEEP_LOW + Next(ref m_deepLow, deep);

    /// <summary>Lets every band begin anew. Panels that stay keep their depths until they are shown again.</summary>
    public void ResetDeep() => m_deepHigher = m_deepHigh = m_deepMiddle = m_deepLow = 0;

    private static int Next(ref short counter, short steps)
    {
        short next = counter;
        counter = unchecked((short)(counter + steps + 1));
        return next;
    }
}
