using System.Numerics;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class NetDataTests
{
    public static TheoryData<Action<NetData>, string> Layouts() => new()
    {
        { data => data.AddInt(1).AddString("ab"), "01000000" + "020000006162" },
        { data => data.AddBool(true).AddShort(-2), "01" + "FEFF" },
        { data => data.AddByte(9).AddInt64(-1), "09" + "FFFFFFFFFFFFFFFF" },
        { data => data.AddFloat(1f).AddDouble(1d), "0000803F" + "000000000000F03F" },
        { data => data.AddVector3(new Vector3(1, 0, 0)), "0000803F0000000000000000" },
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void Values_lie_side_by_side_lowest_byte_first(Action<NetData> write, string bytes)
    {
        NetData data = new();
        write(data);
        Assert.Equal(bytes, Convert.ToHexString(data.ToBytes()));
        Assert.Equal(bytes.Length / 2, data.count);
    }

    [Fact]
    public void What_was_written_can_be_read()
    {
        NetData data = new NetData().AddBool(true).AddByte(2).AddShort(-3).AddInt(4).AddInt64(-5).AddFloat(6.5f).AddDouble(7.5).AddString("é").AddString("").AddVector3(Vector3.One);
        Assert.Equal((0, "", Vector3.Zero, 0), (data.GetInt(), data.GetString(), data.GetVector3(), data.position));
        data.Init(data.ToBytes());
        Assert.Equal((true, 2, -3, 4, -5L), (data.GetBool(), data.GetByte(), data.GetShort(), data.GetInt(), data.GetInt64()));
        Assert.Equal((6.5f, 7.5, "é", "", Vector3.One), (data.GetFloat(), data.GetDouble(), data.GetString(), data.GetString(), data.GetVector3()));
        Assert.Equal(data.count, data.position);
        Assert.Throws<ArgumentOutOfRangeException>(() => data.GetByte());
        NetData copy = data.Clone();
        Assert.Equal((data.count, 0, 0), (copy.count, copy.position, copy.GetInt()));
    }
}
