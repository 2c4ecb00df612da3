using System.Runtime.InteropServices;

namespace Velmora.Engine;

internal sealed unsafe partial class SoundServer
{
    private const string Library = "libpulse.so.0";

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_new();

    [LibraryImport(Library)]
    private static partial nint pa_mainloop_get_api(nint loop);

    [LibraryImport(Library)]
    private static partial int pa_mainloop_iterate(nint loop, int blocks, out int result);

    [LibraryImport(Library)]
    private static partial void pa_mainloop_free(nint loop);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_context_new(nint api, string program);

    [LibraryImport(Library)]
    private static partial int pa_context_connect(nint context, nint server, int flags, nint spawner);

    [LibraryImport(Library)]
    private static partial int pa_context_get_state(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_disconnect(nint context);

    [LibraryImport(Library)]
    private static partial void pa_context_unref(nint context);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_stream_new(nint context, string name, SampleFormat* format, nint channels);

    [LibraryImport(Library)]
    private static partial int pa_stream_connect_playback(nint stream, nint device, BufferSizes* sizes, int flags, nint volume, nint other);

    [LibraryImport(Library)]
    private static partial int pa_stream_get_state(nint stream);

    [LibraryImport(Library)]
    private static partial nuint pa_stream_writable_size(nint stream);

    [LibraryImport(Library)]
    private static partial int pa_stream_write(nint stream, float[] samples, nuint bytes, nint release, long offset, int seek);

    [LibraryImport(Library)]
    private static partial void pa_stream_unref(nint stream);

    [LibraryImport("libc.so.6")]
    private static partial nint pthread_self();

    [LibraryImport("libc.so.6")]
    private static partial int pthread_setschedparam(nint thread, int policy, int* priority);

    private struct SampleFormat
    {
        public int Kind;
        public uint Rate;
        public byte Channels;
    }

    /// <summary>In bytes.</summary>
    private struct BufferSizes
    {
        public uint Most;
        public uint Ready;
        public uint ReadyAtFirst;
        public uint LeastAsked;
        public uint Recorded;
    }
}
