namespace Launch.Lua;

/// <summary>The platform's services, for the whole game.</summary>
public class SdkHelper : Singler<SdkHelper>, ISingler
{
    public MarkerServiceManger Marker => MarkerServiceManger.Instance;

    public UniChannelServiceManger Channel => UniChannelServiceManger.Instance;

    public UniInternalServiceManager Internal => UniInternalServiceManager.Instance;

    public UmengServiceManager Umeng => UmengServiceManager.Instance;

    /// <summary>Whether players log in with an account of the channel that sold the game.</summary>
    public bool isChannelSDK { get; private set; }

    public void OnInit()
    {
    }

    /// <summary>Starts all services. Nothing of the platform can be used before.</summary>
    public void Load()
    {
        SDKServiceManager.Instance.On();
        SDKServiceManager.Instance.Create();
        Marker.SetService(SDKServiceManager.ServiceTable.MARKER_SERVICE);
        Channel.SetService(SDKServiceManager.ServiceTable.UNI_CHANNEL_SERVICE);
        Internal.SetService(SDKServiceManager.ServiceTable.UNI_INTERNAL_SERVICE);
        Umeng.SetService(SDKServiceManager.ServiceTable.UMENG_SERVICE);
        UniChannel.Platform.bChannelSDK |= Marker.GetEaseSDKSymbol() == UniChannel.Const.EASESDK;
        isChannelSDK = UniChannel.Platform.bChannelSDK;
        Umeng.SetUMLogEnable(Define.IsLogEnable);
        LogUtils.Warning("SdkHelper::Load => debug mode =", Umeng.IsUMDebugLog() ? "true" : "false");
    }
}
