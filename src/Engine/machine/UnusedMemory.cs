using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>What loading leaves behind: objects that nobody uses any more, and room that native libraries have freed.</summary>
internal static partial class UnusedMemory
{
    /// <summary>Gives it back to the system, which takes as long as a frame or two.</summary>
    public static void Release()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // Elsewhere the system's own allocator does so by itself.
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _))
        {
            _ = malloc_trim(0);
        }
    }

    [LibraryImport("libc.so.6")]
    private static partial int malloc_trim(nuint pad);
}
