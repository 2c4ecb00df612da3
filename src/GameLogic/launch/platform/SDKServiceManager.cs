namespace Launch.Lua;

/// <summary>Knows the platform's services by name, and brings each of its messages to the first one that can handle it.</summary>
public class SDKServiceManager : PlcSingleton<SDKServiceManager>
{
    private static SceneObject? mMessageObj;

    private readonly OrderedDictionary<string, IPlatformService> _PlatformServices = [];

    public static class ServiceTable
    {
        public const string MARKER_SERVICE = "MarkerService";
        public const string UNI_CHANNEL_SERVICE = "UniChannelService";
        public const string UNI_INTERNAL_SERVICE = "UniInternalService";
        public const string UMENG_SERVICE = "UmengService";
    }

    /// <summary>Subscribes to the platform's messages.</summary>
    public void On() => On(UniChannel.Const.MessageName);

    public void On(string messageName)
    {
        if (mMessageObj == null)
        {
            mMessageObj = new SceneObject(messageName);
            GameDontDestroys.Instance.DontDestroyOnLoad(mMessageObj);
            mMessageObj.AddComponent<MessageReciever>().SetMessageDelegate(SendMessage);
        }
        HttpProxy.Proxy();
    }

    public void Create()
    {
        Regiter(ServiceTable.MARKER_SERVICE, new MarkerService());
        Regiter(ServiceTable.UNI_CHANNEL_SERVICE, new UniChannelService());
        Regiter(ServiceTable.UNI_INTERNAL_SERVICE, new UniInternalService());
        Regiter(ServiceTable.UMENG_SERVICE, new UmengService());
    }

    /// <summary>Registers a service, unless the name is taken.</summary>
    public void Regiter(string serviceName, IPlatformService service) => _PlatformServices.TryAdd(serviceName, service);

    /// <summary>The service of this name. The full name of a service's class makes and registers one.</summary>
    public IPlatformService? Get(string serviceName)
    {
        if (!_PlatformServices.TryGetValue(serviceName, out IPlatformService? service))
        {
            if (AllocUtils.GetType(serviceName)?.IsSubclassOf(typeof(IPlatformService)) == true)
            {
                service = (IPlatformService)AllocUtils.CreateVar(serviceName)!;
                Regiter(serviceName, service);
            }
            else
            {
                LogUtils.Log("no exist Service ", serviceName);
            }
        }
        return service;
    }

    public void SendMessage(string methodName, string? data)
    {
        if (string.IsNullOrEmpty(methodName))
        {
            return;
        }
        try
        {
            if (!_PlatformServices.Values.Any(service => service.OnMessage(methodName, data)))
            {
                LogUtils.Warning("服务模块接受消息失败", methodName, Loggable(methodName, data));
            }
        }
        catch (Exception failure)
        {
            LogUtils.Warning("SendMessage", failure.ToString());
        }
    }

    /// <summary>What the log may say of a message. The one of a login carries what the player logs in with.</summary>
    internal static string? Loggable(string methodName, string? data) => methodName == Register.CallBack.ON_LOGIN ? "" : data;
}
