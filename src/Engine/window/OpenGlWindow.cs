using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine;

/// <summary>Opens the one window that a process can have; the painters draw through its OpenGL.</summary>
internal static unsafe class OpenGlWindow
{
    public static void Open(string title, int width, int height, ConfigFlags flags)
    {
        Raylib.SetTraceLogCallback(&PassOn);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Only there does one unit of the window hold several pixels.
        Raylib.SetConfigFlags(OperatingSystem.IsMacOS() ? flags | ConfigFlags.HighDpiWindow : flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
        {
            throw new PlatformNotSupportedException("No window can be opened: there is no display, or it knows no OpenGL 3.3.");
        }
        Raylib.SetExitKey(KeyboardKey.Null);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void PassOn(int level, sbyte* text, sbyte* values)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)values);
        if (level >= (int)TraceLogLevel.Error)
        {
            Log.Error(line);
        }
        else
        {
            Log.Warning(line);
        }
    }
}
