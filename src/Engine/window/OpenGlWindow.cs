using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine;

/// <summary>Opens the one window that a process can have; the painters draw through its OpenGL.</summary>
internal static unsafe class OpenGlWindow
{
    // GLFW errors: no display, no OpenGL, too old a version, no such pixel format.
    private static readonly string[] s_refusals = ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];

    public static void Open(string title, int width, int height, ConfigFlags flags)
    {
        Raylib.SetTraceLogCallback(&PassOn);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Only there does one unit of the window hold several pixels.
        Raylib.SetConfigFlags(OperatingSystem.IsMacOS() ? flags | ConfigFlags.HighDpiWindow : flags);
        Raylib.InitWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void PassOn(int level, sbyte* text, sbyte* values)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)values);
        if (s_refusals.Any(line.StartsWith))
        {
            // The library would continue without a window and crash, and its call cannot be cancelled, so end the process here.
            Log.Error($"No window can be opened. The game needs a display that knows OpenGL 3.3. ({line})");
#pragma warning disable RS0030 // Nothing has begun that could be saved or closed.
            Environment.Exit(1);
#pragma warning restore RS0030
        }
        if (level >= (int)TraceLogLevel.Error)
        {
            Log.Error(line);
        }
        // A missing sound device is told by SoundDevice.
        else if (!line.StartsWith("AUDIO: ", StringComparison.Ordinal))
        {
            Log.Warning(line);
        }
    }
}
