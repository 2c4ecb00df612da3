using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// Plays the mixer's output through the sound server of a Linux desktop, PulseAudio or PipeWire. When the server restarts,
/// so does the sound; the window library would wait for the lost connection for ever, even at the end of the game.
/// </summary>
internal sealed unsafe partial class SoundServer : IDisposable
{
    private const int BytesPerSample = sizeof(float) * 2;

    // In samples. What lies ready is heard that much later; what is not ready while every core is busy is heard as a crack.
    private const int Step = Mixer.Rate / 100;
    private const int Ready = 5 * Step;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);

    private readonly ManualResetEventSlim _end = new();
    private readonly TaskCompletionSource<bool> _isFound = new();
    private readonly Thread _thread;
    private bool _isMissed;

    private SoundServer()
    {
#pragma warning disable RS0030 // It lasts as long as the window, and the system may serve it before all others.
        _thread = new Thread(Run) { IsBackground = true, Name = "sound" };
#pragma warning restore RS0030
        _thread.Start();
    }

    /// <summary>Begins to play; null where there is no sound server.</summary>
    public static SoundServer? Find()
    {
        SoundServer server = new();
        return server._isFound.Task.Result ? server : null;
    }

    public void Dispose()
    {
        _end.Set();
        _thread.Join(s_patience);
    }

    private void Run()
    {
        if (!NativeLibrary.TryLoad(Library, out _))
        {
            _isFound.SetResult(false);
            return;
        }
        AskForPriority();
        while (!_end.IsSet)
        {
            nint loop = pa_mainloop_new(), context = pa_context_new(pa_mainloop_get_api(loop), "Velmora");
            if (Connect(loop, context))
            {
                _isFound.TrySetResult(true);
                Play(loop, context);
            }
            pa_context_disconnect(context);
            pa_context_unref(context);
            pa_mainloop_free(loop);
            if (_isFound.TrySetResult(false))
            {
                return;
            }
            if (!_isMissed && !_end.IsSet)
            {
                _isMissed = true;
                Log.Warning("The sound server has gone, so the game is silent until it is back.");
            }
            _end.Wait(s_patience);
        }
    }

    private static bool Connect(nint loop, nint context)
    {
        const int connected = 4;
        if (pa_context_connect(context, 0, 0, 0) < 0)
        {
            return false;
        }
        while (pa_context_get_state(context) < connected)
        {
            if (pa_mainloop_iterate(loop, 1, out _) < 0)
            {
                return false;
            }
        }
        return pa_context_get_state(context) == connected;
    }

    /// <summary>Plays until the game ends or the server has gone.</summary>
    private void Play(nint loop, nint context)
    {
        const int floats = 5, shortensBuffers = 0x2000, playing = 2;
        SampleFormat format = new() { Kind = floats, Rate = Mixer.Rate, Channels = 2 };
        BufferSizes sizes = new() { Most = Ready * BytesPerSample, Ready = Ready * BytesPerSample, ReadyAtFirst = uint.MaxValue, LeastAsked = Step * BytesPerSample };
        nint stream = pa_stream_new(context, "Velmora", &format, 0);
        pa_stream_connect_playback(stream, 0, &sizes, shortensBuffers, 0, 0);
        float[] sound = new float[Step * 2];
        while (!_end.IsSet && pa_mainloop_iterate(loop, 1, out _) >= 0 && pa_stream_get_state(stream) <= playing)
        {
            while (pa_stream_get_state(stream) == playing && (nint)pa_stream_writable_size(stream) >= Step * BytesPerSample)
            {
                Mixer.Mix(sound);
                pa_stream_write(stream, sound, Step * BytesPerSample, 0, 0, 0);
                _isMissed = false;
            }
        }
        pa_stream_unref(stream);
    }

    /// <summary>Has the system serve this thread before all others, where the player may ask for that. It works for a tenth of a millisecond at a time.</summary>
    private static void AskForPriority()
    {
        const int roundRobin = 2;
        int priority = 1;
        _ = pthread_setschedparam(pthread_self(), roundRobin, &priority);
    }
}
