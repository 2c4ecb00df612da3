namespace Velmora.BasicLib.Utils;

/// <summary>A list of plain values that are read back in the order in which they were added, each as the kind it was added as. One thread uses a store at a time.</summary>
public class SaveStore() : CellList(32)
{
    private static readonly ObjectPool<SaveStore> s_saveStores = new(null, static store => store.Clear());

    public static SaveStore Get() => s_saveStores.Get();

    public static void Release(SaveStore store) => s_saveStores.Release(store);

    public SaveStore AddBool(bool bValue) => Add(BoolVar.CreateVar(bValue));
    public SaveStore AddByte(byte byValue) => Add(ByteVar.CreateVar(byValue));
    public SaveStore AddShort(short sValue) => Add(ShortVar.CreateVar(sValue));
    public SaveStore AddInt(int iValue) => Add(IntVar.CreateVar(iValue));
    public SaveStore AddInt64(long lValue) => Add(Int64Var.CreateVar(lValue));
    public SaveStore AddFloat(float fValue) => Add(FloatVar.CreateVar(fValue));
    public SaveStore AddDouble(double dValue) => Add(DoubleVar.CreateVar(dValue));
    public SaveStore AddString(string? strValue) => Add(StringVar.CreateVar(strValue));

    /// <summary>Adds the array itself, or a copy of all of it; start and count narrow nothing.</summary>
    public SaveStore AddBytes(byte[]? byValue, bool bDump, int start, int count)
    {
        BytesVar cell = BytesVar.CreateVar();
        cell.SetBytes(byValue, bDump, start, count);
        return Add(cell);
    }

    // Cells of each kind, which belong to the caller.
    public static BoolVar CreateBoolVar() => BoolVar.CreateVar();
    public static ByteVar CreateByteVar() => ByteVar.CreateVar();
    public static ShortVar CreateShortVar() => ShortVar.CreateVar();
    public static IntVar CreateIntVar() => IntVar.CreateVar();
    public static Int64Var CreateInt64Var() => Int64Var.CreateVar();
    public static FloatVar CreateFloatVar() => FloatVar.CreateVar();
    public static DoubleVar CreateDoubleVar() => DoubleVar.CreateVar();
    public static StringVar CreateStringVar() => StringVar.CreateVar();
    public static BytesVar CreateBytesVar() => BytesVar.CreateVar();

    public SaveStore Clone()
    {
        SaveStore copy = Get();
        copy.Copy(this);
        return copy;
    }

    /// <summary>Replaces the content by copies of all values of another store.</summary>
    public void Copy(SaveStore varStore) => Copy(varStore, 0, varStore.GetCount());

    public void Copy(SaveStore varStore, int start, int count)
    {
        Clear();
        Append(varStore, start, count);
    }

    public void Append(SaveStore varStore) => Append(varStore, 0, varStore.GetCount());

    /// <summary>Adds copies of so many values of another store. They are always copies, whatever the last argument says.</summary>
    public void Append(SaveStore varStore, int start, int count, bool clone = false)
    {
        int end = (int)Math.Min(varStore.GetCount(), (long)start + count);
        for (int index = start; index < end; index++)
        {
            Add(CopyPlain(varStore.m_params[index])!);
        }
    }

    private SaveStore Add(IVar cell)
    {
        m_params.Add(cell);
        return this;
    }
}
