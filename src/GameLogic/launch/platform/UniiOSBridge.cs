namespace Launch.Lua;

/// <summary>What an iPhone would do for the game. There is no such build, so nothing happens and every answer is empty.</summary>
public static class UniiOSBridge
{
    public static void SetDebugMode(bool isDebug) { }

    public static bool Login(string serverId) => false;

    public static void Logout() { }

    public static void BindPhone(int accid) { }

    public static void RealName(int accid) { }

    public static void SubmitLoginInfo(string accountId, int roleLevel, int vipLevel, string roleId, string roleName, string serverId, string serverName, string roleCreateTime, string extra) { }

    public static void WXShare(string title, string desc, string thumbPath, string content, int mediaType, int scene, string options) { }

    public static void InitSDK(string gameObject, string appid, string appkey, string gameId, string pid, string channelID, bool debugMode) { }

    public static string GetEaseSDKSymbol() => "";

    public static string GetPlatformAddressName() => "";

    public static void InitCollect(int gameId, string collectUrl) { }

    public static void CheckNewVersion(string url) { }

    public static void InitNotch() { }

    public static bool IsIphoneX() => false;

    public static int GetIphoneXSafeAreaInsets() => 0;

    public static bool NetworkIsAvailable() => false;

    public static int GetNetworkType() => 0;

    public static int GetFreeDiskSpace() => 0;

    public static int GetTotalDiskSpace() => 0;

    public static string GetDeviceName() => "";

    public static string GetsdkVersion() => "";

    public static int GetChannelId() => 0;

    public static string GetcpuArch() => "";

    public static void SaveImage(string path) { }

    public static bool IsWXAppInstalled() => true;

    public static string GetOSVersion() => "";

    public static void AddInstall(int game_id, int platform_id, string platform_name) { }

    public static void AddStatisticsLaunchCountByHour(int game_id, int platform_id, string platform_name) { }

    public static void AddDevice(int game_id, int account_id) { }
}
