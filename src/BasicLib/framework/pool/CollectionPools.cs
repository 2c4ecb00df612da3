using System.Collections;

namespace Velmora.BasicLib.Pool;

public static class ListPool<T>
{
    private static readonly ObjectPool<List<T>> s_listPool = new(null, Clear);

    public static List<T> Get() => s_listPool.Get();

    public static void Release(List<T> list) => s_listPool.Release(list);

    public static void Clear(List<T> list) => list.Clear();
}

public static class DictionaryPool<TKey, TValue> where TKey : notnull
{
    private static readonly ObjectPool<Dictionary<TKey, TValue>> s_dictionarys = new(null, Clear);

    public static Dictionary<TKey, TValue> Get() => s_dictionarys.Get();

    public static void Release(Dictionary<TKey, TValue> dictionary) => s_dictionarys.Release(dictionary);

    public static void Clear(Dictionary<TKey, TValue> dictionary) => dictionary.Clear();
}

public static class HashSetPool<T>
{
    private static readonly ObjectPool<HashSet<T>> s_dictionarys = new(null, Clear);

    public static HashSet<T> Get() => s_dictionarys.Get();

    public static void Release(HashSet<T> set) => s_dictionarys.Release(set);

    public static void Clear(HashSet<T> set) => set.Clear();
}

public static class QueuePool<T>
{
    private static readonly ObjectPool<Queue<T>> s_listPool = new(null, Clear);

    public static Queue<T> Get() => s_listPool.Get();

    public static void Release(Queue<T> queue) => s_listPool.Release(queue);

    public static void Clear(Queue<T> queue) => queue.Clear();
}

/// <summary>Lists of anything, empty or filled from a typed source.</summary>
public static class ArrayPool
{
    private static readonly ObjectPool<ArrayList> s_listPool = new(null, Clear);

    public static ArrayList Get() => s_listPool.Get();

    public static ArrayList Get<T>(T[] source) => Fill(source);

    public static ArrayList Get<T>(List<T> source) => Fill(source);

    public static void Release(ArrayList list) => s_listPool.Release(list);

    public static void Clear(ArrayList list) => list.Clear();

    private static ArrayList Fill(ICollection source)
    {
        ArrayList list = Get();
        list.AddRange(source);
        return list;
    }
}
