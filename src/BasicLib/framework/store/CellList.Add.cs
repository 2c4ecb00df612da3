namespace Velmora.BasicLib.Store;

// Adding and copying.
public abstract partial class CellList<TSelf>
{
    public TSelf AddBool(bool bValue) => Add(BoolVar.CreateVar(bValue));
    public TSelf AddByte(byte byValue) => Add(ByteVar.CreateVar(byValue));
    public TSelf AddShort(short sValue) => Add(ShortVar.CreateVar(sValue));
    public TSelf AddInt(int iValue) => Add(IntVar.CreateVar(iValue));
    public TSelf AddInt64(long lValue) => Add(Int64Var.CreateVar(lValue));
    public TSelf AddFloat(float fValue) => Add(FloatVar.CreateVar(fValue));
    public TSelf AddDouble(double dValue) => Add(DoubleVar.CreateVar(dValue));
    public TSelf AddString(string? strValue) => Add(StringVar.CreateVar(strValue));

    /// <summary>Adds the array itself, or a copy of all of it; start and count narrow nothing.</summary>
    public TSelf AddBytes(byte[]? byValue, bool bDump = false, int start = 0, int count = 0)
    {
        BytesVar cell = BytesVar.CreateVar();
        cell.SetBytes(byValue, bDump, start, count);
        return Add(cell);
    }

    /// <summary>Replaces the content by copies of all cells of another list.</summary>
    public void Copy(TSelf varStore) => Copy(varStore, 0, varStore.GetCount());

    public void Copy(TSelf varStore, int start, int count)
    {
        Clear();
        Append(varStore, start, count);
    }

    public void Append(TSelf varStore) => Append(varStore, 0, varStore.GetCount());

    /// <summary>Adds copies of so many cells of another list. Without cloning both lists hold the same nested stores, and the first to go takes them along.</summary>
    public void Append(TSelf varStore, int start, int count, bool clone = true)
    {
        int end = (int)Math.Min(varStore.GetCount(), (long)start + count);
        for (int index = start; index < end; index++)
        {
            if (varStore.GetVar(index) is { } cell && CopyOf(cell, index, clone) is { } copy)
            {
                Add(copy);
            }
        }
    }

    protected TSelf Add(IVar cell)
    {
        m_params.Add(cell);
        return (TSelf)this;
    }

    /// <summary>A new cell with the same value; null when cells of this kind are not copied.</summary>
    protected virtual IVar? CopyOf(IVar cell, int index, bool clone) => cell.GetVarType() switch
    {
        VarType.VT_BOOL => BoolVar.CreateVar(cell.GetBool()),
        VarType.VT_BYTE => ByteVar.CreateVar(cell.GetByte()),
        VarType.VT_SHORT => ShortVar.CreateVar(cell.GetShort()),
        VarType.VT_INT => IntVar.CreateVar(cell.GetInt()),
        VarType.VT_INT64 => Int64Var.CreateVar(cell.GetInt64()),
        VarType.VT_FLOAT => FloatVar.CreateVar(cell.GetFloat()),
        VarType.VT_DOUBLE => DoubleVar.CreateVar(cell.GetDouble()),
        VarType.VT_STRING => StringVar.CreateVar(cell.GetString() ?? ""),
        VarType.VT_BYTES => BytesVar.CreateVar(cell.GetBytes()?.ToArray() ?? []),
        _ => null,
    };
}
