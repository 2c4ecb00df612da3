using System.Numerics;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class VarStoreTests
{
    private enum Colour
    {
        Red = 5,
    }

    private enum Small : byte
    {
        Last = 255,
    }

    [Fact]
    public void Values_are_read_in_the_order_in_which_they_were_added()
    {
        using HeadlessHost host = new();
        SceneObject thing = new("thing");
        byte[] bytes = [1, 2];
        Action action = () => { };
        VarStore nested = VarStore.CreateVarStore().AddInt(9);
        VarStore store = VarStore.CreateVarStore()
            .AddBool(true).AddByte(200).AddShort(-3).AddInt(7).AddInt64(1L << 40).AddFloat(1.5f).AddDouble(2.5)
            .AddString("x").AddWideStr("y").AddUTF8Str("z").AddBytes(bytes).AddObject(this).AddUObject(thing)
            .AddVector3(Vector3.UnitX).AddDelegate(action).AddStore(nested).AddEnum(Colour.Red).AddEnum(Small.Last);
        Assert.True(store.GetBool());
        Assert.Equal(200, store.GetByte());
        Assert.Equal(-3, store.GetShort());
        Assert.Equal(7, store.GetInt());
        Assert.Equal(1L << 40, store.GetInt64());
        Assert.Equal(1.5f, store.GetFloat());
        Assert.Equal(2.5, store.GetDouble());
        Assert.Equal("xyz", store.GetString() + store.GetWideStr() + store.GetUTF8Str());
        Assert.Same(bytes, store.GetBytes());
        Assert.Same(this, store.GetObject());
        Assert.Same(thing, store.GetUObject());
        Assert.Equal(Vector3.UnitX, store.GetVector3());
        Assert.Same(action, store.GetDelegate());
        Assert.Equal(9, store.GetStore()!.GetInt());
        Assert.Equal(5, store.GetEnum());
        Assert.Equal(255, store.GetInt());
        Assert.Equal((18, VarType.VT_INT, VarType.VT_NONE), (store.position, store.GetVarType(16), store.GetVarType(18)));
    }

    [Fact]
    public void A_read_of_another_kind_is_reported_and_one_past_the_end_is_not()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        VarStore store = VarStore.CreateVarStore().AddInt(7);
        Assert.Equal("", store.GetString());
        Assert.Equal((0, "", 3), (store.GetInt(), store.GetString(), store.position));
        Assert.Equal(Array.Empty<byte>(), store.GetObject(8));
        Assert.Equal(["Error: VarStore GetString failed. type = 2 position = 0"], log.Take());
    }

    public static TheoryData<string, Func<IVar>, Action<IVar>, Func<IVar, object?>, object?> Conversions() => new()
    {
        { "int from text", IntVar.CreateVar, cell => cell.SetString("-12"), cell => cell.GetInt(), -12 },
        { "int from no number", IntVar.CreateVar, cell => cell.SetString("12a"), cell => cell.GetInt(), 0 },
        { "int from a fraction", IntVar.CreateVar, cell => cell.SetFloat(-2.9f), cell => cell.GetInt(), -2 },
        { "int to byte", IntVar.CreateVar, cell => cell.SetInt(258), cell => cell.GetByte(), (byte)2 },
        { "int to bool is only 1", IntVar.CreateVar, cell => cell.SetInt(2), cell => cell.GetBool(), false },
        { "byte keeps low bits", ByteVar.CreateVar, cell => cell.SetDouble(300.7), cell => cell.GetByte(), (byte)44 },
        { "byte from a text too big", ByteVar.CreateVar, cell => cell.SetString("256"), cell => cell.GetByte(), (byte)0 },
        { "short from bytes", ShortVar.CreateVar, cell => cell.SetBytes([7], false, 0, 0), cell => cell.GetShort(), (short)1 },
        { "float from text, in any culture", FloatVar.CreateVar, cell => cell.SetString("1.5"), cell => cell.GetFloat(), 1.5f },
        { "float to text", FloatVar.CreateVar, cell => cell.SetFloat(1.5f), cell => cell.GetString(), "1.5" },
        { "a tiny float is false", FloatVar.CreateVar, cell => cell.SetFloat(1e-6f), cell => cell.GetBool(), false },
        { "double to int", DoubleVar.CreateVar, cell => cell.SetDouble(-7.9), cell => cell.GetInt(), -7 },
        { "bool from word", BoolVar.CreateVar, cell => cell.SetString("TRUE"), cell => cell.GetBool(), true },
        { "bool from text number", BoolVar.CreateVar, cell => cell.SetString("1"), cell => cell.GetBool(), false },
        { "bool to text", BoolVar.CreateVar, cell => cell.SetInt(1), cell => cell.GetString(), "true" },
        { "text from number", StringVar.CreateVar, cell => cell.SetInt(5), cell => cell.GetString(), "5" },
        { "text to number", StringVar.CreateVar, cell => cell.SetString("2.5"), cell => cell.GetDouble(), 2.5 },
        { "text stays none", StringVar.CreateVar, cell => cell.SetString(null), cell => cell.GetString(), null },
        { "bytes from text", BytesVar.CreateVar, cell => cell.SetString("é"), cell => cell.GetBytes(), new byte[] { 0xC3, 0xA9 } },
        { "bytes from a number", BytesVar.CreateVar, cell => cell.SetInt(3), cell => cell.GetBytes(), null },
        { "object gives its own kind", ObjectVar.CreateVar, cell => cell.SetInt(3), cell => cell.GetInt(), 3 },
        { "vector from a number", () => Vector3Var.CreateVar(Vector3.One), cell => cell.SetInt(3), cell => cell.GetVector3(), Vector3.Zero },
    };

    [Theory]
    [MemberData(nameof(Conversions))]
    public void A_cell_takes_and_gives_other_kinds_by_its_own_rules(string what, Func<IVar> create, Action<IVar> set, Func<IVar, object?> get, object? expected)
    {
        using HeadlessHost host = new();
        IVar cell = create();
        set(cell);
        Assert.True(Equals(expected, get(cell)) || (expected is byte[] bytes && bytes.SequenceEqual((byte[])get(cell)!)), $"{what}: {get(cell)}");
    }

    [Fact]
    public void An_object_cell_refuses_to_be_read_as_something_else()
    {
        using HeadlessHost host = new();
        IVar cell = ObjectVar.CreateVar("text");
        Assert.Throws<InvalidCastException>(() => cell.GetInt());
        Assert.Throws<InvalidCastException>(() => cell.GetBytes());
        Assert.Throws<InvalidCastException>(() => BytesVar.CreateVar().SetObject("text"));
    }

    [Fact]
    public void A_destroyed_object_counts_as_none()
    {
        using HeadlessHost host = new();
        SceneObject thing = new("thing");
        IVar cell = UObjectVar.CreateVar(thing);
        Assert.Equal((1, "thing"), (cell.GetInt(), cell.GetString()));
        EngineObject.DestroyNow(thing);
        Assert.Equal((0, ""), (cell.GetInt(), cell.GetString()));
    }

    [Fact]
    public void A_store_is_back_in_its_pool_once_and_takes_its_nested_stores_along()
    {
        using HeadlessHost host = new();
        VarStore nested = VarStore.CreateVarStore().AddInt(1);
        VarStore store = VarStore.CreateVarStore().AddStore(nested);
        store.Destroy();
        store.Destroy();
        Assert.True(store.destroied && nested.destroied);
        VarStore[] taken = [VarStore.CreateVarStore(), VarStore.CreateVarStore(), VarStore.CreateVarStore()];
        Assert.Equal(3, taken.Distinct().Count());
        Assert.All(taken, one => Assert.Equal((0, 0, false), (one.GetCount(), one.position, one.destroied)));
    }

    [Fact]
    public void A_copy_shares_nothing_and_sharing_must_be_asked_for()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        byte[] bytes = [1, 2];
        VarStore nested = VarStore.CreateVarStore().AddInt(1);
        VarStore store = VarStore.CreateVarStore().AddBytes(bytes).AddString(null).AddUTF8Str("lost").AddStore(nested);
        VarStore copy = store.Clone();
        Assert.Equal("byte:{1,2,},,store:{1,},", copy.ToString());
        Assert.Equal(["Error: VarStore::Append not found type = 17 position = 2"], log.Take());

        VarStore sharing = VarStore.CreateVarStore();
        sharing.Append(store, 3, 10, clone: false);
        Assert.Same(nested, sharing.GetStore());

        store.Destroy();
        bytes[0] = 9;
        Assert.Equal("byte:{1,2,},,store:{1,},", copy.ToString());
        copy.Copy(copy);
        Assert.Equal(0, copy.GetCount());
    }

    [Fact]
    public void Cells_are_replaced_converted_and_taken_out_by_index()
    {
        using HeadlessHost host = new();
        VarStore store = VarStore.CreateVarStore().AddInt(1).AddString("").AddBool(true);
        store.SetString(0, "12").SetInt(1, 5).SetString(2, "12").SetInt(7, 1);
        Assert.Equal("12,5,false,", store.ToString());
        store.SetVar(0, StringVar.CreateVar("new")).SetVar(3, StringVar.CreateVar("nowhere"));
        Assert.Equal("false", store.PopVar()!.GetString());
        Assert.Equal((true, false, "new,"), (store.Remove(1), store.Remove(1), store.ToString()));
        store.Insert(IntVar.CreateVar(3), 0);
        Assert.Equal("3,new,", store.ToString());
        Assert.Throws<ArgumentOutOfRangeException>(() => store.Insert(IntVar.CreateVar(3), 5));
    }

    [Fact]
    public void Warm_stores_allocate_nothing()
    {
        using HeadlessHost host = new();
        Send();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Send();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static void Send()
        {
            VarStore store = VarStore.CreateVarStore().AddInt(1).AddString("x").AddEnum(Colour.Red).AddVector3(Vector3.One).AddStore(VarStore.CreateVarStore().AddInt64(2));
            store.GetInt();
            store.Destroy();
        }
    }
}
