namespace GameLogic.Data;

// The settings of the custom configuration by name. A missing text is empty, a missing switch off.
public static partial class Config
{
    private const int NOT_READ = -1;

    // Numbers are read once: what a setting was at its first use holds for the run.
    private static int mChatServerPort = NOT_READ;
    private static int miDisplayType = NOT_READ;
    private static int miUseAsyncLoad = NOT_READ;
    private static int miSyncLoadCount = NOT_READ;

    public static string appid => Value(debugModel ? "appid_debug" : "appid");

    public static string appkey => Value("appkey");

    public static string gameId => Value("gameID");

    public static string accessId => Value("accessID");

    public static string accessPassword => Value("accessPwd");

    public static string accessType => Value("accessType");

    public static string login_url => Value("LoginUrl");

    public static string seed => Value("seed");

    public static string errorLogUrl => Value("errorLogUrl");

    public static string errorLogUrlId => Value("errorLogUrlID");

    public static string dataCollectionUrl => Value("dataCollectionUrl");

    public static string NativeErrorUrl => Value("NativeErrorUrl");

    public static string EngineErrorUrl => Value("EngineErrorUrl");

    public static string NewDumpUrl_Android => Value("NewDumpUrl_Android");

    public static string NewDumpUrl_IOS => Value("NewDumpUrl_IOS");

    public static string ClientVersion => Value("ClientVersion");

    public static string ProjectName => Value("ProjectName");

    public static string registerServerUrl => Value("regUrl");

    public static string ChatServerIP => Value("ChatServerIp");

    public static int ChatServerPort => ReadOnce(ref mChatServerPort, "ChatServerPort");

    public static string strShowAppAdUrl => Value("AppStoreAdUrl");

    public static string strGameAdsUrl => Value("GameAdsUrl_Key");

    public static string strGameAdsUpdate => Value("GameAdsUpdateTag");

    public static string wxAndroidId => Value("wxAndroidId");

    public static string wxiOSId => Value("wxiOSId");

    public static string Weixin_Link_Url => Value("Weixin_Link_Url");

    public static string pushServiceIP => Value("pushServiceIP");

    public static string pushServicePOST => Value("pushServicePOST");

    public static string channelAppSecret => Value("channelAppSecret");

    public static string act_Url => Value("ACT_Url");

    public static string AppStoreID => Value("AppStoreID");

    public static string downLoadUrl => Value("downLoadUrl");

    public static bool ErrorLogPhoneOpen => Value("ErrorLogPhoneOpen") is "1" or "true";

    public static bool mbNetDumper => Value("NetDumper") == "1";

    public static bool bOpenScreenBright => Number("BeOpenWinBrightness") > 0;

    public static bool bDisplayFps => Number("FPSOpen") >= 1;

    public static bool bWriteFps => (Number("FPSOpen") & 2) != 0;

    /// <summary>Whether the player may use the commands of the game's makers.</summary>
    public static bool OpenGM => GetCustomInfoBoolean("GM");

    /// <summary>Whether the camera sways with the device.</summary>
    public static bool OpenGyro => GetCustomInfoBoolean("GYRO");

    public static int iDisplayType => ReadOnce(ref miDisplayType, "DisplayType");

    public static int AsyncLoad => ReadOnce(ref miUseAsyncLoad, "UseAsyncLoad");

    /// <summary>-1 while it is not set.</summary>
    public static int ISyncLoadCount =>
        miSyncLoadCount == NOT_READ && GetCustomInfoValue("SyncLoadCount", out string count) ? miSyncLoadCount = StringUtils.IntParse(count, 0) : miSyncLoadCount;

    private static string Value(string key)
    {
        GetCustomInfoValue(key, out string value);
        return value;
    }

    private static int Number(string key) => StringUtils.IntParse(Value(key), 0);

    private static int ReadOnce(ref int number, string key) => number == NOT_READ ? number = Number(key) : number;
}
