namespace Velmora.Engine;

/// <summary>Time, speed and weight of one clip on a figure.</summary>
public sealed class AnimationState
{
    private const float FastestSpeed = 1000f;

    private float _speed = 1f;

    internal AnimationState(Clip clip) => Clip = clip;

    public Clip Clip { get; }

    public string Name => Clip.Name;

    public bool Loops => Clip.Loops;

    /// <summary>In seconds, at a speed of 1.</summary>
    public float Length => Clip.Length;

    /// <summary>How fast the clip runs whenever it plays. NaN counts as 1.</summary>
    public float Speed
    {
        get => _speed;
        set => _speed = float.IsNaN(value) ? 1f : Math.Clamp(value, 0f, FastestSpeed);
    }

    /// <summary>Seconds into the clip.</summary>
    public float Time { get; set; }

    /// <summary>The part of the clip that is over, from 0 to 1.</summary>
    public float NormalizedTime
    {
        get => Length > 0f ? Time / Length : 1f;
        set => Time = value * Length;
    }

    /// <summary>How much of the figure's pose comes from this clip, from 0 to 1.</summary>
    public float Weight { get; internal set; }

    public bool IsPlaying { get; internal set; }

    /// <summary>Moves on and says whether that has ended the clip.</summary>
    internal bool Advance(float seconds)
    {
        Time += seconds * _speed;
        if (Time < Length)
        {
            return false;
        }
        Time = Loops && Length > 0f ? Time % Length : Length;
        return !Loops;
    }
}
