using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.BasicLib.Store;

public partial class VarStore
{
    /// <summary>Adds a cell, which belongs to the store from then on.</summary>
    public VarStore AddVar(IVar var)
    {
        m_params.Add(var);
        return this;
    }

    public VarStore AddBool(bool bValue) => AddVar(BoolVar.CreateVar(bValue));

    public VarStore AddByte(byte byValue) => AddVar(ByteVar.CreateVar(byValue));

    public VarStore AddShort(short sValue) => AddVar(ShortVar.CreateVar(sValue));

    public VarStore AddInt(int iValue) => AddVar(IntVar.CreateVar(iValue));

    public VarStore AddInt64(long lValue) => AddVar(Int64Var.CreateVar(lValue));

    public VarStore AddFloat(float fValue) => AddVar(FloatVar.CreateVar(fValue));

    public VarStore AddDouble(double dValue) => AddVar(DoubleVar.CreateVar(dValue));

    public VarStore AddString(string? strValue) => AddVar(StringVar.CreateVar(strValue));

    public VarStore AddWideStr(string? chValue) => AddVar(WideStrVar.CreateVar(chValue));

    public VarStore AddUTF8Str(string? chValue) => AddVar(Utf8StringVar.CreateVar(chValue));

    public VarStore AddObject(object? oValue) => AddVar(ObjectVar.CreateVar(oValue));

    public VarStore AddUObject(EngineObject? oValue) => AddVar(UObjectVar.CreateVar(oValue));

    public VarStore AddVector3(Vector3 oValue) => AddVar(Vector3Var.CreateVar(oValue));

    public VarStore AddDelegate(System.Delegate? oValue) => AddVar(DelegateVar.CreateVar(oValue));

    /// <summary>Adds a nested store, which belongs to this one from then on.</summary>
    public VarStore AddStore(VarStore? store) => AddVar(StoreVar.CreateVar(store));

    /// <summary>Adds the member's number as an int.</summary>
    public VarStore AddEnum<T>(T eValue) where T : struct, Enum =>
        AddInt(Unsafe.SizeOf<T>() == sizeof(int) ? Unsafe.BitCast<T, int>(eValue) : Convert.ToInt32(eValue));

    /// <summary>Adds the array itself, or a copy of all of it; start and count narrow nothing.</summary>
    public VarStore AddBytes(byte[]? byValue, bool bDump = false, int start = 0, int count = 0)
    {
        BytesVar cell = BytesVar.CreateVar();
        cell.SetBytes(byValue, bDump, start, count);
        return AddVar(cell);
    }
}
