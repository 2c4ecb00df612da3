using System.Text.Json;

namespace Launch.Lua;

/// <summary>An operation of the platform: from its arguments to its result, or to null.</summary>
public delegate object? PlatformOperation(object[] arguments);

/// <summary>The platform on the other side of the bridge. On this desktop it consists of C# operations, by class and name.</summary>
public static class PlatformLayer
{
    private static readonly Dictionary<string, Dictionary<string, PlatformOperation>> s_classes = new()
    {
        [Register.Marker.ANDROID_COMMON_MARKER] = DesktopMarker.Operations,
        [Register.Internal.ANDROID_INTERNAL] = DesktopDevice.Operations,
        [Register.Channel.ANDROID_CHANNEL] = DesktopChannel.Operations,
        [Register.Share.ANDROID_THIRD_SHARE] = DesktopChannel.Shares,
        [Register.Umeng.ANDROID_UMENG] = DesktopAnalytics.Operations,
    };

    /// <summary>The name of the object that gets the messages.</summary>
    internal static string Receiver { get; set; } = UniChannel.Const.MessageName;

    public static object? Call(string className, string method, object[] arguments) =>
        s_classes.TryGetValue(className, out Dictionary<string, PlatformOperation>? operations) && operations.TryGetValue(method, out PlatformOperation? operation)
            ? operation(arguments)
            : throw new MissingMethodException(className, method);

    /// <summary>Sends a message, which the game gets before its next frame.</summary>
    internal static object? Answer(string method, string data)
    {
        string message = JsonSerializer.Serialize(new { method, data });
        MainThread.Post(() =>
        {
            SceneObject? receiver = SceneObject.Find(Receiver);
            if (receiver != null)
            {
                receiver.GetComponent<MessageReciever>()!.OnMessage(message);
            }
        });
        return null;
    }

    /// <summary>Takes note of something that this platform has no use for.</summary>
    internal static object? Accept(object[] arguments) => null;
}
