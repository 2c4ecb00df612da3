using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine;

/// <summary>Plays the mixer's output. Without a device the game goes on in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    // The library plays a stream in the middle at this share of its volume.
    private const float VolumeInTheMiddle = 0.6875f;

    private readonly SoundServer? _server;
    private readonly bool _isOpen;

    public SoundDevice()
    {
        _server = OperatingSystem.IsLinux() ? SoundServer.Find() : null;
        if (_server is not null)
        {
            return;
        }
        QuietenAlsa();
        Raylib.InitAudioDevice();
        _isOpen = Raylib.IsAudioDeviceReady();
        if (!_isOpen)
        {
            Log.Warning("There is no sound device, so the game is silent.");
            return;
        }
        AudioStream stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1f / VolumeInTheMiddle);
        Raylib.PlayAudioStream(stream);
    }

    public void Dispose()
    {
        _server?.Dispose();
        if (_isOpen)
        {
            Raylib.CloseAudioDevice();
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* output, uint length) => Mixer.Mix(new Span<float>(output, (int)length * 2));

    /// <summary>Where Linux has no sound card, its library would fill the console with complaints about its own settings.</summary>
    private static void QuietenAlsa()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }
}
