namespace GameLogic.Combat;

// Figures without clips answer no, 0 or an empty text.
public partial class Unit
{
    private const float FADE_SECONDS = 0.05f;
    private const float STEP_FADE_SECONDS = 0.12f;

    /// <summary>The pace from which on a figure runs.</summary>
    private const float MIN_PACE = 1f;

    public bool isPlaying => m_animation != null && m_animation.isPlaying;

    /// <summary>The clip that plays now; empty for none.</summary>
    public string animationName => m_animation == null ? "" : m_animation.animationName;

    /// <summary>How many seconds of it have been played.</summary>
    public float animationTime => m_animation == null ? 0f : m_animation.animationTime;

    public bool isCurPlaying => IsPlaying(animationName);

    public void PlayAnimation(string animationName)
    {
        if (m_animation == null || string.IsNullOrEmpty(animationName))
        {
            return;
        }
        if (m_animation.isPlaying)
        {
            m_animation.CrossFade(animationName, FADE_SECONDS);
        }
        else
        {
            m_animation.Play(animationName);
        }
    }

    public void PlayIdle() => PlayAnimation("idle");

    public void SetAnimationSpeed(string animationName, float value)
    {
        if (GetState(animationName) is { } state)
        {
            state.Speed = value;
        }
    }

    /// <summary>The seconds that the clip lasts at its own speed; 0 after a warning when there is none.</summary>
    public float GetAnimationLength(string animationName)
    {
        if (GetState(animationName) is { } state)
        {
            return state.Length;
        }
        LogUtils.Warning("Unit::GetAnimationLength failed. animationName = ", animationName);
        return 0f;
    }

    public bool IsPlaying(string animationName) => m_animation != null && m_animation.IsPlaying(animationName);

    public bool IsLoop(string animationName) => m_animation != null && m_animation.IsLoop(animationName);

    /// <summary>Lets the figure stand still as it is.</summary>
    public void Pause()
    {
        if (m_animation != null)
        {
            m_animation.Stop();
        }
    }

    /// <summary>Plays the clip that plays when no other does.</summary>
    public void Play()
    {
        if (m_animation != null)
        {
            m_animation.Play();
        }
    }

    /// <summary>Lets the figure run or stand, unless a clip plays to its end: a skill, a hit, a birth.</summary>
    protected void MoveLegs(float pace)
    {
        if (m_animation != null && !m_animation.isPlayingToEnd)
        {
            m_animation.CrossFade(pace > MIN_PACE ? "run" : "idle", STEP_FADE_SECONDS);
        }
    }

    private AnimationState? GetState(string animationName) =>
        m_animation == null || string.IsNullOrEmpty(animationName) ? null : m_animation.GetState(animationName);
}
