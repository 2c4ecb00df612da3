using System.Xml.Linq;

namespace GameLogic.Data;

// The update configuration: where the game server and the downloads are.
public static partial class Config
{
    private static readonly Dictionary<string, string> mDictUpdaterGuide = [];

    /// <summary>Whether an update configuration has been read to its end.</summary>
    public static bool bSettedChannelConfig { get; private set; }

    public static bool debugModel => GetUpdaterConfig("DebugModel") == "1";

    /// <summary>Whether this is the version under review, which has a game server of its own.</summary>
    public static bool IsVerifyVersion => !string.IsNullOrEmpty(LocalVersion) && LocalVersion == GetUpdaterConfig("VerifyVerison");

    /// <summary>The game server, as "address:port".</summary>
    public static string ServerIP => GetUpdaterConfig(IsVerifyVersion ? "VerifyServerIP" : "ServerIP");

    /// <summary>Adds the document's settings to those that are known; the later one of a name counts.</summary>
    public static void SetUpdateGuideInfo(string text) => ReadGuide("Config::SetUpdateGuideInfo", text, "Value");

    /// <summary>Adds the digests of files in the same way.</summary>
    public static void SetUpdateMD5Info(string text) => ReadGuide("Config::SetUpdateMD5Info", text, "Md5");

    /// <summary>The setting of that name, or an empty text.</summary>
    public static string GetUpdaterConfig(string key) => mDictUpdaterGuide.GetValueOrDefault(key, "");

    /// <summary>Where the game's resources are downloaded from, by domain or by IP address.</summary>
    public static string GetABCdnPath(bool bDomainAddress) =>
        GetUpdaterConfig(bDomainAddress ? "AbsPath" : "AbsPath2") is { Length: > 0 } path ? path : GetPlatformFilePath(bDomainAddress);

    public static string GetRemoteStreamPath(bool bDomainAddress) => GetABCdnPath(bDomainAddress) + "/StreamingAssets";

    /// <summary>The same without its scheme.</summary>
    public static string GetRemoatepatchbasePath(bool bDomainAddress)
    {
        if (GetRemoteStreamPath(bDomainAddress).Split("//", 2) is [_, string path])
        {
            return path;
        }
        LogUtils.Error("GetRemoatepatchbasePath remote AbsPath not has http or https + //  !!!!");
        return "";
    }

    private static void ReadGuide(string operation, string text, string value) => ConfigDocument.Apply(operation, "Config_Android.xml", () =>
    {
        XElement root = ConfigDocument.Read(text, "Resources") ?? throw new InvalidDataException("There is no <Resources>.");
        foreach (XElement resource in root.Elements("Resource"))
        {
            mDictUpdaterGuide[resource.Need("ID")] = resource.Text(value);
        }
        bSettedChannelConfig = true;
    });
}
