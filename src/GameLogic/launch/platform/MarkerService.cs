using static Launch.Lua.Register.Marker;

namespace Launch.Lua;

/// <summary>Says which channel sold this game, and tells the platform when the game begins and ends.</summary>
public class MarkerService() : IPlatformService(ANDROID_COMMON_MARKER)
{
    /// <param name="gameObject">The name of the object that gets the platform's messages.</param>
    public void InitPlatformSDKEnvironment(string gameObject, string appid, string appkey, string gameId, string pid, string channelID, bool debugMode) =>
        Tell(INIT_GAME_OBJECT, () => UniiOSBridge.InitSDK(gameObject, appid, appkey, gameId, pid, channelID, debugMode), gameObject);

    /// <summary><see cref="UniChannel.Const.EASESDK"/> when the platform brings accounts of the channel.</summary>
    public string GetEaseSDKSymbol() => Ask(GET_CHANNEL_EAYE_SDK, UniiOSBridge.GetEaseSDKSymbol, "");

    /// <summary>The id of the update address to use; empty leaves the choice to the game.</summary>
    public string GetPlatformAddressName() => Ask(GET_CHANNEL_ADDRESS_NAME, UniiOSBridge.GetPlatformAddressName, "");

    public string GetChannelName() => Ask(GET_CHANNEL_UNIQUE_NAME, static () => "", "");

    public string GetPackageName() => Ask(GET_GAME_PACKAGE_NAME, static () => "", "");

    public void ChannelExitGame() => Tell(DO_EXIT_GAME, null);
}

/// <summary>The game's way to the <see cref="MarkerService"/>.</summary>
public class MarkerServiceManger : PlcSingleton<MarkerServiceManger>, IManager
{
    private MarkerService? mMarkerService;

    public void SetService(string serviceName) => mMarkerService = SDKServiceManager.Instance.Get(serviceName) as MarkerService;

    public IPlatformService? GetService() => mMarkerService;

    public void InitPlatformSDKEnvironment(string appid, string appkey, string gameId, string pid, string channelId, bool debugMode) =>
        mMarkerService!.InitPlatformSDKEnvironment(UniChannel.Const.MessageName, appid, appkey, gameId, pid, channelId, debugMode);

    public string GetEaseSDKSymbol() => mMarkerService!.GetEaseSDKSymbol();

    public string GetPlatformAddressName() => mMarkerService!.GetPlatformAddressName();

    public string GetChannelName() => mMarkerService!.GetChannelName();

    public string GetPackageName() => mMarkerService!.GetPackageName();

    public void ChannelExitGame() => mMarkerService!.ChannelExitGame();
}
