namespace Velmora.BasicLib.Utils;

/// <summary>A list of plain values that are read back in the order in which they were added, each as the kind it was added as. One thread uses a store at a time.</summary>
public class SaveStore() : CellList<SaveStore>(32)
{
    private static readonly ObjectPool<SaveStore> s_saveStores = new(null, static store => store.Clear());

    public static SaveStore Get() => s_saveStores.Get();

    public static void Release(SaveStore store) => s_saveStores.Release(store);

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
}
