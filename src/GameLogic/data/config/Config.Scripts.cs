using System.Xml.Linq;

namespace GameLogic.Data;

// What is kept for scripts: lists of game servers, the last login, ids that advertisers know the device by.
public static partial class Config
{
    private static string mstrDeviceCid = "";
    private static string mstrDeviceIDFA = "";
    private static string mstrVersionUseage = "";

    /// <summary>The attributes of each server, by name.</summary>
    public static List<Dictionary<string, string>> mDictServerList { get; } = [];

    /// <inheritdoc cref="mDictServerList"/>
    public static List<Dictionary<string, string>> mDictAllServerList { get; } = [];

    public static string strDeviceCid
    {
        get
        {
            if (mstrDeviceCid.Length == 0)
            {
                LogUtils.Warning("Config::mstrDeviceCid is empty!!");
            }
            return mstrDeviceCid;
        }
    }

    public static string strDeviceIDFA
    {
        get
        {
            if (mstrDeviceIDFA.Length == 0)
            {
                LogUtils.Warning("Config::mstrDeviceIDFA is empty!!");
            }
            return mstrDeviceIDFA;
        }
    }

    public static void SetServerList(string text) => AddServers("Config::SetServerList", text, mDictServerList);

    public static void SetAllServerList(string text) => AddServers("Config::SetAllServerList", text, mDictAllServerList);

    public static void SavePlayerPrefs(string useraccount, string username, string serverid, string gameid, string appstoreUrl)
    {
        Preferences.SetString("useraccount", useraccount);
        Preferences.SetString("user_name", Uri.EscapeDataString(username));
        Preferences.SetString("serverid", serverid);
        Preferences.SetString("game_id", gameid);
        Preferences.SetString("appstore_url", appstoreUrl);
    }

    public static void GetPlayerPrefs(out string useraccount, out string username, out string serverid, out string gameid, out string appstoreUrl)
    {
        useraccount = Preferences.GetString("useraccount");
        username = Uri.UnescapeDataString(Preferences.GetString("user_name"));
        serverid = Preferences.GetString("serverid");
        gameid = Preferences.GetString("game_id");
        appstoreUrl = Preferences.GetString("appstore_url");
    }

    // Ids of devices stay out of the log.
    public static void SetDeviceCid(string cid)
    {
        LogUtils.Warning("Config::strCid:", cid.Length > 0 ? "***" : "");
        mstrDeviceCid = cid;
    }

    public static void SetDeviceIDFA(string idfa)
    {
        LogUtils.Warning("Config::strIDFA:", idfa.Length > 0 ? "***" : "");
        mstrDeviceIDFA = idfa;
    }

    public static string GetVersionUseage() => mstrVersionUseage;

    public static void SetVersionUseage(string useage) => mstrVersionUseage = useage;

    private static void AddServers(string operation, string text, List<Dictionary<string, string>> servers) => ConfigDocument.Apply(operation, "server list", () =>
    {
        foreach (XElement server in ConfigDocument.ReadFromFirstTag(text, "Servers")?.Elements("Server") ?? [])
        {
            servers.Add(server.Attributes().ToDictionary(static attribute => attribute.Name.LocalName, static attribute => attribute.Value));
        }
    });
}
