using System.Globalization;
using static Launch.Lua.Register.Internal;

namespace Launch.Lua;

/// <summary>What the platform knows of the device, its network and the installed program.</summary>
public class UniInternalService : IPlatformService
{
    private Action<string>? _NewVersion;
    private Action<int>? _Orientation;

    public UniInternalService() : base(ANDROID_INTERNAL)
    {
        RegisterHandler(Register.CallBack.ON_NEW_VERSION, data => _NewVersion!(data));
        RegisterHandler(Register.CallBack.ON_ORIENTATION, data => _Orientation!(int.Parse(data, CultureInfo.InvariantCulture)));
    }

    public void InitCollect(int gameId, string collectUrl) => Tell(INIT_COLLECT, () => UniiOSBridge.InitCollect(gameId, collectUrl), gameId, collectUrl);

    public void SetAccountInfo(string account, string roleName, long roleCreateTime) => Tell(SET_ACCOUNT_INFO, null, account, roleName, roleCreateTime);

    public void SetFrameRate(string frameRate) => Tell(SET_FRAME_RATE, null, frameRate);

    public void SetSceneId(string sceneId) => Tell(SET_SCENE_ID, null, sceneId);

    /// <summary>Calls back with what the platform knows of newer versions, once it knows.</summary>
    public void CheckNewVersion(string url, Action<string> action)
    {
        _NewVersion = action;
        Tell(CHECK_NEW_VERSION, () => UniiOSBridge.CheckNewVersion(url), url);
    }

    /// <summary>Calls back with the way in which the device is held, now and after each change.</summary>
    public void InitNotch(Action<int> action)
    {
        _Orientation = action;
        Tell(INIT_ORIENTATION, UniiOSBridge.InitNotch);
    }

    public bool IsNotch() => Ask(IS_NOTCH, UniiOSBridge.IsIphoneX, false);

    public int GetNotchHeight() => Ask(GET_NOTCH_HEIGHT, UniiOSBridge.GetIphoneXSafeAreaInsets, 0);

    public bool IsNetworkAvailable() => Ask(IS_NETWORK_AVAILABLE, UniiOSBridge.NetworkIsAvailable, true);

    /// <summary>0 is none and 1 is free of charge; on any other the player is asked before a download.</summary>
    public int GetNetworkType() => Ask(GET_NETWORK_TYPE, UniiOSBridge.GetNetworkType, 1);

    /// <summary>Free storage in megabytes.</summary>
    public int GetRestSDCardSpace() => Ask(GET_RESET_SDCARD_SPACE, UniiOSBridge.GetFreeDiskSpace, int.MaxValue);

    public int GetTotalSDCardSpace() => Ask(GET_TOTAL_SDCARD_SPACE, UniiOSBridge.GetTotalDiskSpace, int.MaxValue);

    public string GetDeviceId() => Ask(GET_DEVICE_ID, static () => "", "");

    public string GetDeviceName() => Ask(GET_DEVICE_NAME, UniiOSBridge.GetDeviceName, "");

    public string GetAppName() => Ask(GET_APP_NAME, static () => "", "");

    public string GetVersionName() => Ask(GET_VERSION_NAME, static () => "", "0.0");

    public string GetOSVersion() => Ask(GET_OS_VERSION, static () => "iOS", "");

    public string GetsdkVersion() => Ask(GET_SDK_VERSION, UniiOSBridge.GetsdkVersion, "1.0.0");

    public int GetChannelId() => Ask(GET_CHANNEL_ID, UniiOSBridge.GetChannelId, 0);

    public string GetCPUArch() => Ask(GET_CPU_ARCH, UniiOSBridge.GetcpuArch, "");

    public string GetPackageName() => Ask(GET_PACKAGE_NAME, static () => "", "");

    public string GetClientIp() => Ask(GET_CLIENT_IP, static () => "", "");

    public string GetNetworkName() => Ask(GET_NETWORK_NAME, static () => "", "");

    public string GetDPIWithWH() => Ask(GET_DPI_WITH_WH, static () => "", "");

    public void MoveFileTo(string srcFileName, string destFileDir, string newFileName) =>
        Tell(MOVE_FILE_TO, () => UniiOSBridge.SaveImage(srcFileName), srcFileName, destFileDir, newFileName);

    public void MoveFileTo(string srcFileDir, string srcFileName, string destFileDir, string newFileName) =>
        Tell(MOVE_FILE_TO, () => UniiOSBridge.SaveImage(srcFileDir), srcFileDir, srcFileName, destFileDir, newFileName);

    public bool CheckWXInstalled() => Ask(CHECK_WX_INSTALLED, UniiOSBridge.IsWXAppInstalled, false);
}
