namespace Launch.Lua;

/// <summary>The game's way to the <see cref="UniInternalService"/>.</summary>
public class UniInternalServiceManager : PlcSingleton<UniInternalServiceManager>, IManager
{
    private UniInternalService? mUniInternalService;

    public void SetService(string serviceName) => mUniInternalService = SDKServiceManager.Instance.Get(serviceName) as UniInternalService;

    public IPlatformService? GetService() => mUniInternalService;

    public void InitCollect(int gameId, string collectUrl) => mUniInternalService!.InitCollect(gameId, collectUrl);

    public void SetAccountInfo(string account, string roleName, long roleCreateTime) => mUniInternalService!.SetAccountInfo(account, roleName, roleCreateTime);

    public void SetFrameRate(string frameRate) => mUniInternalService!.SetFrameRate(frameRate);

    public void SetSceneId(string sceneId) => mUniInternalService!.SetSceneId(sceneId);

    /// <inheritdoc cref="UniInternalService.CheckNewVersion"/>
    public void CheckNewVersion(string url, Action<string> action) => mUniInternalService!.CheckNewVersion(url, action);

    /// <inheritdoc cref="UniInternalService.InitNotch"/>
    public void InitNotch(Action<int> action) => mUniInternalService!.InitNotch(action);

    public bool IsNotch() => mUniInternalService!.IsNotch();

    public int GetNotchHeight() => mUniInternalService!.GetNotchHeight();

    public bool NetworkAvailable() => mUniInternalService!.IsNetworkAvailable();

    public bool IsNetworkReachability() => GetNetworkType() > 0;

    /// <inheritdoc cref="UniInternalService.GetNetworkType"/>
    public int GetNetworkType() => mUniInternalService!.GetNetworkType();

    /// <inheritdoc cref="UniInternalService.GetRestSDCardSpace"/>
    public int GetRestSDCardSpace() => mUniInternalService!.GetRestSDCardSpace();

    public int GetTotalSDCardSpace() => mUniInternalService!.GetTotalSDCardSpace();

    public string GetDeviceId() => mUniInternalService!.GetDeviceId();

    public string GetDeviceName() => mUniInternalService!.GetDeviceName();

    public string GetAppName() => mUniInternalService!.GetAppName();

    public string GetVersionName() => mUniInternalService!.GetVersionName();

    public string GetOSVersion() => mUniInternalService!.GetOSVersion();

    public string GetsdkVersion() => mUniInternalService!.GetsdkVersion();

    public int GetChannelId() => mUniInternalService!.GetChannelId();

    public string GetCPUArch() => mUniInternalService!.GetCPUArch();

    public string GetPackageName() => mUniInternalService!.GetPackageName();

    public string GetClientIp() => mUniInternalService!.GetClientIp();

    public string GetNetworkName() => mUniInternalService!.GetNetworkName();

    public string GetDPIWithWH() => mUniInternalService!.GetDPIWithWH();

    public void MoveFileTo(string srcFileName, string destFileDir, string newFileName) => mUniInternalService!.MoveFileTo(srcFileName, destFileDir, newFileName);

    public void MoveFileTo(string srcFileDir, string srcFileName, string destFileDir, string newFileName) =>
        mUniInternalService!.MoveFileTo(srcFileDir, srcFileName, destFileDir, newFileName);

    public bool CheckWXInstalled() => mUniInternalService!.CheckWXInstalled();
}
