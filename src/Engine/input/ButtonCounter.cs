using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// Asks the system how often the left mouse button went down, whatever window it was meant for. The window library only
/// knows whether it is down now, so it misses clicks that begin and end between two frames, as touch pads make them.
/// </summary>
internal static unsafe partial class ButtonCounter
{
    private const int LeftButton = 1;

    private static readonly bool s_isTold = XServer.Display != 0 && ListenToServer();
    private static uint s_presses;

    /// <summary>The presses since the first call. It stays 0 where the system does not tell.</summary>
    public static uint Presses
    {
        get
        {
            if (OperatingSystem.IsWindows())
            {
                // The lowest bit says whether the button went down since the last call.
                s_presses += (uint)GetAsyncKeyState(LeftButton) & 1;
            }
            else if (OperatingSystem.IsMacOS())
            {
                s_presses = CGEventSourceCounterForEventType(0, LeftButton);
            }
            else if (s_isTold)
            {
                ReadServer();
            }
            return s_presses;
        }
    }

    [LibraryImport("user32.dll")]
    private static partial short GetAsyncKeyState(int button);

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices")]
    private static partial uint CGEventSourceCounterForEventType(int state, int type);

    // The X server tells every program of every press, as "raw" events of the input extension.
    private const int RawButtonPress = 15;
    private const int AllMasterDevices = 1;
    private const int ExtensionEvent = 35;

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device;
        public int Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct ServerEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public uint Cookie;
        public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public nuint Time;
        public int Device;
        public int Source;
        public int Button;
    }

    private static bool ListenToServer()
    {
        try
        {
            int major = 2, minor = 2;
            if (XIQueryVersion(XServer.Display, ref major, ref minor) != 0)
            {
                return false;
            }
            byte* bits = stackalloc byte[2];
            (bits[0], bits[1]) = (0, 1 << (RawButtonPress - 8));
            EventMask mask = new() { Device = AllMasterDevices, Length = 2, Bits = bits };
            _ = XISelectEvents(XServer.Display, XServer.XDefaultRootWindow(XServer.Display), &mask, 1);
            _ = XServer.XFlush(XServer.Display);
            return true;
        }
        catch (DllNotFoundException)
        {
            return false;
        }
    }

    private static void ReadServer()
    {
        while (XPending(XServer.Display) > 0)
        {
            ServerEvent told;
            _ = XNextEvent(XServer.Display, &told);
            if (told.Type == ExtensionEvent && XGetEventData(XServer.Display, &told) != 0)
            {
                s_presses += told.Kind == RawButtonPress && told.Data->Button == LeftButton ? 1u : 0u;
                XFreeEventData(XServer.Display, &told);
            }
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, ServerEvent* told);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, ServerEvent* told);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, ServerEvent* told);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
