using System.Numerics;

namespace Velmora.BasicLib.Store;

// The cell at the index keeps its kind and takes the value over into it; without a cell nothing happens.
public partial class VarStore
{
    public VarStore SetBool(int index, bool value) => Set(index, value, static (cell, value) => cell.SetBool(value));
    public VarStore SetByte(int index, byte value) => Set(index, value, static (cell, value) => cell.SetByte(value));
    public VarStore SetShort(int index, short value) => Set(index, value, static (cell, value) => cell.SetShort(value));
    public VarStore SetInt(int index, int value) => Set(index, value, static (cell, value) => cell.SetInt(value));
    public VarStore SetInt64(int index, long value) => Set(index, value, static (cell, value) => cell.SetInt64(value));
    public VarStore SetFloat(int index, float value) => Set(index, value, static (cell, value) => cell.SetFloat(value));
    public VarStore SetDouble(int index, double value) => Set(index, value, static (cell, value) => cell.SetDouble(value));
    public VarStore SetString(int index, string? value) => Set(index, value, static (cell, value) => cell.SetString(value));
    public VarStore SetWideStr(int index, string? value) => Set(index, value, static (cell, value) => cell.SetWideStr(value));
    public VarStore SetUTF8Str(int index, string? value) => Set(index, value, static (cell, value) => cell.SetUtf8String(value));
    public VarStore SetObject(int index, object? value) => Set(index, value, static (cell, value) => cell.SetObject(value));
    public VarStore SetUObject(int index, EngineObject? value) => Set(index, value, static (cell, value) => cell.SetUObject(value));
    public VarStore SetVector3(int index, Vector3 value) => Set(index, value, static (cell, value) => cell.SetVector3(value));
    public VarStore SetDelegate(int index, System.Delegate? value) => Set(index, value, static (cell, value) => cell.SetDelegate(value));
    public VarStore SetStore(int index, VarStore? value) => Set(index, value, static (cell, value) => cell.SetStore(value));

    public VarStore SetBytes(int index, byte[]? value, bool bDump = false, int start = 0, int count = 0) =>
        Set(index, value, (cell, value) => cell.SetBytes(value, bDump, start, count));

    private VarStore Set<T>(int index, T value, Action<IVar, T> set)
    {
        if (GetVar(index) is { } cell)
        {
            set(cell, value);
        }
        return this;
    }
}
