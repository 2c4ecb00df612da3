using System.Text.Json;

namespace Launch.Lua;

/// <summary>Takes what the channel says of a player to the game's login server, and its answer to whoever asked. One login at a time.</summary>
public static class LoginProxy
{
    private const int LOGIN_SUCCESS = 0;

    private static readonly JsonSerializerOptions s_options = new() { IncludeFields = true };

    private static string? _loginUrl;
    private static LoginCallback? mLoginCallback;

    public delegate void LoginCallback(List<LoginNetInfo.NetInfo>? netinfo, string? accountId, string? token, bool status, string? msg);

    /// <summary>The kind of the account that is logged in.</summary>
    internal static int _loginAccountType { get; set; } = 1;

    public static void setLoginUrl(string loginUrl) => _loginUrl = loginUrl;

    public static void SetProxyLoginDelegate(LoginCallback action) => mLoginCallback = action;

    public static void DoProxyLogin(string status, string data) => PostLoginInfo(_loginUrl ?? BuildSettings.Get("LoginUrl"), data, ParseAndSend);

    public static void PostLoginInfo(string url, string postData, Action<string> action) => HttpProxy.PostJson(url, postData, action);

    /// <summary>Reads the server's answer. Neither it nor its token may reach the log.</summary>
    public static void ParseAndSend(string netInfos)
    {
        if (mLoginCallback is null)
        {
            LogUtils.Warning("ParseAndSend: netInfos is null");
            return;
        }
        LoginNetInfo? info;
        try
        {
            info = JsonSerializer.Deserialize<LoginNetInfo>(netInfos, s_options);
        }
        catch (JsonException fault)
        {
            LogUtils.Error("ParseAndSend: the login server's answer cannot be read at ", fault.Path);
            return;
        }
        if (info is null || info.status != LOGIN_SUCCESS)
        {
            mLoginCallback(null, null, null, false, info?.msg);
            return;
        }
        _loginAccountType = info.userType;
        LogUtils.Warning("ParseAndSend:|accountId:", info.accountId, "|_loginAccountType:", info.userType.ToString());
        mLoginCallback(info.list, info.accountId, info.token, true, info.msg);
    }

    /// <summary>The answer of the login server.</summary>
    public class LoginNetInfo
    {
        public string? accountId;
        public int userType;
        public string? token;
        public string? msg;
        public int status;
        public List<NetInfo> list = [];

        /// <summary>A game server.</summary>
        public class NetInfo
        {
            public string? serverId;
            public int port;
        }
    }
}
