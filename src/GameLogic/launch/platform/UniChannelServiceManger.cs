namespace Launch.Lua;

/// <summary>The game's way to the <see cref="UniChannelService"/>. Its login goes on to the game's own login server.</summary>
public class UniChannelServiceManger : PlcSingleton<UniChannelServiceManger>, IManager
{
    private UniChannelService? mUniChannelService;

    public void SetService(string serviceName) => mUniChannelService = SDKServiceManager.Instance.Get(serviceName) as UniChannelService;

    public IPlatformService? GetService() => mUniChannelService;

    public void SetDebugMode(bool isDebug) => mUniChannelService!.OnSetDegbugMode(isDebug);

    public void DoLogin(string serverid, LoginProxy.LoginCallback action)
    {
        LoginProxy.SetProxyLoginDelegate(action);
        mUniChannelService!.ChannelDoLogin(serverid, LoginProxy.DoProxyLogin);
    }

    public void DoLogin(string serverid, string loginUrl, LoginProxy.LoginCallback action)
    {
        LoginProxy.setLoginUrl(loginUrl);
        DoLogin(serverid, action);
    }

    public void DoLogout(int flag, Action<string, string> action) => mUniChannelService!.ChannelDoLogout(flag, action);

    public void DoSwitchAccout(string serverid, Action<string, string> action) => mUniChannelService!.ChannelSwitchAccount(serverid, action);

    public void BindAccount(int acc_id, Action<string, string> action) => mUniChannelService!.ChannelBindAccount(acc_id, action, SetUserType);

    public void RealName(int acc_id, Action<string, string> action) => mUniChannelService!.ChannelRealName(acc_id, action);

    public int LoginAccountType() => LoginProxy._loginAccountType;

    public void SetUserType(int userType) => LoginProxy._loginAccountType = userType;

    public void SubmitCreateRoleInfo(int roleLevel, int vipLevel, string roleId, string roleName, string serverId, string serverName, string roleCreateTime, string extra) =>
        mUniChannelService!.ChannelSubmitCreateRoleInfo(roleLevel, vipLevel, roleId, roleName, serverId, serverName, roleCreateTime, extra);

    public void SubmitLoginInfo(string accountId, int roleLevel, int vipLevel, string roleId, string roleName, string serverId, string serverName, string roleCreateTime, string extra) =>
        mUniChannelService!.ChannelSubmitLoginInfo(accountId, roleLevel, vipLevel, roleId, roleName, serverId, serverName, roleCreateTime, extra);

    public void SubmitLevelUpInfo(int roleLevel, int vipLevel, string extra) => mUniChannelService!.ChannelSubmitLevelUpInfo(roleLevel, vipLevel, extra);

    public void SubmitVipLevelUpInfo(int roleLevel, int vipLevel, string extra) => mUniChannelService!.ChannelSubmitVipLevelUpInfo(roleLevel, vipLevel, extra);

    public void WXShareTextTimeLine(string title, string text) => mUniChannelService!.WXShareTextTimeLine(title, text);

    public void WXShareTextSession(string title, string text) => mUniChannelService!.WXShareTextSession(title, text);

    public void WXSharePictureTimeLine(string title, string content, string imagePath) => mUniChannelService!.WXSharePictureTimeLine(title, content, imagePath);

    public void WXSharePictureTimeLine(string title, string content, string imagePath, bool isThumb) =>
        mUniChannelService!.WXSharePictureTimeLine(title, content, imagePath, isThumb);

    public void WXSharePictureSession(string title, string content, string imagePath) => mUniChannelService!.WXSharePictureSession(title, content, imagePath);

    public void WXSharePictureSession(string title, string content, string imagePath, bool isThumb) =>
        mUniChannelService!.WXSharePictureSession(title, content, imagePath, isThumb);

    public void WXShareUrlTimeLine(string title, string content, string url) => mUniChannelService!.WXShareUrlTimeLine(title, content, url);

    public void WXShareUrlSession(string title, string content, string url) => mUniChannelService!.WXShareUrlSession(title, content, url);
}
