namespace Velmora.BasicLib.Event;

/// <summary>Copies of handler lists, so that handlers may come and go while an event is told.</summary>
public class TemporaryListPools
{
    public static TemporaryListPools Instance { get; } = new();

    /// <summary>A copy, to be given back with <see cref="PushList"/>.</summary>
    public List<OnBubbleEventHandler> GetList(List<OnBubbleEventHandler> funcs)
    {
        List<OnBubbleEventHandler> list = ListPool<OnBubbleEventHandler>.Get();
        list.AddRange(funcs);
        return list;
    }

    public void PushList(List<OnBubbleEventHandler> list) => ListPool<OnBubbleEventHandler>.Release(list);

    /// <summary>A new, empty list.</summary>
    public List<OnBubbleEventHandler> PopList() => [];
}
