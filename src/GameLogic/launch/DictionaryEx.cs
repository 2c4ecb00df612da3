using System.Diagnostics.CodeAnalysis;

namespace Launch;

/// <summary>A map that also knows the order in which its keys came.</summary>
public class DictionaryEx<TKey, TValue> : Dictionary<TKey, TValue> where TKey : notnull
{
    public DictionaryEx()
    {
    }

    public DictionaryEx(IEqualityComparer<TKey> comparer) : base(comparer)
    {
    }

    public DictionaryEx(IDictionary<TKey, TValue> dictionary) : base(dictionary) => mList.AddRange(dictionary.Keys);

    /// <summary>The keys in their order.</summary>
    public List<TKey> mList { get; } = [];

    public new TValue this[TKey tkey]
    {
        get => base[tkey];
        set
        {
            if (!TryAdd(tkey, value))
            {
                base[tkey] = value;
            }
        }
    }

    public new void Add(TKey tkey, TValue tvalue)
    {
        base.Add(tkey, tvalue);
        mList.Add(tkey);
    }

    public new bool TryAdd(TKey tkey, TValue tvalue)
    {
        bool isNew = base.TryAdd(tkey, tvalue);
        if (isNew)
        {
            mList.Add(tkey);
        }
        return isNew;
    }

    public new bool Remove(TKey tkey)
    {
        bool isGone = base.Remove(tkey);
        if (isGone)
        {
            mList.RemoveAll(key => Comparer.Equals(key, tkey));
        }
        return isGone;
    }

    public new void Clear()
    {
        base.Clear();
        mList.Clear();
    }

    /// <summary>The key at this place, or the default where there is none.</summary>
    public TKey? GetKey(int index) => GetTryKey(index, out TKey? key) ? key : default;

    /// <inheritdoc cref="GetKey"/>
    public TValue? GetValue(int index) => GetTryValue(index, out TValue? value) ? value : default;

    public bool GetTryKey(int index, [MaybeNullWhen(false)] out TKey key)
    {
        bool isThere = (uint)index < (uint)mList.Count;
        key = isThere ? mList[index] : default;
        return isThere;
    }

    public bool GetTryValue(int index, [MaybeNullWhen(false)] out TValue value)
    {
        value = default;
        return GetTryKey(index, out TKey? key) && TryGetValue(key, out value);
    }
}
