namespace Velmora.BasicLib.Utils;

public static class ExtendsUtils
{
    /// <summary>Adds all elements to another list.</summary>
    public static void CopyTo<T>(this List<T> source, ref List<T> destination) => destination.AddRange(source);

    /// <summary>Copies as many elements as both arrays have.</summary>
    public static void CopyTo<T>(this T[] source, ref T[] destination) => Array.Copy(source, destination, Math.Min(source.Length, destination.Length));

    /// <summary>Adds all pairs to another map, which must have none of the keys.</summary>
    public static void CopyTo<K, V>(this Dictionary<K, V> source, ref Dictionary<K, V> destination) where K : notnull
    {
        foreach ((K key, V value) in source)
        {
            destination.Add(key, value);
        }
    }

    public static T[] EachToArray<T>(this List<T> list) => [.. list];

    /// <summary>The elements' texts, with a comma before each of them.</summary>
    public static string ArrayToString<T>(this T[] sources) => string.Concat(sources.Select(static element => $",{element}"));
}
