namespace Velmora.BasicLib.Defines;

/// <summary>What holds for the whole process: the platform, the main thread, the device.</summary>
public class Define
{
    public enum Platform
    {
        WINDOWS,
        ANDROID,
        IOS,
        MAC,
    }

    /// <summary>Whether misuse raises errors where the game only logs it.</summary>
    public static bool IsEditor { get; private set; }

    /// <summary>Whether log entries carry their stack and reach the console.</summary>
    public static bool IsLogEnable { get; private set; }

    public static bool IsAndroid { get; private set; }

    public static bool IsIphone { get; private set; }

    public static bool IsWindow { get; private set; }

    public static bool IsMac { get; private set; }

    public static bool IsMobile { get; private set; }

    public static bool IsMobile_Android { get; private set; }

    public static bool Is_Mobile_Iphone { get; private set; }

    public static Platform GetPlatform { get; private set; }

    public static int MainThreadId { get; private set; }

    /// <summary>Names this installation; saves are bound to it and guests log in with it.</summary>
    public static string DeviceId { get; private set; } = "";

    /// <summary>Starts the library; the first thing that the game calls, on the main thread.</summary>
    public static void Init(bool isEditor, Platform platform, bool isLogEnable)
    {
        MainThreadId = Environment.CurrentManagedThreadId;
        GetPlatform = platform;
        IsLogEnable = isLogEnable;
        IsEditor = isEditor;
        IsAndroid = platform == Platform.ANDROID;
        IsIphone = platform == Platform.IOS;
        IsWindow = platform == Platform.WINDOWS;
        IsMac = platform == Platform.MAC;
        IsMobile_Android = IsAndroid && !isEditor;
        Is_Mobile_Iphone = IsIphone && !isEditor;
        IsMobile = IsMobile_Android || Is_Mobile_Iphone;
        DeviceId = Device.Id;
        Guard(LogUtils.Init);
        LogUtils.Log("Define::Init version = ", typeof(Define).Assembly.GetName().Version!.ToString(), " system = ", Device.SystemVersion);
        ProjectPath.Init(isEditor, platform);
        Guard(LogSocket.Init);
        AppManager.Ins.Load();
    }

    public static void SetEnableLog(bool isLogEnable) => IsLogEnable = isLogEnable;

    /// <summary>A log that cannot be opened never stops the start.</summary>
    private static void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception failure)
        {
            Log.Error(failure.ToString());
        }
    }
}
