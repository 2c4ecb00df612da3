namespace Velmora.Engine;

/// <summary>What was uploaded to the graphics card, by the object that it was made of. What goes unused for <see cref="FramesKept"/> frames is freed.</summary>
internal sealed class CardCache<TKey, TItem>(Action<TItem> free) where TKey : class where TItem : class
{
    private const int FramesKept = 600;

    private readonly Dictionary<TKey, Place> _places = new(ReferenceEqualityComparer.Instance);
    private readonly List<TKey> _stale = [];
    private int _frame;

    private sealed class Place(TItem item)
    {
        public TItem Item { get; } = item;
        public int LastUse { get; set; }
    }

    public TItem? Find(TKey key)
    {
        if (!_places.TryGetValue(key, out Place? place))
        {
            return null;
        }
        place.LastUse = _frame;
        return place.Item;
    }

    public TItem Add(TKey key, TItem item)
    {
        _places.Add(key, new Place(item) { LastUse = _frame });
        return item;
    }

    public void NextFrame()
    {
        if (++_frame % FramesKept == 0)
        {
            FreeUnused(FramesKept);
        }
    }

    /// <summary>Frees what was not used in the last frames.</summary>
    public void FreeUnused(int frames)
    {
        foreach ((TKey key, Place place) in _places)
        {
            if (place.LastUse < _frame - frames)
            {
                _stale.Add(key);
            }
        }
        foreach (TKey key in _stale)
        {
            _places.Remove(key, out Place? place);
            free(place!.Item);
        }
        _stale.Clear();
    }
}
