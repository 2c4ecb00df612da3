using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Keeps the display on while the game can be seen: heroes fight on by themselves, and nobody touches anything.</summary>
internal static partial class DisplaySleep
{
    // Shorter than any desktop waits before it turns the display off.
    private const double Interval = 30.0;

    private const uint DisplayIsNeeded = 2;

    private static double s_next;
    private static uint s_activity;

    /// <summary>Resets the system's idle timer. To be called in every frame that is seen.</summary>
    public static void Delay()
    {
        if (Time.Real < s_next)
        {
            return;
        }
        s_next = Time.Real + Interval;
        if (OperatingSystem.IsWindows())
        {
            _ = SetThreadExecutionState(DisplayIsNeeded);
        }
        else if (OperatingSystem.IsMacOS())
        {
            nint name = CFStringCreateWithCString(0, "Velmora", 0);
            _ = IOPMAssertionDeclareUserActivity(name, 0, ref s_activity);
            CFRelease(name);
        }
        else if (XServer.Display != 0)
        {
            _ = XResetScreenSaver(XServer.Display);
            _ = XServer.XFlush(XServer.Display);
        }
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport("/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation")]
    private static partial void CFRelease(nint thing);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit")]
    private static partial int IOPMAssertionDeclareUserActivity(nint name, int kind, ref uint activity);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);
}
