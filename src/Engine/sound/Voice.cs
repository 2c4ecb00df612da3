namespace Velmora.Engine;

/// <summary>
/// A sound while it plays. The game sets what it wants, and the voice follows within milliseconds, so that nothing
/// clicks. It is moved by the thread of the sound device, or by the game's clock where there is none. Once it is silent
/// it can play another sound.
/// </summary>
internal sealed class Voice
{
    // Change per sample: 5 ms from silence to full volume. A loop that is stopped fades in almost a second, so that music passes into other music.
    private const float Slew = 1f / (0.005f * Mixer.Rate);
    private const float Fade = 1f / (0.8f * Mixer.Rate);

    // Two beginnings that are closer together than this many seconds are heard as one.
    private const double Moment = 0.05;

    private AudioClip _clip = null!;
    private Take _take = null!;
    private double _at;
    private float _left;
    private float _right;
    private bool _hasBegun;
    private bool _isDone;

    public int Priority { get; private set; }

    public float Left { get; set; }

    public float Right { get; set; }

    public float Pitch { get; set; } = 1f;

    public bool Loops { get; set; }

    public bool IsPaused { get; set; }

    /// <summary>Whether nothing more will come: it has played to its end, or was stopped.</summary>
    public bool IsOver { get; private set; } = true;

    /// <summary>Whether the mixer has forgotten it, so that it can play another sound.</summary>
    public bool IsSilent { get; private set; } = true;

    /// <summary>How much of it is heard beside others that are alike, from 0 to 1.</summary>
    public float Share { get; set; }

    public bool IsAudible => !IsOver && !IsPaused && Share * (Left + Right) > 0f;

    private double Step => (double)Pitch * _take.Rate / Mixer.Rate;

    public void Begin(AudioClip clip, int priority)
    {
        (_clip, _take, Priority, _at) = (clip, clip.NextTake(), priority, 0.0);
        _hasBegun = _isDone = IsPaused = IsOver = IsSilent = false;
    }

    public void Stop() => IsOver = true;

    /// <summary>Whether this one has only just begun to play the sound of the other, and goes on.</summary>
    public bool IsAlike(Voice other) => !IsOver && ReferenceEquals(_clip, other._clip) && _at < Moment * _take.Rate;

    /// <summary>Asked by the mixer, which forgets the voice when this is true.</summary>
    public bool Leave()
    {
        if (!_isDone)
        {
            return false;
        }
        // From here on it belongs to the game, which may let it play another sound at once.
        IsSilent = true;
        return true;
    }

    /// <summary>Adds the next samples to those of the others, left and right in turn.</summary>
    public void Mix(Span<float> output, bool isHeard)
    {
        (float left, float right) = isHeard ? (Share * Left, Share * Right) : (0f, 0f);
        if (!_hasBegun)
        {
            (_left, _right, _hasBegun) = (left, right, true);
        }
        double step = Step;
        float slew = IsOver && Loops ? Fade : Slew;
        for (int i = 0; i < output.Length && !_isDone; i += 2)
        {
            _left += Math.Clamp(left - _left, -slew, slew);
            _right += Math.Clamp(right - _right, -slew, slew);
            if (_left + _right > 0f)
            {
                output[i] += _left * Sample(0);
                output[i + 1] += _right * Sample(_take.Channels - 1);
            }
            else if (IsOver || IsPaused)
            {
                _isDone = IsOver;
                return;
            }
            Move(step);
        }
    }

    /// <summary>Moves on without any output.</summary>
    public void Skip(double seconds)
    {
        if (!IsPaused && !IsOver)
        {
            Move(seconds * Mixer.Rate * Step);
        }
        _isDone = IsOver;
    }

    private void Move(double distance)
    {
        _at += distance;
        if (_at < _take.Length)
        {
            return;
        }
        if (Loops)
        {
            _at %= _take.Length;
        }
        else
        {
            IsOver = _isDone = true;
        }
    }

    /// <summary>Cubic interpolation between samples.</summary>
    private float Sample(int channel)
    {
        int at = (int)_at;
        float t = (float)(_at - at);
        float a = At(at - 1, channel), b = At(at, channel), c = At(at + 1, channel), d = At(at + 2, channel);
        return b + 0.5f * t * (c - a + t * (2f * a - 5f * b + 4f * c - d + t * (3f * (b - c) + d - a)));
    }

    private float At(int index, int channel)
    {
        if ((uint)index >= (uint)_take.Length)
        {
            if (!Loops)
            {
                return 0f;
            }
            index = (index + _take.Length) % _take.Length;
        }
        return _take[index, channel] / 32768f;
    }
}
