using Xunit;

namespace Velmora.BasicLib.Tests;

public class BitUtilsTests
{
    public static TheoryData<byte[], string> Layouts() => new()
    {
        { BitUtils.GetBytes(true), "01" },
        { BitUtils.GetBytes('é'), "E900" },
        { BitUtils.GetBytes((short)-2), "FEFF" },
        { BitUtils.GetBytes(258), "02010000" },
        { BitUtils.GetBytes(-1L), "FFFFFFFFFFFFFFFF" },
        { BitUtils.GetBytes(1f), "0000803F" },
        { BitUtils.GetBytes(1d), "000000000000F03F" },
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void The_lowest_byte_comes_first(byte[] bytes, string expected) => Assert.Equal(expected, Convert.ToHexString(bytes));

    [Fact]
    public void Values_are_written_into_an_array_and_read_from_it()
    {
        byte[] bytes = new byte[20];
        int end = BitUtils.GetBytes(ref bytes, 'x', 0);
        end = BitUtils.GetBytes(ref bytes, 258, end);
        end = BitUtils.GetBytes(ref bytes, -5L, end);
        end = BitUtils.GetBytes(ref bytes, 1.5f, end);
        Assert.Equal((18, 18), (end, BitUtils.GetBytes(ref bytes, 7, end)));
        Assert.Equal(('x', 258, -5L, 1.5f, 0), (BitUtils.ToChar(bytes, 0), BitUtils.ToInt32(bytes, 2), BitUtils.ToInt64(bytes, 6), BitUtils.ToFloat(bytes, 14), BitUtils.ToInt16(bytes, 18)));
        Assert.True(BitUtils.ToBoolean([0, 7], 1));
        Assert.Equal(2.5, BitUtils.ToDouble(BitUtils.GetBytes(2.5), 0));
        Assert.Throws<ArgumentOutOfRangeException>(() => BitUtils.ToInt16(bytes, 19));
        Assert.Throws<ArgumentOutOfRangeException>(() => BitUtils.ToInt16(bytes, -1));
        Assert.Throws<ArgumentNullException>(() => BitUtils.ToInt16(null!, 0));
    }

    [Fact]
    public void Single_bits() => Assert.Equal(
        (int.MinValue, 1, 5, 4, 0),
        (BitUtils.SetBit(0, 31), BitUtils.GetIndexBit(int.MinValue, 31), BitUtils.ClrBit(7, 33), BitUtils.ReverSetBit(5, 0), BitUtils.GetIndexBit(5, 1)));
}
