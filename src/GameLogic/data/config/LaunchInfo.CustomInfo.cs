using System.Xml.Linq;

namespace Launch;

// The launch's own copy of the settings in the custom configuration.
public static partial class LaunchInfo
{
    public const string UPDATELOGCALLBACK_KEY = "updateLogCallbackUrl";
    public const string UPDATELOGCALLBACK_DEBUG_KEY = "updateLogCallbackUrl_debug";

    public static Dictionary<string, CustomInfo> mDictCustomInfoList { get; } = [];

    /// <summary>Where results of updates are reported to; empty for nowhere.</summary>
    public static string updateLogCallbackUrl =>
        GetCustomInfoValue(bDebugModel ? UPDATELOGCALLBACK_DEBUG_KEY : UPDATELOGCALLBACK_KEY, out string value) ? value : "";

    public static void SetCustomInfoList(string xml) => ConfigDocument.Apply("LaunchInfo::SetCustomInfoList", "CustomInfo.xml", () =>
    {
        if (ConfigDocument.ReadFromFirstTag(xml, "Resources") is not { } root)
        {
            LogUtils.Warning("SetCustomInfo is null");
            return;
        }
        foreach (XElement resource in root.Elements("Resource"))
        {
            CustomInfo info = new() { strCustomInfoID = resource.Text("ID"), strCustomInfoVaule = resource.Text("Value") };
            mDictCustomInfoList[info.strCustomInfoID] = info;
        }
    });

    public static bool GetCustomInfoValue(string key, out string value)
    {
        bool isFound = mDictCustomInfoList.TryGetValue(key, out CustomInfo? info);
        value = info?.strCustomInfoVaule ?? "";
        if (!isFound)
        {
            LogUtils.Warning("Config::not found key ", key);
        }
        return isFound;
    }

    public class CustomInfo
    {
        public string strCustomInfoID { get; set; } = "";

        public string strCustomInfoVaule { get; set; } = "";
    }
}
