using System.Numerics;

namespace Velmora.BasicLib.Utils;

// A capacity below 1 leaves the size to the collection; an array's size that cannot be is an OverflowException.
public static partial class AllocUtils
{
    public static List<T> CreateList<T>(int capacity) => new(Math.Max(capacity, 0));

    public static List<T> CreateList<T>(IEnumerable<T> collection) => [.. collection];

    public static Queue<T> CreateQueue<T>(int capacity) => new(Math.Max(capacity, 0));

    public static Dictionary<TKey, TValue> CreateDictionary<TKey, TValue>(int capacity) where TKey : notnull => new(Math.Max(capacity, 0));

    public static Dictionary<TKey, TValue> CreateDictionary<TKey, TValue>(IEqualityComparer<TKey> comparer) where TKey : notnull => new(comparer);

    public static Dictionary<TKey, TValue> CreateDictionary<TKey, TValue>(IDictionary<TKey, TValue> dictionary) where TKey : notnull => new(dictionary);

    public static T[] CreateArray<T>(long iSize) => new T[checked((int)iSize)];

    /// <summary>Rows that are still to be made.</summary>
    public static T[]?[] Create2DArray<T>(int iwidth) => new T[]?[iwidth];

    public static T[,] CreateArray2D<T>(long iwidth, long iheight) => new T[checked((int)iwidth), checked((int)iheight)];

    public static T[,,] CreateArray3D<T>(int iwidth, int iheight, int depth) => new T[iwidth, iheight, depth];

    public static Vector2 CreateVector2(float x = 0f, float y = 0f) => new(x, y);

    public static Vector3 CreateVector3(float x = 0f, float y = 0f, float z = 0f) => new(x, y, z);

    public static Vector4 CreateVector4(float x = 0f, float y = 0f, float z = 0f, float w = 0f) => new(x, y, z, w);

    /// <summary>The colour that is not seen.</summary>
    public static Color CreateColor() => Color.Clear;

    public static Color CreateColor(float r, float g, float b, float a = 1f) => new(r, g, b, a);
}
