using System.Text.RegularExpressions;
using System.Xml.Linq;
using Launch;

namespace GameLogic.Data;

// The list of update servers that comes with the client, of which one is used for the whole run.
public static partial class Config
{
    private static Dictionary<string, GameAddress>? mUpdaterAddress = [];
    private static readonly Dictionary<string, GameAddress> mHttpServerAddress = [];
    private static GameAddress? mGameAddress;

    /// <summary>The entry that this run looks for. It also tells in which world the player is: ids of test servers begin with "Dev" or "Qa".</summary>
    public static string? AddressId { get; set; }

    public static string? HttpAddress { get; set; }

    /// <summary>The part of the ids that would tell secure addresses apart.</summary>
    public static string GetHttps => "";

    public static string HttpServerAddress =>
        string.IsNullOrEmpty(HttpAddress) ? "" : mHttpServerAddress.GetValueOrDefault(HttpAddress)?.strIPAddress ?? "";

    /// <summary>Reads the list. Needs <see cref="InstallationVersion"/>, which is part of the addresses.</summary>
    public static void SetUpdaterAddress(TextAsset? resource)
    {
        if (resource == null)
        {
            return;
        }
        ConfigDocument.Apply("Config::SetUpdaterAddress", LocalDefine.Login, () =>
        {
            mUpdaterAddress ??= [];
            List<XElement> entries = [.. ConfigDocument.Read(resource.Text, "Addresses")?.Elements("Address") ?? []];
            if (entries.Count == 0)
            {
                throw new InvalidDataException("There is no <Address> in <Addresses>.");
            }
            foreach (XElement entry in entries)
            {
                Add(entry);
            }
            HttpAddress = $"{LaunchInfo.GetVersion}{GetArea}{GetHttps}_Http";
        });
    }

    /// <summary>The server of this run, chosen at the first call that finds one.</summary>
    public static GameAddress? GetUpdaterAddress()
    {
        if (mGameAddress is not null || mUpdaterAddress is not { Count: > 0 })
        {
            return mGameAddress;
        }
        AddressId = LaunchInfo.strAdressId;
        if (string.IsNullOrEmpty(AddressId))
        {
            AddressId = Define.IsWindow && GetAdressId(Environment.GetCommandLineArgs(), out string id) ? id : $"{LaunchInfo.GetVersion}{GetArea}{GetHttps}";
        }
        LogUtils.Log("AddressId = ", AddressId);
        if (mUpdaterAddress.TryGetValue(AddressId, out mGameAddress))
        {
            mUpdaterAddress = null;
        }
        else
        {
            LogUtils.Warning("Config::GetUpdaterAddress ", LocalDefine.Login, " has no address with the ID ", AddressId);
        }
        return mGameAddress;
    }

    /// <summary>Finds the id of an address between the arguments AdressBegin and AdressEnd.</summary>
    public static bool GetAdressId(string[]? args, out string id)
    {
        id = "";
        Match match = AddressArguments().Match(string.Join(';', args ?? []));
        if (!match.Success)
        {
            return false;
        }
        LogUtils.Warning("Adress:", match.Value);
        if (match.Value.Split(';') is not [_, string found, _, ..])
        {
            return false;
        }
        id = found;
        return true;
    }

    /// <summary>Where the chosen server is, by its domain or by its IP address; empty before the choice.</summary>
    public static string GetResServerPath(bool bDomainAddress) =>
        (bDomainAddress ? mGameAddress?.strDomainAddress : mGameAddress?.strIPAddress) ?? "";

    public static string GetPlatformConfig(bool bDomainAddress) =>
        GetResServerPath(bDomainAddress) + (Define.IsAndroid ? "/Config/Config_Android.xml" : Define.IsIphone ? "/Config/Config_Apple.xml" : "/Config/Config_Editor.xml");

    public static string GetPlatformFilePath(bool bDomainAddress) => GetResServerPath(bDomainAddress) + "/Android/StreamingAssets";

    /// <summary>What the player is told about a failed connection.</summary>
    public static string GetNetErrorPromp(string error)
    {
        string[] statuses = ["404", "403", "405", "406", "407", "410", "412", "414", "500", "501", "502"];
        return LaunchInfo.GetUdpateLangage(
            error.Contains("connect to host", StringComparison.Ordinal) ? "CantConnectToHost"
            : Array.Find(statuses, error.Contains) is { } status ? $"HTTPError_{status}"
            : "CustomInfoError");
    }

    private static void Add(XElement entry)
    {
        GameAddress address = new() { strID = entry.Need("ID"), strName = entry.Text("Name") };
        if (!address.strID.Contains("Http", StringComparison.Ordinal))
        {
            address.strDomainAddress = $"{entry.Text("DomainAddr")}/{InstallationVersion}";
            address.strIPAddress = $"{entry.Text("IPAddr")}/{InstallationVersion}";
            mUpdaterAddress!.TryAdd(address.strID, address);
            return;
        }
        address.strDomainAddress = entry.Text("DomainAddr").Replace("&quot;", "\"");
        address.strIPAddress = entry.Text("IPAddr").Replace("&quot;", "\"");
        if (!mHttpServerAddress.TryAdd(address.strID, address))
        {
            throw entry.Fault($"There are two addresses {address.strID}.");
        }
    }

    [GeneratedRegex("AdressBegin.+AdressEnd")]
    private static partial Regex AddressArguments();

    public class GameAddress
    {
        public string strID { get; set; } = "";

        public string strName { get; set; } = "";

        public string strDomainAddress { get; set; } = "";

        public string strIPAddress { get; set; } = "";
    }
}
