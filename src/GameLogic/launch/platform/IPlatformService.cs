namespace Launch.Lua;

/// <summary>What the platform does for the game: operations that it is asked for, and messages in which it answers later.</summary>
/// <param name="javaClass">The platform's class that does the work.</param>
public abstract class IPlatformService(string javaClass)
{
    // How a request has ended.
    public const string STATUS_SUCCESS = "2";
    public const string STATUS_FAIL = "1";
    public const string STATUS_CANCEL = "0";

    private static readonly string[] defaultMsg = ["0"];

    private readonly Dictionary<string, Action<string>> mDictHandler = [];

    public virtual void CreateService()
    {
    }

    /// <summary>Ends the service; it gets no more messages.</summary>
    public virtual void DestoryService() => mDictHandler.Clear();

    /// <summary>Handles the message when it is one of this service's.</summary>
    public bool OnMessage(string methodName, string? data)
    {
        if (mDictHandler.TryGetValue(methodName, out Action<string>? handler))
        {
            handler(data!);
            return true;
        }
        LogUtils.Warning("no exist:", methodName, SDKServiceManager.Loggable(methodName, data));
        return false;
    }

    public void RegisterHandler(string name, Action<string> handler) => mDictHandler[name] = handler;

    /// <summary>Registers the handlers pair by pair; nothing when a name or a handler lacks the other.</summary>
    public void RegisterAllHandler(string[] names, Action<string>[] handlers)
    {
        if (names.Length == handlers.Length)
        {
            foreach ((string name, Action<string> handler) in names.Zip(handlers))
            {
                RegisterHandler(name, handler);
            }
        }
    }

    public void unRegisterHandler(string name) => mDictHandler.Remove(name);

    /// <summary>The parts of an answer like "0,done"; an empty one is "0".</summary>
    public static string[] GetAndroidStr(string? args) => string.IsNullOrEmpty(args) ? defaultMsg : args.Split(',');

    /// <summary>Asks the platform, or what stands in its place.</summary>
    protected T Ask<T>(string method, Func<T> onIPhone, T elsewhere, params object[] arguments) =>
        UniChannel.Platform.bAndroid ? AndroidJavaBridge.CallStaticResult<T>(method, javaClass, arguments)!
        : UniChannel.Platform.bIPhone ? onIPhone()
        : elsewhere;

    /// <summary>Tells the platform something that it has no answer to, or answers in a message.</summary>
    protected void Tell(string method, Action? onIPhone, params object[] arguments)
    {
        if (UniChannel.Platform.bAndroid)
        {
            AndroidJavaBridge.CallStaticRegister(method, javaClass, arguments);
        }
        else if (UniChannel.Platform.bIPhone)
        {
            onIPhone?.Invoke();
        }
    }
}
