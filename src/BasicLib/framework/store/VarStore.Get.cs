using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.BasicLib.Store;

// Reads convert nothing: a cell of another kind is reported and gives the default. The forms without an index
// read at the cursor, which moves on whether or not the read succeeded.
public partial class VarStore
{
    public bool GetBool(int index) => Read(index, VarType.VT_BOOL)?.GetBool() ?? false;
    public bool GetBool() => GetBool(position++);

    public byte GetByte(int index) => Read(index, VarType.VT_BYTE)?.GetByte() ?? 0;
    public byte GetByte() => GetByte(position++);

    public short GetShort(int index) => Read(index, VarType.VT_SHORT)?.GetShort() ?? 0;
    public short GetShort() => GetShort(position++);

    public int GetInt(int index) => Read(index, VarType.VT_INT)?.GetInt() ?? 0;
    public int GetInt() => GetInt(position++);

    public long GetInt64(int index) => Read(index, VarType.VT_INT64)?.GetInt64() ?? 0;
    public long GetInt64() => GetInt64(position++);

    public float GetFloat(int index) => Read(index, VarType.VT_FLOAT)?.GetFloat() ?? 0f;
    public float GetFloat() => GetFloat(position++);

    public double GetDouble(int index) => Read(index, VarType.VT_DOUBLE)?.GetDouble() ?? 0d;
    public double GetDouble() => GetDouble(position++);

    /// <summary>The text; null only when the sender added null.</summary>
    public string GetString(int index) => Read(index, VarType.VT_STRING) is { } cell ? cell.GetString()! : "";
    public string GetString() => GetString(position++);

    public string GetWideStr(int index) => Read(index, VarType.VT_WIDESTR) is { } cell ? cell.GetWideStr()! : "";
    public string GetWideStr() => GetWideStr(position++);

    public string GetUTF8Str(int index) => Read(index, VarType.VT_UTF8STRING) is { } cell ? cell.GetUtf8String()! : "";
    public string GetUTF8Str() => GetUTF8Str(position++);

    public byte[] GetBytes(int index) => Read(index, VarType.VT_BYTES) is { } cell ? cell.GetBytes()! : [];
    public byte[] GetBytes() => GetBytes(position++);

    /// <summary>The object; an empty byte array, not null, when the read fails.</summary>
    public object GetObject(int index) => Read(index, VarType.VT_OBJECT) is { } cell ? cell.GetObject()! : Array.Empty<byte>();
    public object GetObject() => GetObject(position++);

    public EngineObject? GetUObject(int index) => Read(index, VarType.VT_UOBJECT)?.GetUObject();
    public EngineObject? GetUObject() => GetUObject(position++);

    public Vector3 GetVector3(int index) => Read(index, VarType.VT_VECTOR3)?.GetVector3() ?? Vector3.Zero;
    public Vector3 GetVector3() => GetVector3(position++);

    public object? GetDelegate(int index) => Read(index, VarType.VT_DELEGATE)?.GetDelegate();
    public object? GetDelegate() => GetDelegate(position++);

    /// <summary>The nested store, which still belongs to this one.</summary>
    public VarStore? GetStore(int index) => Read(index, VarType.VT_VARSTORE)?.GetStore();
    public VarStore? GetStore() => GetStore(position++);

    /// <summary>The number of an enumeration's member.</summary>
    public int GetEnum() => GetInt();

    private IVar? Read(int index, byte kind, [CallerMemberName] string getter = "")
    {
        IVar? cell = GetVar(index);
        if (cell is not null && cell.GetVarType() == kind)
        {
            return cell;
        }
        if (cell is null)
        {
            if (Define.IsEditor)
            {
                LogUtils.Warning($"VarStore {getter} failed. var is null.");
            }
            return null;
        }
        string failure = $"VarStore {getter} failed. type = {cell.GetVarType()} position = {index}";
        if (Define.IsEditor)
        {
            throw new ArgumentException($"{failure} VarStore = {this}");
        }
        LogUtils.Error(failure);
        return null;
    }
}
