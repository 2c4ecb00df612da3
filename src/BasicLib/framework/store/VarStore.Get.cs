using System.Numerics;

namespace Velmora.BasicLib.Store;

// What only events carry; plain values are read as in every list of cells.
public partial class VarStore
{
    public string GetWideStr(int index) => Read(index, VarType.VT_WIDESTR) is { } cell ? cell.GetWideStr()! : "";
    public string GetWideStr() => GetWideStr(position++);

    public string GetUTF8Str(int index) => Read(index, VarType.VT_UTF8STRING) is { } cell ? cell.GetUtf8String()! : "";
    public string GetUTF8Str() => GetUTF8Str(position++);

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
}
