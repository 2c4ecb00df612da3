using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine;

/// <summary>
/// The game over the whole display. On Linux only the window manager can do that: it may keep any other window beside its panels,
/// however large, and a window that asks to be above them would also cover the program that the player changes to.
/// </summary>
internal static unsafe partial class FullScreen
{
    // Window managers receive what is sent to the root window with this mask (SubstructureNotify and SubstructureRedirect).
    private const nint ToWindowManager = (1 << 19) | (1 << 20);
    private const int ClientMessage = 33;
    private const int Toggles = 2;
    private const int FromApplication = 1;
    private const int MostFeatures = 1024;

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Message
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nint Window;
        public nint Kind;
        public int BitsOfData;
        public nint Action;
        public nint State;
        public nint OtherState;
        public nint Source;
    }

    /// <summary>Changes to full screen, or back to the window as it was before. To be called when the player has just pressed a key in the window.</summary>
    public static void Toggle()
    {
        if (XServer.Display == 0 || !AskWindowManager(XServer.Display, XServer.XDefaultRootWindow(XServer.Display)))
        {
            Raylib.ToggleBorderlessWindowed();
            // The window library would keep the window above all others.
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        }
    }

    /// <summary>False if there is no window manager, or none that knows full screen.</summary>
    private static bool AskWindowManager(nint display, nint root)
    {
        nint fullScreen = XInternAtom(display, "_NET_WM_STATE_FULLSCREEN", 0);
        _ = XGetWindowProperty(display, root, XInternAtom(display, "_NET_SUPPORTED", 0), 0, MostFeatures, 0, 0, out _, out _, out nint count, out _, out nint* features);
        bool isKnown = new ReadOnlySpan<nint>(features, (int)count).Contains(fullScreen);
        _ = XFree(features);
        if (!isKnown)
        {
            return false;
        }
        // The window library does not tell its window, but the player's keys go there.
        _ = XGetInputFocus(display, out nint window, out _);
        Message message = new()
        {
            Type = ClientMessage,
            Window = window,
            Kind = XInternAtom(display, "_NET_WM_STATE", 0),
            BitsOfData = 32,
            Action = Toggles,
            State = fullScreen,
            Source = FromApplication,
        };
        _ = XSendEvent(display, root, 0, ToWindowManager, &message);
        _ = XServer.XFlush(display);
        return true;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(
        nint display, nint window, nint property, nint offset, nint length, int deletes, nint wantedType,
        out nint type, out int format, out nint count, out nint bytesLeft, out nint* values);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetInputFocus(nint display, out nint window, out int revertsTo);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint mask, Message* message);
}
