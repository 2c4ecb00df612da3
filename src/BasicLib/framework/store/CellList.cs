using System.Runtime.CompilerServices;

namespace Velmora.BasicLib.Store;

/// <summary>
/// Values in cells, each of its own kind, and a cursor. Reads convert nothing: a cell of another kind is reported and gives
/// the default. The forms without an index read at the cursor, which moves on whether or not the read succeeded.
/// </summary>
public abstract partial class CellList<TSelf>(int capacity) where TSelf : CellList<TSelf>
{
    protected readonly List<IVar> m_params = new(capacity);

    /// <summary>The cell that the next read without an index takes.</summary>
    public int position { get; set; }

    public int GetCount() => m_params.Count;

    /// <summary>The cell at the index, or null.</summary>
    public IVar? GetVar(int iIndex) => (uint)iIndex < (uint)m_params.Count ? m_params[iIndex] : null;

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

    public byte[] GetBytes(int index) => Read(index, VarType.VT_BYTES) is { } cell ? cell.GetBytes()! : [];
    public byte[] GetBytes() => GetBytes(position++);

    /// <summary>Gives all cells back.</summary>
    public void Clear()
    {
        foreach (IVar cell in m_params)
        {
            cell.Destroy();
        }
        m_params.Clear();
        position = 0;
    }

    protected IVar? Read(int index, byte kind, [CallerMemberName] string getter = "")
    {
        IVar? cell = GetVar(index);
        if (cell is null)
        {
            if (Define.IsEditor)
            {
                LogUtils.Warning($"{GetType().Name} {getter} failed. var is null.");
            }
            return null;
        }
        if (cell.GetVarType() == kind)
        {
            return cell;
        }
        string failure = $"{GetType().Name} {getter} failed. type = {cell.GetVarType()} position = {index}";
        if (Define.IsEditor)
        {
            throw new ArgumentException($"{failure} {GetType().Name} = {this}");
        }
        LogUtils.Error(failure);
        return null;
    }
}
