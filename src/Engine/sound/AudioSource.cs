using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Plays a clip, and any number of others once beside it. The values act on the clip while it plays;
/// each sound that is played once keeps those that it began with.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _once = [];
    private Voice? _voice;
    private float _volume = 1f;
    private float _pitch = 1f;
    private bool _isMuted;
    private bool _loops;

    /// <summary>What <see cref="Play"/> plays. Another clip does not silence the one that is playing.</summary>
    public AudioClip? Clip { get; set; }

    /// <summary>Whether the clip begins by itself whenever the object becomes active.</summary>
    public bool PlayOnAwake { get; set; } = true;

    /// <summary>Where too many sounds play at once, those with the largest numbers are not heard.</summary>
    public short Priority { get; set; } = 128;

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get => _volume;
        set => Set(ref _volume, Maths.Clamp01(value));
    }

    /// <summary>How fast it plays; 2 is an octave higher.</summary>
    public float Pitch
    {
        get => _pitch;
        set => Set(ref _pitch, Math.Clamp(value, 0.1f, 10f));
    }

    public bool Mute
    {
        get => _isMuted;
        set => Set(ref _isMuted, value);
    }

    public bool Loop
    {
        get => _loops;
        set
        {
            _loops = value;
            _voice?.Loops = value;
        }
    }

    /// <summary>How much the place of the object counts: 0 not at all, 1 as in the world.</summary>
    public float PanLevel { get; set; }

    /// <summary>Up to this distance from the main camera the sound keeps its volume, then it halves with each doubling.</summary>
    public float MinDistance { get; set; } = 1f;

    /// <summary>From this distance on the sound gets no quieter.</summary>
    public float MaxDistance { get; set; } = 500f;

    /// <summary>The angle that the sound fills, in degrees: 0 for a point, 180 for no direction at all.</summary>
    public float Spread { get; set; }

    /// <summary>Whether the clip or anything beside it plays; not while it is paused.</summary>
    public bool IsPlaying => IsOn(_voice) || _once.Exists(IsOn);

    /// <summary>Plays the clip from its start.</summary>
    public void Play()
    {
        _voice?.Stop();
        _voice = new Voice();
        Begin(_voice, Clip, _loops);
    }

    /// <summary>Plays the clip once, beside everything else.</summary>
    public void PlayOneShot(AudioClip? clip)
    {
        Voice? voice = _once.Find(static voice => voice.IsSilent);
        if (voice is null)
        {
            voice = new Voice();
            _once.Add(voice);
        }
        Begin(voice, clip, loops: false);
    }

    public void Stop()
    {
        _voice?.Stop();
        _once.ForEach(static voice => voice.Stop());
    }

    public void Pause() => SetPaused(true);

    public void UnPause() => SetPaused(false);

    protected override void OnEnable()
    {
        if (PlayOnAwake)
        {
            Play();
        }
    }

    protected override void OnDisable() => Stop();

    protected override void LateUpdate()
    {
        if (PanLevel > 0f && _voice is not null)
        {
            Tune(_voice);
        }
    }

    private static bool IsOn(Voice? voice) => voice is { IsOver: false, IsPaused: false };

    private void Begin(Voice voice, AudioClip? clip, bool loops)
    {
        if (clip != null && IsActiveAndEnabled)
        {
            voice.Loops = loops;
            Tune(voice);
            Mixer.Play(voice, clip, Priority);
        }
    }

    private void SetPaused(bool paused)
    {
        _voice?.IsPaused = paused;
        foreach (Voice voice in _once)
        {
            voice.IsPaused = paused;
        }
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        if (_voice is not null)
        {
            Tune(_voice);
        }
    }

    private void Tune(Voice voice)
    {
        (float volume, float side) = (_isMuted ? 0f : _volume, 0f);
        Camera? ear = PanLevel > 0f ? Camera.Main : null;
        if (ear != null)
        {
            Vector3 way = Transform.Position - ear.Transform.Position;
            volume *= Maths.Lerp(1f, MinDistance / Math.Clamp(way.Length(), MinDistance, MaxDistance), PanLevel);
            side = PanLevel * MathF.Cos(Spread / 2f * Maths.DegToRad) * Vector3.Dot(Maths.Normalize(way), Vector3.Transform(Vector3.UnitX, ear.Transform.Rotation));
        }
        (voice.Left, voice.Right) = (volume * Math.Min(1f - side, 1f), volume * Math.Min(1f + side, 1f));
        voice.Pitch = _pitch;
    }
}
