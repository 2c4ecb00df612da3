using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// Puts collections into the bag of named values that a storage is saved by, and takes them out again. A collection "x" is
/// its count "xc" and its elements "xi0", "xi1" and so on; of a dictionary the keys "xk0" and the values "xv0".
/// </summary>
public static class SerializeUtils
{
    public static void SerializerList<T>(string name, SerializationInfo info, List<T> list) => Guard(() => Write(name, info, list));

    public static List<T>? DeserializeList<T>(string name, SerializationInfo info)
    {
        List<T>? list = null;
        Guard(() =>
        {
            int count = info.GetInt32(name + "c");
            List<T> elements = AllocUtils.CreateList<T>(Math.Min(count, info.MemberCount));
            for (int i = 0; i < count; i++)
            {
                elements.Add(Read<T>(info, name, "i", i));
            }
            list = elements;
        });
        return list;
    }

    public static void SerializerArray<T>(string name, SerializationInfo info, T[] list) => Guard(() => Write(name, info, list));

    /// <summary>Fills an array, which must have room for all that was saved.</summary>
    public static void DeserializeArray<T>(string name, SerializationInfo info, ref T[] dic)
    {
        T[] array = dic;
        Guard(() =>
        {
            int count = info.GetInt32(name + "c");
            for (int i = 0; i < count; i++)
            {
                array[i] = Read<T>(info, name, "i", i);
            }
        });
    }

    public static void SerializerDic<K, V>(string name, SerializationInfo info, Dictionary<K, V> dics) where K : notnull => Guard(() =>
    {
        info.AddValue(name + "c", dics.Count);
        int index = 0;
        foreach ((K key, V value) in dics)
        {
            info.AddValue(NameOf(name, "k", index), (object)key);
            info.AddValue(NameOf(name, "v", index), (object?)value);
            index++;
        }
    });

    /// <summary>Adds to a dictionary, which must have none of the saved keys.</summary>
    public static void DeserializeDic<K, V>(string name, SerializationInfo info, ref Dictionary<K, V> dic) where K : notnull
    {
        Dictionary<K, V> dictionary = dic;
        Guard(() =>
        {
            int count = info.GetInt32(name + "c");
            for (int i = 0; i < count; i++)
            {
                dictionary.Add(Read<K>(info, name, "k", i), Read<V>(info, name, "v", i));
            }
        });
    }

    private static void Write<T>(string name, SerializationInfo info, IReadOnlyList<T> elements)
    {
        info.AddValue(name + "c", elements.Count);
        for (int i = 0; i < elements.Count; i++)
        {
            // As an object, so that it is saved with its own type.
            info.AddValue(NameOf(name, "i", i), (object?)elements[i]);
        }
    }

    private static T Read<T>(SerializationInfo info, string name, string part, int index) => (T)info.GetValue(NameOf(name, part, index), typeof(T))!;

    private static string NameOf(string name, string part, int index) => string.Concat(name, part, StringUtils.ToStringNonAlloc(index));

    /// <summary>A value that the bag does not have ends the collection there; any other failure ends the whole file.</summary>
    private static void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (SerializationException failure)
        {
            LogUtils.Error(failure.ToString());
        }
    }
}
