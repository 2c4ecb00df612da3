using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Velmora.BasicLib.Store;

/// <summary>
/// Values as plain bytes, little-endian and without gaps. Writing and reading are apart: what was written is read
/// after <see cref="Init"/> with the result of <see cref="ToBytes"/>.
/// </summary>
public class NetData
{
    public const int TYPE_BYTE = 1;
    public const int TYPE_BOOL = 1;
    public const int TYPE_SHORT = 2;
    public const int TYPE_INT = 4;
    public const int TYPE_LONG = 8;
    public const int TYPE_FLOAT = 4;
    public const int TYPE_DOUBLE = 8;

    private readonly List<byte> m_params = [];
    private byte[]? m_buffers;

    /// <summary>Where the next read begins.</summary>
    public int position { get; set; }

    /// <summary>How many bytes have been written.</summary>
    public int count => m_params.Count;

    /// <summary>Sets what is read; the position stays.</summary>
    public void Init(byte[] bytes) => m_buffers = bytes;

    public NetData AddBool(bool bValue) => AddByte(bValue ? (byte)1 : (byte)0);

    public NetData AddByte(byte byValue)
    {
        m_params.Add(byValue);
        return this;
    }

    public NetData AddShort(short sValue) => Add(BitUtils.GetBytes(sValue));

    public NetData AddInt(int iValue) => Add(BitUtils.GetBytes(iValue));

    public NetData AddInt64(long lValue) => Add(BitUtils.GetBytes(lValue));

    public NetData AddFloat(float fValue) => Add(BitUtils.GetBytes(fValue));

    public NetData AddDouble(double dValue) => Add(BitUtils.GetBytes(dValue));

    /// <summary>Adds the length of the text in bytes, then the text.</summary>
    public NetData AddString(string chValue)
    {
        byte[] text = Encoding.UTF8.GetBytes(chValue);
        return AddInt(text.Length).Add(text);
    }

    public NetData AddVector3(Vector3 vector) => AddFloat(vector.X).AddFloat(vector.Y).AddFloat(vector.Z);

    // Without a buffer every read gives its default and stays where it is; past the end of one it is an error.
    public bool GetBool() => GetByte() != 0;

    public byte GetByte() => m_buffers is null ? (byte)0 : Take(TYPE_BYTE)[0];

    public short GetShort() => m_buffers is null ? (short)0 : BinaryPrimitives.ReadInt16LittleEndian(Take(TYPE_SHORT));

    public int GetInt() => m_buffers is null ? 0 : BinaryPrimitives.ReadInt32LittleEndian(Take(TYPE_INT));

    public long GetInt64() => m_buffers is null ? 0 : BinaryPrimitives.ReadInt64LittleEndian(Take(TYPE_LONG));

    public float GetFloat() => BitConverter.Int32BitsToSingle(GetInt());

    public double GetDouble() => BitConverter.Int64BitsToDouble(GetInt64());

    public string GetString() => m_buffers is null ? "" : Encoding.UTF8.GetString(Take(GetInt()));

    public Vector3 GetVector3()
    {
        float x = GetFloat();
        float y = GetFloat();
        return new Vector3(x, y, GetFloat());
    }

    public byte[] ToBytes() => [.. m_params];

    public void Clear()
    {
        m_buffers = null;
        m_params.Clear();
        position = 0;
    }

    public void Destroy() => Clear();

    public void Recycle() => Clear();

    /// <summary>Adds what was written into the other one.</summary>
    public void Append(NetData target) => m_params.AddRange(target.m_params);

    public void Copy(NetData target)
    {
        Clear();
        Append(target);
    }

    public NetData Clone()
    {
        NetData copy = new();
        copy.Append(this);
        return copy;
    }

    private NetData Add(byte[] bytes)
    {
        m_params.AddRange(bytes);
        return this;
    }

    private ReadOnlySpan<byte> Take(int size)
    {
        ReadOnlySpan<byte> bytes = m_buffers.AsSpan(position, size);
        position += size;
        return bytes;
    }
}

/// <summary>The kinds of a parameter on the wire.</summary>
public enum NetParamType
{
    None,
    Int8,
    Int16,
    Int32,
    Int64,
    Float,
    Double,
    String,
    Bool,
}
