using System.Text.Json;
using static Launch.Lua.PlatformLayer;
using static Launch.Lua.Register.Channel;
using static Launch.Lua.Register.Share;

namespace Launch.Lua;

/// <summary>No channel sells accounts for this computer: it logs in by itself, and there is nothing to bind.</summary>
internal static class DesktopChannel
{
    private const string Refusal = "1,";

    public static Dictionary<string, PlatformOperation> Operations { get; } = new()
    {
        [ON_SET_DEBUG_MODE] = Accept,
        [LOGIN_THIRD_SDK] = static server => Answer(Register.CallBack.ON_LOGIN, JsonSerializer.Serialize(new { serverId = server[0], deviceId = Device.Id })),
        [LOGOUT_THIRD_SDK] = static _ => Answer(Register.CallBack.ON_LOGOUT, ""),
        [SWITCH_ACCOUNT] = static _ => Answer(Register.CallBack.ON_SWITCH, ""),
        [BIND_ACCOUNT] = static _ => Answer(Register.CallBack.ON_BIND_ACCOUNT, Refusal),
        [REAL_NAME] = static _ => Answer(Register.CallBack.ON_REAL_NAME, Refusal),
        [SUBMIT_CREATE_ROLE_INFO] = Accept,
        [SUBMIT_LOGIN_INFO] = Accept,
        [SUBMIT_LEVEL_UP_INFO] = Accept,
        [SUBMIT_VIP_LEVEL_UP_INFO] = Accept,
    };

    public static Dictionary<string, PlatformOperation> Shares { get; } = new()
    {
        [WX_TEXT_TIME_LINE] = Accept,
        [WX_TEXT_SESSION] = Accept,
        [WX_PICTURE_TIME_LINE] = Accept,
        [WX_PICTURE_SESSION] = Accept,
        [WX_URL_TIME_LINE] = Accept,
        [WX_URL_SESSION] = Accept,
    };
}
