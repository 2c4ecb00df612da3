using System.Text.RegularExpressions;

namespace Velmora.BasicLib.Utils;

/// <summary>What a player may enter as the name of an account, its password and the like.</summary>
public static partial class RegexUtils
{
    public static bool IsPhoneNumber(string strInput) => PhoneNumber().IsMatch(strInput);

    public static bool IsUserName(string name) => UserName().IsMatch(name);

    public static bool IsPassWord(string pwd) => PassWord().IsMatch(pwd);

    public static bool UniqueCardId(string cardId) => CardId().IsMatch(cardId);

    [GeneratedRegex(@"(^\d{11}$)|(^\d{8}$)")]
    private static partial Regex PhoneNumber();

    [GeneratedRegex(@"^[a-zA-Z]\w{4,15}$")]
    private static partial Regex UserName();

    [GeneratedRegex(@"^[a-zA-Z0-9]\w{5,15}$")]
    private static partial Regex PassWord();

    [GeneratedRegex("^([0-9]{15}|[0-9]{17}[0-9xX])$")]
    private static partial Regex CardId();
}
