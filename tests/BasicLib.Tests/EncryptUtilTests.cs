using Xunit;

namespace Velmora.BasicLib.Tests;

public class EncryptUtilTests
{
    private const string Text = "Grüße 龙";
    private const string Key = "ключ";

    // Made with Python's hashlib and hmac.
    public static TheoryData<string, string> Digests() => new()
    {
        { EncryptUtil.Md532(Text), "FC45C3485EBB35358B2AF83C9B7B3A9B" },
        { EncryptUtil.Md532(Text, null), "FC45C3485EBB35358B2AF83C9B7B3A9B" },
        { EncryptUtil.Md532(Text, ""), "78B44B4BE2F390244E89338266B73487" },
        { EncryptUtil.Md532(Text, "s"), "67B66117F265C29CAD12BB446048D3BE" },
        { EncryptUtil.Sha1(Text), "9718D9605C658C1E753326021B60E6113A869ECE" },
        { EncryptUtil.Sha256(Text), "8CF1D807D8A6802CB91A6C1DF5CDD69BFDE4ACCDF2CEF4DE6C745C362A3C9052" },
        { EncryptUtil.Sha512(Text), "4A783BA0E32A9D4361AAF7CADFE8F478D2102A51B8FE4D4DC45681A741DE38345B128FF1F53C2A67BA2200DE918CCCBBF7FD79453B8D26A461B86680D9EFDFA8" },
        { EncryptUtil.HmacMd5(Text, Key), "E3169C1A42BA035C58D287B3F4D4D6D2" },
        { EncryptUtil.HmacSha1(Text, Key), "8BB11FBC75E86C3B809FB3CAEA45556C65981239" },
        { EncryptUtil.HmacSha256(Text, Key), "E265489A425A12CD62C79A1776921051CC007F6863129B81DA4527D47764BAB5" },
        { EncryptUtil.HmacSha384(Text, Key), "49DC342F56B7605F2CF9F336B2BED29403235E889D46DCF32A4D39524018B42CB15B0B08AF6A5F8B0065F08A03E54929" },
        { EncryptUtil.HmacSha512(Text, Key), "0A3619A58CAF28E14B5E3CDAF73125AE9F1CD915FC4CE03C4A1C89A44246EB45938143B0371B8637916C64E445B14897B6E869E36E2685D1EDC291E02177AADE" },
    };

    [Theory]
    [MemberData(nameof(Digests))]
    public void Digests_are_the_published_ones(string digest, string expected) => Assert.Equal(expected, digest);

    [Fact]
    public void Ciphers_are_the_published_ones()
    {
        // Made with openssl.
        Assert.Equal("Wucxv5t8JIXGW6k4IjZ3ow==", EncryptUtil.AesStr(Text, "elevenchars", "0123456789"));
        Assert.Equal(Text, EncryptUtil.UnAesStr("Wucxv5t8JIXGW6k4IjZ3ow==", "elevenchars", "0123456789"));
        byte[] sealedBytes = EncryptUtil.AesByte(System.Text.Encoding.UTF8.GetBytes(Text), "key", "iv")!;
        Assert.Equal("C08A9F7921162FEF3A99B267ED31A49F", EncryptUtil.ToHexString(sealedBytes));
        Assert.Equal(Text, System.Text.Encoding.UTF8.GetString(EncryptUtil.UnAesByte(sealedBytes, "key", "iv")!));
        Assert.Equal("B372F2653347F7AC0F15299AAC8EF26B", EncryptUtil.AesStr_EPHU(Text, "key", ""));
        Assert.Equal(Text, EncryptUtil.UnAesStr_EPHU("B372F265 3347F7AC 0F15299A AC8EF26B", "key", "sixteen bytes iv"));
        Assert.Equal("19-8A-E9-3D-FA-D6-DF-A6-B8-37-66-14-83-23-0F-6C", EncryptUtil.Des(Text, "abcdefgh and more", "12345678"));
        Assert.Equal(Text, EncryptUtil.UnDes("19-8A-E9-3D-FA-D6-DF-A6-B8-37-66-14-83-23-0F-6C", "abcdefgh", "12345678"));
    }

    [Fact]
    public void What_cannot_be_ciphered_is_told()
    {
        Assert.Equal("未将对象引用设置到对象的实例。", Assert.Throws<ArgumentNullException>(() => EncryptUtil.Sha1(null!)).Message);
        Assert.ThrowsAny<ArgumentException>(() => EncryptUtil.AesStr(Text, "9 letters", "0123456789"));
        Assert.ThrowsAny<ArgumentException>(() => EncryptUtil.UnAesStr("Wucxv5t8JIXGW6k4IjZ3ow==", "9 letters", "0123456789"));
        Assert.Throws<FormatException>(() => EncryptUtil.UnAesStr("no Base64!", "elevenchars", "0123456789"));
        Assert.Null(EncryptUtil.UnAesByte([1, 2, 3], "key", "iv"));
        Assert.Equal("转换出错！", EncryptUtil.Des(Text, "7 chars", "12345678"));
        Assert.Equal("解密出错！", EncryptUtil.UnDes("no pairs", "abcdefgh", "12345678"));
    }

    [Fact]
    public void A_packet_is_scrambled_byte_by_byte_and_back()
    {
        byte[] packet = [1, 2, 3, 4, 5];
        EncryptUtil.Encrypt(packet, 0x7F10, 1, 3);
        Assert.Equal([1, 0x12, 0x11, 0x15, 5], packet);
        EncryptUtil.Encrypt(packet, 9, 2, 0);
        EncryptUtil.Decrypt(packet, 9, 2, 0);
        EncryptUtil.Decrypt(packet, 0x10, 1, 3);
        Assert.Equal([1, 2, 3, 4, 5], packet);
        Assert.Equal([1 ^ 7 ^ 8, 2, 3, 4, 5], EncryptUtil.Decrypt(8, EncryptUtil.Encrypt(7, packet)));
        Assert.Throws<IndexOutOfRangeException>(() => EncryptUtil.Encrypt(packet, 1, 3, 3));
    }
}
