using System.ComponentModel.DataAnnotations;
using System.Reflection;

namespace GameLogic.Data;

/// <summary>A table whose records are found by the property that their class marks as <see cref="KeyAttribute"/>. Of equal keys the first counts.</summary>
public abstract class KeySerializer<TKey, TInfo> : RowSerializer<TInfo> where TKey : notnull where TInfo : class, new()
{
    private readonly Dictionary<TKey, TInfo> m_dictionary = [];

    public override void Init()
    {
        if (m_initialize)
        {
            return;
        }
        Func<TInfo, TKey> key = typeof(TInfo).GetProperties().Single(static property => property.IsDefined(typeof(KeyAttribute))).GetMethod!.CreateDelegate<Func<TInfo, TKey>>();
        m_dictionary.EnsureCapacity(mArrays.Length);
        foreach (TInfo info in mArrays)
        {
            m_dictionary.TryAdd(key(info), info);
        }
        base.Init();
    }

    public override void Destroy()
    {
        m_dictionary.Clear();
        base.Destroy();
    }

    protected TInfo? Find(TKey key) => m_dictionary.GetValueOrDefault(key);

    /// <summary>The record, or null after a warning that ends in the key.</summary>
    protected TInfo? Find(TKey key, string warning)
    {
        TInfo? info = Find(key);
        if (info is null)
        {
            LogUtils.Warning(warning, key.ToString());
        }
        return info;
    }
}
