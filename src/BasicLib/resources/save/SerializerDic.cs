using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// A dictionary that is kept in a save file. Adding and removing gets it saved; whoever changes a value, also through the
/// indexer, calls <see cref="BaseStorage.SetDataDirty"/> himself.
/// </summary>
public class SerializerDic<K, V> : BaseStorage, IDictionary<K, V> where K : notnull
{
    private const string FILENAME = "SerializerDic";

    private Dictionary<K, V> m_dictionary = [];

    public SerializerDic()
    {
    }

    protected SerializerDic(SerializationInfo info, StreamingContext context) => SerializeUtils.DeserializeDic(FILENAME, info, ref m_dictionary);

    public override void GetObjectData(SerializationInfo info, StreamingContext context) => SerializeUtils.SerializerDic(FILENAME, info, m_dictionary);

    public virtual V this[K key]
    {
        get => m_dictionary[key];
        set => m_dictionary[key] = value;
    }

    public virtual ICollection<K> Keys => m_dictionary.Keys;

    public virtual ICollection<V> Values => m_dictionary.Values;

    public virtual bool ContainsKey(K key) => m_dictionary.ContainsKey(key);

    public virtual void Add(K key, V value)
    {
        m_dictionary.Add(key, value);
        SetDataDirty();
    }

    public virtual bool Remove(K key)
    {
        SetDataDirty();
        return m_dictionary.Remove(key);
    }

    public virtual int Count => m_dictionary.Count;

    public virtual bool IsReadOnly => true;

    public virtual void Add(KeyValuePair<K, V> item) => Add(item.Key, item.Value);

    public virtual void Clear()
    {
        m_dictionary.Clear();
        SetDataDirty();
    }

    public virtual bool Contains(KeyValuePair<K, V> item) => m_dictionary.Contains(item);

    /// <summary>Does nothing.</summary>
    public virtual void CopyTo(KeyValuePair<K, V>[] array, int arrayIndex)
    {
    }

    /// <summary>Removes the key, whatever its value.</summary>
    public virtual bool Remove(KeyValuePair<K, V> item) => Remove(item.Key);

    public virtual IEnumerator<KeyValuePair<K, V>> GetEnumerator() => m_dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public virtual bool TryGetValue(K key, [MaybeNullWhen(false)] out V value) => m_dictionary.TryGetValue(key, out value);
}
