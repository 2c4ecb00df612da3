namespace Launch.Lua;

/// <summary>The names of the platform's classes, of their operations, and of the messages that come back.</summary>
public static class Register
{
    public static class Bridge
    {
        /// <summary>The class of all operations that name none.</summary>
        public const string ANDROID_JAVA_MAINACTIVITY = "com.tavlo.common.CorlenMainActivity";
    }

    public static class Channel
    {
        public const string ANDROID_CHANNEL = "com.tavlo.common.channel.ChannelAccount";

        public const string ON_SET_DEBUG_MODE = "onSetDebugMode";
        public const string LOGIN_THIRD_SDK = "loginThirdSdk";
        public const string LOGOUT_THIRD_SDK = "logoutThirdSdk";
        public const string SWITCH_ACCOUNT = "switchAccount";
        public const string BIND_ACCOUNT = "bindAccount";
        public const string REAL_NAME = "realName";
        public const string SUBMIT_CREATE_ROLE_INFO = "submitCreateRoleInfo";
        public const string SUBMIT_LOGIN_INFO = "submitLoginInfo";
        public const string SUBMIT_LEVEL_UP_INFO = "submitLevelUpInfo";
        public const string SUBMIT_VIP_LEVEL_UP_INFO = "submitVipLevelUpInfo";
    }

    public static class Share
    {
        public const string ANDROID_THIRD_SHARE = "com.tavlo.common.channel.ChannelThirdShare";

        public const string WX_TEXT_TIME_LINE = "shareTextTimeLine";
        public const string WX_TEXT_SESSION = "shareTextSession";
        public const string WX_PICTURE_TIME_LINE = "sharePictureTimeLine";
        public const string WX_PICTURE_SESSION = "sharePictureSession";
        public const string WX_URL_TIME_LINE = "shareUrlTimeLine";
        public const string WX_URL_SESSION = "shareUrlSession";
    }

    public static class Marker
    {
        public const string ANDROID_COMMON_MARKER = "com.tavlo.common.CommonMarker";

        public const string INIT_GAME_OBJECT = "initGameObject";
        public const string GET_CHANNEL_EAYE_SDK = "getChannelEaseSDK";
        public const string GET_CHANNEL_ADDRESS_NAME = "getChannelAddressName";
        public const string GET_CHANNEL_UNIQUE_NAME = "getChannelUniqueName";
        public const string GET_GAME_PACKAGE_NAME = "getAppPackageName";
        public const string DO_EXIT_GAME = "exitUniGame";
    }

    public static class Internal
    {
        public const string ANDROID_INTERNAL = "com.tavlo.common.internal.InternalDevice";

        public const string INIT_COLLECT = "initCollect";
        public const string SET_ACCOUNT_INFO = "setAccountInfo";
        public const string SET_FRAME_RATE = "setFrameRate";
        public const string SET_SCENE_ID = "setSceneId";
        public const string CHECK_NEW_VERSION = "checkNewVersion";
        public const string INIT_ORIENTATION = "initOrientation";
        public const string IS_NOTCH = "isNotch";
        public const string GET_NOTCH_HEIGHT = "getNotchHeight";
        public const string IS_NETWORK_AVAILABLE = "isNetworkAvailable";
        public const string GET_NETWORK_TYPE = "getNetworkType";
        public const string GET_RESET_SDCARD_SPACE = "getRestSDCardSpace";
        public const string GET_TOTAL_SDCARD_SPACE = "getTotalSDCardSpace";
        public const string GET_DEVICE_ID = "getDeviceId";
        public const string GET_DEVICE_NAME = "getDeviceName";
        public const string GET_APP_NAME = "getAppName";
        public const string GET_VERSION_NAME = "getVersionName";
        public const string GET_OS_VERSION = "getOSVersion";
        public const string GET_SDK_VERSION = "getsdkVersion";
        public const string GET_CHANNEL_ID = "getChannelId";
        public const string GET_CPU_ARCH = "getCPUArch";
        public const string GET_PACKAGE_NAME = "getPackageName";
        public const string GET_CLIENT_IP = "getClientIp";
        public const string GET_NETWORK_NAME = "getNetworkName";
        public const string GET_DPI_WITH_WH = "getDPIWithWH";
        public const string MOVE_FILE_TO = "moveFileTo";
        public const string CHECK_WX_INSTALLED = "checkWXInstalled";
    }

    public static class Umeng
    {
        public const string ANDROID_UMENG = "com.tavlo.common.third.ThirdUmeng";

        public const string COLLECT = "collect";
        public const string COLLECT_ACCOUNT = "collectAccount";
        public const string COLLECT_ACCOUNT_OFF = "collectAccountOff";
        public const string GENERATE_CUSTOM_LOG = "generateCustomLog";
        public const string SET_UM_LOG_ENABLE = "setUMLogEnable";
        public const string IS_UM_DEBUG_LOG = "isUMDebugLog";
        public const string GET_TEST_DEVICE_INFO = "getTestDeviceInfo";
    }

    /// <summary>The platform's messages, by which it answers what takes a while.</summary>
    public static class CallBack
    {
        public const string ON_INIT = "onInit";
        public const string ON_LOGIN = "onLogin";
        public const string ON_LOGOUT = "onLogout";
        public const string ON_SWITCH = "onSwitch";
        public const string ON_BIND_ACCOUNT = "onBindAccount";
        public const string ON_REAL_NAME = "onRealName";
        public const string ON_NEW_VERSION = "onNewVersion";
        public const string ON_ORIENTATION = "onOrientation";
    }
}
