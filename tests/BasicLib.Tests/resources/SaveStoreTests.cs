using Xunit;

namespace Velmora.BasicLib.Tests;

public class SaveStoreTests
{
    [Fact]
    public void Values_are_read_back_in_their_order_as_their_kind()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        SaveStore store = SaveStore.Get().AddBool(true).AddByte(1).AddShort(2).AddInt(3).AddInt64(4).AddFloat(5f).AddDouble(6d).AddString("7").AddBytes([8], true, 0, 0);
        SaveStore copy = store.Clone();
        Assert.Equal((true, (byte)1, (short)2, 3, 4L), (copy.GetBool(), copy.GetByte(), copy.GetShort(), copy.GetInt(), copy.GetInt64()));
        Assert.Equal((5f, 6d, "7"), (copy.GetFloat(), copy.GetDouble(), copy.GetString()));
        Assert.Equal([8], copy.GetBytes());
        Assert.Equal(("", 9), (copy.GetString(), copy.GetCount()));
        Assert.Empty(copy.GetBytes(20));
        Assert.Empty(log.Take());

        // A read that fails moves on too.
        Assert.Equal((0, 0), (store.GetInt(), store.GetInt()));
        Assert.Equal(["Error: SaveStore GetInt failed. type = 1 position = 0", "Error: SaveStore GetInt failed. type = 11 position = 1"], log.Take());
        SaveStore.Release(store);
        Assert.Equal((0, 0), (SaveStore.Get().GetCount(), store.position));
    }

    [Fact]
    public void Stores_are_copied_in_part()
    {
        using HeadlessHost host = new();
        byte[] bytes = [1];
        SaveStore source = new SaveStore().AddInt(0).AddInt(1).AddInt(2).AddBytes(bytes, false, 0, 0), target = new();
        target.Append(source, 2, 100);
        target.Append(source, 9, 1);
        bytes[0] = 2;
        Assert.Equal((2, 2), (target.GetCount(), target.GetInt()));
        Assert.Equal((2, 1), (source.GetBytes(3)[0], target.GetBytes()[0]));
        source.Copy(source);
        Assert.Equal(0, source.GetCount());
    }
}
