using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>What loading leaves behind: objects that nobody uses any more, and room that native libraries have freed.</summary>
internal static partial class UnusedMemory
{
    // M_MMAP_THRESHOLD and M_TRIM_THRESHOLD of the C library.
    private const int MmapThreshold = -3, TrimThreshold = -1;

    // Elsewhere the system's own allocator does all this by itself.
    private static readonly bool s_hasAllocator =
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "malloc_trim", out _);

    /// <summary>Lets native libraries give back large pieces, such as pictures, as soon as they free them. Left alone, they keep them as holes.</summary>
    public static void AvoidHoles()
    {
        if (s_hasAllocator)
        {
            _ = mallopt(MmapThreshold, 1 << 20);
            // The renderer frees some megabytes after each frame and wants them back in the next one. Whatever goes to the system meanwhile
            // makes every core wait for a moment.
            _ = mallopt(TrimThreshold, 8 << 20);
        }
    }

    /// <summary>Gives the objects' room back to the system, which takes as long as a frame.</summary>
    public static void ReleaseObjects() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    /// <summary>Gives back what native libraries have freed, in some milliseconds.</summary>
    public static void ReleaseHoles()
    {
        if (s_hasAllocator)
        {
            _ = malloc_trim(0);
        }
    }

    [LibraryImport("libc.so.6")]
    private static partial int mallopt(int setting, int value);

    [LibraryImport("libc.so.6")]
    private static partial int malloc_trim(nuint pad);
}
