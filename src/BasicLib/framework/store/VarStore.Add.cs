using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.BasicLib.Store;

// What only events carry; plain values are added as to every list of cells.
public partial class VarStore
{
    /// <summary>Adds a cell, which belongs to the store from then on.</summary>
    public VarStore AddVar(IVar var) => Add(var);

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
}
