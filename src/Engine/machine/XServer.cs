using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A line of our own to the display server of Linux, for what the window library does not ask it.</summary>
[SetUpOnce]
internal static partial class XServer
{
    /// <summary>0 where there is no such server.</summary>
    public static nint Line { get; } = OperatingSystem.IsLinux() ? Open() : 0;

    [LibraryImport("libX11.so.6")]
    public static partial int XFlush(nint display);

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
