using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Our own connection to the X server, for what the window library offers no call for.</summary>
[SetUpOnce]
internal static partial class XServer
{
    /// <summary>The connection; 0 where there is no X server.</summary>
    public static nint Display { get; } = OperatingSystem.IsLinux() ? Open() : 0;

    [LibraryImport("libX11.so.6")]
    public static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    public static partial nint XDefaultRootWindow(nint display);

    private static nint Open()
    {
        try
        {
            return XOpenDisplay(0);
        }
        catch (DllNotFoundException)
        {
            return 0;
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);
}
