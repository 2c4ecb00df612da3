using System.Numerics;
using System.Xml.Linq;

namespace GameLogic.Data;

// The custom configuration: settings by key, the channel that sold this client, languages, remote log, screens.
public static partial class Config
{
    private static readonly Dictionary<string, CustomInfo> mDictCustomInfoList = [];

    /// <summary>The channel that sold this client; the platform knows it before the document comes.</summary>
    public static string strChannelUniqueName { get; set; } = "";

    /// <summary>Where the channel offers newer clients.</summary>
    public static string? ClientInstallUrl { get; set; }

    /// <summary>What the address of the notices begins with, behind that of the server.</summary>
    public static string? strNoticeName { get; set; }

    public static string? strOperationNoticeName { get; set; }

    public static bool bOperationNotice { get; set; }

    public static string? strChannelName { get; set; }

    public static string? strServerName { get; set; }

    public static string? ChannelID { get; set; }

    public static bool bNeedDataCollect => true;

    /// <summary>The languages that the server has resources for: number and name.</summary>
    public static Dictionary<int, string> LanguageInfo { get; } = [];

    /// <summary>Safe area: the distance of screens from the left and the right edge, by device model.</summary>
    public static Dictionary<string, Vector2> adapationAnchor { get; } = [];

    public static Dictionary<string, List<string>> accInfo { get; } = [];

    public static bool bNetDumper { get; private set; }

    /// <summary>Reads the document. A fault ends the reading; the sections before it hold.</summary>
    public static void SetCustomInfoList(string text) => ConfigDocument.Apply("Config::SetCustomInfoList", "CustomInfo.xml", () =>
    {
        XElement? root = ConfigDocument.ReadFromFirstTag(text, "Resources");
        if (root is null)
        {
            LogUtils.Warning("SetCustomInfo is null");
            root = new XElement("Resources");
        }
        SetCustomInfo(root);
        SetChannelInfo(root);
        SetRemoteLogInfo(root);
        SetLanguageInfo(root);
        SetAdaptation(root);
        bNetDumper = mbNetDumper;
        if (Define.IsMobile_Android)
        {
            SetAccInfo(root);
        }
    });

    public static bool GetCustomInfoValue(string key, out string result)
    {
        bool isFound = mDictCustomInfoList.TryGetValue(key, out CustomInfo? info);
        result = info?.strCustomInfoVaule ?? "";
        if (!isFound)
        {
            LogUtils.Log("Config::not found key ", key);
        }
        return isFound;
    }

    public static bool GetCustomInfoBoolean(string key) => GetCustomInfoValue(key, out string value) && value is "true" or "TRUE";

    public static bool TryGetAdaptation(string deviceId, out Vector2 bounds) => adapationAnchor.TryGetValue(deviceId, out bounds);

    private static void SetCustomInfo(XElement root)
    {
        foreach (XElement resource in root.Elements("Resource"))
        {
            CustomInfo info = new() { strCustomInfoID = resource.Text("ID"), strCustomInfoVaule = resource.Text("Value") };
            mDictCustomInfoList[info.strCustomInfoID] = info;
        }
    }

    private static void SetChannelInfo(XElement root)
    {
        if (strChannelUniqueName.Length == 0)
        {
            strChannelUniqueName = Define.IsIphone ? "ios_apple" : "android_tovu";
        }
        List<XElement> channels = Items(root, "Channel", "Property");
        if (channels.Count == 0)
        {
            throw new InvalidDataException("There is no <Property> in <Resources><Channel>.");
        }
        if (channels.Find(static channel => channel.Text("ID") == strChannelUniqueName) is { } own)
        {
            ClientInstallUrl = own.Attribute("ClientInstallUrl")?.Value;
            strNoticeName = own.Attribute("NoticeName")?.Value;
            strOperationNoticeName = own.Attribute("OperationNoticeName")?.Value;
            bOperationNotice = own.Text("OperationNotice") == "1";
            strChannelName = own.Attribute("ChannelName")?.Value;
            strServerName = own.Attribute("ServerName")?.Value;
            ChannelID = own.Attribute("ChannelID")?.Value;
        }
        LogUtils.Log("Cofing::SetChannelInfo sdk ", strChannelUniqueName, " bNeedDataCollect:", bNeedDataCollect.ToString());
    }

    private static void SetRemoteLogInfo(XElement root)
    {
        if (root.Element("LogSocket") is not { } log)
        {
            return;
        }
        int status = StringUtils.IntParse(log.Text("Status"), 0);
        LogSocket.SetRemoteLogStatus(status);
        if (status != 1)
        {
            return;
        }
        Dictionary<string, string> receivers = [];
        foreach (XElement host in log.Elements("Host"))
        {
            receivers.TryAdd(host.Text("Client"), host.Text("Server"));
        }
        if (receivers.Count == 0)
        {
            LogUtils.Warning("Config::SetRemoteLogInfo xmlNodeList is null");
            return;
        }
        LogSocket.AddConncetInfo(receivers);
    }

    private static void SetLanguageInfo(XElement root)
    {
        List<XElement> languages = Items(root, "Language", "Property");
        if (languages.Count == 0)
        {
            LogUtils.Log("SetLanguageInfo is null");
            return;
        }
        LanguageInfo.Clear();
        foreach (XElement language in languages)
        {
            LanguageInfo[language.NeedNumber("ID")] = language.Text("Name");
        }
        Language.CorrectLanguageType(LanguageInfo);
    }

    private static void SetAdaptation(XElement root)
    {
        List<XElement> devices = Items(root, "Adaptation", "Device");
        if (devices.Count == 0)
        {
            LogUtils.Log("SetAdaptation is null");
            return;
        }
        adapationAnchor.Clear();
        foreach (XElement device in devices)
        {
            adapationAnchor[device.Need("ID")] = new Vector2(StringUtils.FloatParse(device.Text("Left"), 0f), StringUtils.FloatParse(device.Text("Right"), 0f));
        }
    }

    private static void SetAccInfo(XElement root)
    {
        List<XElement> names = Items(root, "Acc", "Property");
        if (names.Count == 0)
        {
            LogUtils.Warning("SetAccInfo is null");
        }
        foreach (XElement name in names)
        {
            string number = name.Need("No");
            if (!accInfo.TryGetValue(number, out List<string>? list))
            {
                accInfo.Add(number, list = []);
            }
            list.Add(name.Text("Name"));
        }
    }

    /// <summary>What the first section of that name lists.</summary>
    private static List<XElement> Items(XElement root, string section, string item) => [.. root.Element(section)?.Elements(item) ?? []];

    public class CustomInfo
    {
        public string strCustomInfoID { get; set; } = "";

        public string strCustomInfoVaule { get; set; } = "";
    }
}
