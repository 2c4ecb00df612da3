using System.Globalization;
using System.Text.Json;
using static Launch.Lua.Register.Channel;
using static Launch.Lua.Register.Share;

namespace Launch.Lua;

/// <summary>Accounts of the channel that sold the game, and shared messages. Each kind of request keeps its last callback.</summary>
public class UniChannelService : IPlatformService
{
    private Action<string, string>? _InitAction;
    private Action<string, string>? _LoginAction;
    private Action<string, string>? _LogoutAction;
    private Action<string, string>? _SwitchAction;
    private Action<string, string>? _BindAccountAction;
    private Action<string, string>? _RealNameAction;
    private Action<int>? _UserTypeAction;

    public UniChannelService() : base(ANDROID_CHANNEL)
    {
        RegisterHandler(Register.CallBack.ON_INIT, data => _InitAction!("", data));
        RegisterHandler(Register.CallBack.ON_LOGIN, data =>
        {
            // What the player logs in with stays out of the log.
            LogUtils.Log("OnLogin:");
            _LoginAction!("", data);
        });
        RegisterHandler(Register.CallBack.ON_LOGOUT, data => _LogoutAction!("", data));
        RegisterHandler(Register.CallBack.ON_SWITCH, data => _SwitchAction!("", data));
        RegisterHandler(Register.CallBack.ON_BIND_ACCOUNT, data => OnReply(data, _BindAccountAction!));
        RegisterHandler(Register.CallBack.ON_REAL_NAME, data => OnReply(data, _RealNameAction!));
    }

    public void OnSetDegbugMode(bool isDebug) => Tell(ON_SET_DEBUG_MODE, () => UniiOSBridge.SetDebugMode(isDebug), isDebug);

    public void ChannelDoLogin(string serverid, Action<string, string> action)
    {
        _LoginAction = action;
        Tell(LOGIN_THIRD_SDK, () => UniiOSBridge.Login(serverid), serverid);
    }

    public void ChannelDoLogout(int flag, Action<string, string> action)
    {
        _LogoutAction = action;
        Tell(LOGOUT_THIRD_SDK, UniiOSBridge.Logout);
        AnswerWithoutChannel(action, STATUS_SUCCESS);
    }

    public void ChannelSwitchAccount(string serverid, Action<string, string> action)
    {
        _SwitchAction = action;
        Tell(SWITCH_ACCOUNT, null);
        AnswerWithoutChannel(action, STATUS_SUCCESS);
    }

    /// <param name="userAction">Called once with the new kind of account.</param>
    public void ChannelBindAccount(int acc_id, Action<string, string> action, Action<int> userAction)
    {
        _BindAccountAction = action;
        _UserTypeAction = userAction;
        Tell(BIND_ACCOUNT, () => UniiOSBridge.BindPhone(acc_id), acc_id);
        AnswerWithoutChannel(action, STATUS_CANCEL);
    }

    public void ChannelRealName(int acc_id, Action<string, string> action)
    {
        _RealNameAction = action;
        Tell(REAL_NAME, () => UniiOSBridge.RealName(acc_id), acc_id);
        AnswerWithoutChannel(action, STATUS_CANCEL);
    }

    public void ChannelSubmitCreateRoleInfo(int roleLevel, int vipLevel, string roleId, string roleName, string serverId, string serverName, string roleCreateTime, string extra) =>
        Tell(SUBMIT_CREATE_ROLE_INFO, null, roleLevel, vipLevel, roleId, roleName, serverId, serverName, roleCreateTime, extra);

    public void ChannelSubmitLoginInfo(string accountId, int roleLevel, int vipLevel, string roleId, string roleName, string serverId, string serverName, string roleCreateTime, string extra) =>
        Tell(
            SUBMIT_LOGIN_INFO,
            () => UniiOSBridge.SubmitLoginInfo(accountId, roleLevel, vipLevel, roleId, roleName, serverId, serverName, roleCreateTime, extra),
            accountId, roleLevel, vipLevel, roleId, roleName, serverId, serverName, roleCreateTime, extra);

    public void ChannelSubmitLevelUpInfo(int roleLevel, int vipLevel, string extra) => Tell(SUBMIT_LEVEL_UP_INFO, null, roleLevel, vipLevel, extra);

    public void ChannelSubmitVipLevelUpInfo(int roleLevel, int vipLevel, string extra) => Tell(SUBMIT_VIP_LEVEL_UP_INFO, null, roleLevel, vipLevel, extra);

    public void WXShareTextTimeLine(string title, string text) => Share(WX_TEXT_TIME_LINE, title, "", text, TEXT, scene: 1, title, text);

    public void WXShareTextSession(string title, string text) => Share(WX_TEXT_SESSION, title, "", text, TEXT, scene: 0, title, text);

    public void WXSharePictureTimeLine(string title, string content, string imagePath) =>
        Share(WX_PICTURE_TIME_LINE, title, content, imagePath, PICTURE, scene: 1, title, content, imagePath);

    public void WXSharePictureTimeLine(string title, string content, string imagePath, bool isThumb) =>
        Share(WX_PICTURE_TIME_LINE, title, content, imagePath, PICTURE, scene: 1, title, content, imagePath, isThumb);

    public void WXSharePictureSession(string title, string content, string imagePath) =>
        Share(WX_PICTURE_SESSION, title, content, imagePath, PICTURE, scene: 0, title, content, imagePath);

    public void WXSharePictureSession(string title, string content, string imagePath, bool isThumb) =>
        Share(WX_PICTURE_SESSION, title, content, imagePath, PICTURE, scene: 0, title, content, imagePath, isThumb);

    public void WXShareUrlTimeLine(string title, string content, string url) => Share(WX_URL_TIME_LINE, title, content, url, URL, scene: 1, title, content, url);

    public void WXShareUrlSession(string title, string content, string url) => Share(WX_URL_SESSION, title, content, url, URL, scene: 0, title, content, url);

    // Kinds of shared messages on an iPhone.
    private const int TEXT = 1;
    private const int PICTURE = 2;
    private const int URL = 3;

    private static void Share(string method, string title, string desc, string content, int mediaType, int scene, params object[] arguments)
    {
        if (UniChannel.Platform.bAndroid)
        {
            AndroidJavaBridge.CallStaticRegister(method, ANDROID_THIRD_SHARE, arguments);
        }
        else if (UniChannel.Platform.bIPhone)
        {
            UniiOSBridge.WXShare(title, desc, "", content, mediaType, scene, "");
        }
    }

    /// <summary>Without a platform or channel no message would ever come, so answer here.</summary>
    private static void AnswerWithoutChannel(Action<string, string> action, string status)
    {
        if (!UniChannel.Platform.bAndroid && !UniChannel.Platform.bIPhone && !UniChannel.Platform.bChannelSDK)
        {
            action(status, "");
        }
    }

    /// <summary>Reads a code, of which 0 is success, and a message.</summary>
    private void OnReply(string data, Action<string, string> action)
    {
        if (!UniChannel.Platform.bAndroid && !UniChannel.Platform.bIPhone)
        {
            action(STATUS_FAIL, "");
            return;
        }
        (string code, string message) = UniChannel.Platform.bAndroid ? (GetAndroidStr(data)[0], GetAndroidStr(data)[1]) : ReadJson(data);
        if (int.Parse(code, CultureInfo.InvariantCulture) != 0)
        {
            action(STATUS_FAIL, message);
            return;
        }
        Action<int>? userAction = _UserTypeAction;
        _UserTypeAction = null;
        userAction?.Invoke(1);
        action(STATUS_SUCCESS, message);
    }

    private static (string Code, string Message) ReadJson(string data)
    {
        using JsonDocument reply = JsonDocument.Parse(data);
        return (reply.RootElement.GetProperty("code").ToString(), reply.RootElement.GetProperty("msg").ToString());
    }
}
