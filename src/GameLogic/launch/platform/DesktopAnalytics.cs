using static Launch.Lua.Register.Umeng;

namespace Launch.Lua;

/// <summary>Writes what happens in the game to a file on this computer. Who plays is not written: a guest's name is his password, too.</summary>
internal static class DesktopAnalytics
{
    private static readonly ReportFile s_file = new("analytics.log");
    private static bool s_isDebug;

    public static Dictionary<string, PlatformOperation> Operations { get; } = new()
    {
        [COLLECT] = static told => Write((string)told[0], $"{told[1]} {told[2]}"),
        [COLLECT_ACCOUNT] = static account => Write("Account", (string)account[0]),
        [COLLECT_ACCOUNT_OFF] = static _ => Write("AccountOff", ""),
        [GENERATE_CUSTOM_LOG] = static log => Write((string)log[1], (string)log[0]),
        [SET_UM_LOG_ENABLE] = static isOn => s_isDebug = (bool)isOn[0],
        [IS_UM_DEBUG_LOG] = static _ => s_isDebug,
        [GET_TEST_DEVICE_INFO] = static _ => new[] { "", "" },
    };

    private static object? Write(string what, string details)
    {
        s_file.Write($"{what} {details}");
        return null;
    }
}
