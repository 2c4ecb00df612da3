using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.BasicLib.Utils;

/// <summary>Numbers as little-endian bytes, and single bits of a number.</summary>
public static class BitUtils
{
    public const byte BOOLEAN_SIZE = 1;
    public const byte CHAR_SIZE = 2;
    public const byte SHORT_SIZE = 2;
    public const byte INT_SIZE = 4;
    public const byte LONG_SIZE = 8;
    public const byte FLOAT_SIZE = 4;
    public const byte DOUBLE_SIZE = 8;
    public const byte TRUE = 1;
    public const byte FALSE = 0;

    /// <summary>The bytes of a number, a character or a bool.</summary>
    public static byte[] GetBytes<T>(T value) where T : unmanaged => MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value)).ToArray();

    /// <summary>Writes the bytes of a value and returns the index behind them; where they do not fit, nothing is written and the index stays.</summary>
    public static int GetBytes<T>(ref byte[] bytes, T value, int startIndex) where T : unmanaged
    {
        ArgumentNullException.ThrowIfNull(bytes);
        int end = startIndex + Unsafe.SizeOf<T>();
        if (end > bytes.Length)
        {
            return startIndex;
        }
        MemoryMarshal.Write(bytes.AsSpan(startIndex), in value);
        return end;
    }

    public static bool ToBoolean(byte[] value, int startIndex) => Read<byte>(value, startIndex) != FALSE;

    public static char ToChar(byte[] value, int startIndex) => Read<char>(value, startIndex);

    public static short ToInt16(byte[] value, int startIndex) => Read<short>(value, startIndex);

    public static int ToInt32(byte[] value, int startIndex) => Read<int>(value, startIndex);

    public static long ToInt64(byte[] value, int startIndex) => Read<long>(value, startIndex);

    public static float ToFloat(byte[] value, int startIndex) => Read<float>(value, startIndex);

    public static double ToDouble(byte[] value, int startIndex) => Read<double>(value, startIndex);

    // Of a position only the low five bits count.
    public static int SetBit(int value, byte pos) => value | 1 << pos;

    public static int ClrBit(int value, byte pos) => value & ~(1 << pos);

    /// <summary>The value with one bit turned over.</summary>
    public static int ReverSetBit(int value, byte pos) => value ^ 1 << pos;

    /// <summary>The bit as 0 or 1.</summary>
    public static int GetIndexBit(int value, byte pos) => value >> pos & 1;

    private static T Read<T>(byte[] bytes, int startIndex) where T : unmanaged
    {
        ArgumentNullException.ThrowIfNull(bytes);
        return MemoryMarshal.Read<T>(bytes.AsSpan(startIndex, Unsafe.SizeOf<T>()));
    }
}
