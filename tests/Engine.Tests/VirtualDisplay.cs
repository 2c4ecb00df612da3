using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Tests;

/// <summary>A display for pictures on a machine that has none. Others use their own.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process? _server;

    public VirtualDisplay()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 })
        {
            return;
        }
        _server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 640x480x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // The runtime keeps a copy of the environment; native libraries read the real one.
        SetVariable("DISPLAY", ":" + _server.StandardOutput.ReadLine(), 1);
    }

    public void Dispose()
    {
        _server?.Kill();
        _server?.Dispose();
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetVariable(string name, string value, int overwrite);
}
