using static Launch.Lua.Register.Marker;

namespace Launch.Lua;

/// <summary>Where this copy of the game comes from.</summary>
internal static class DesktopMarker
{
    public static Dictionary<string, PlatformOperation> Operations { get; } = new()
    {
        [INIT_GAME_OBJECT] = static receiver => PlatformLayer.Receiver = (string)receiver[0],
        [GET_CHANNEL_EAYE_SDK] = static _ => "",
        [GET_CHANNEL_ADDRESS_NAME] = static _ => "",
        [GET_CHANNEL_UNIQUE_NAME] = static _ => BuildSettings.Get("Channel"),
        [GET_GAME_PACKAGE_NAME] = static _ => App.Identifier,
        [DO_EXIT_GAME] = static _ =>
        {
            App.Quit();
            return null;
        },
    };
}
