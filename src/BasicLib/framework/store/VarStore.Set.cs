using System.Numerics;

namespace Velmora.BasicLib.Store;

// The cell at the index keeps its kind and takes the value over into it; without a cell nothing happens.
public partial class VarStore
{
    public VarStore SetBool(int index, bool value)
    {
        GetVar(index)?.SetBool(value);
        return this;
    }

    public VarStore SetByte(int index, byte value)
    {
        GetVar(index)?.SetByte(value);
        return this;
    }

    public VarStore SetShort(int index, short value)
    {
        GetVar(index)?.SetShort(value);
        return this;
    }

    public VarStore SetInt(int index, int value)
    {
        GetVar(index)?.SetInt(value);
        return this;
    }

    public VarStore SetInt64(int index, long value)
    {
        GetVar(index)?.SetInt64(value);
        return this;
    }

    public VarStore SetFloat(int index, float value)
    {
        GetVar(index)?.SetFloat(value);
        return this;
    }

    public VarStore SetDouble(int index, double value)
    {
        GetVar(index)?.SetDouble(value);
        return this;
    }

    public VarStore SetString(int index, string? value)
    {
        GetVar(index)?.SetString(value);
        return this;
    }

    public VarStore SetWideStr(int index, string? value)
    {
        GetVar(index)?.SetWideStr(value);
        return this;
    }

    public VarStore SetUTF8Str(int index, string? value)
    {
        GetVar(index)?.SetUtf8String(value);
        return this;
    }

    public VarStore SetBytes(int index, byte[]? value, bool bDump = false, int start = 0, int count = 0)
    {
        GetVar(index)?.SetBytes(value, bDump, start, count);
        return this;
    }

    public VarStore SetObject(int index, object? value)
    {
        GetVar(index)?.SetObject(value);
        return this;
    }

    public VarStore SetUObject(int index, EngineObject? value)
    {
        GetVar(index)?.SetUObject(value);
        return this;
    }

    public VarStore SetVector3(int index, Vector3 value)
    {
        GetVar(index)?.SetVector3(value);
        return this;
    }

    public VarStore SetDelegate(int index, System.Delegate? value)
    {
        GetVar(index)?.SetDelegate(value);
        return this;
    }

    public VarStore SetStore(int index, VarStore? value)
    {
        GetVar(index)?.SetStore(value);
        return this;
    }
}
