namespace GameLogic.UI.Kit;

/// <summary>Begins or stops all parts of an effect at once, so that a pooled one can be used again from its first moment.</summary>
public class EffectWatcher : Component
{
    private DelayedPart[]? m_ncdelayactive;
    private PreparedTween[]? m_nceffectanibehaviour;
    private Particles[]? m_particlesystem;
    private AnimationPlayer[]? m_animations;

    /// <summary>Finds the parts on this object and below it, also those that are switched off.</summary>
    public void Collect()
    {
        m_ncdelayactive = Find<DelayedPart>();
        m_nceffectanibehaviour = Find<PreparedTween>();
        m_particlesystem = Find<Particles>();
        m_animations = Find<AnimationPlayer>();
    }

    public void ResetEffect()
    {
        ForEach(m_ncdelayactive, static part => part.Restart());
        ForEach(m_nceffectanibehaviour, static part =>
        {
            part.ResetToBeginning();
            part.PlayForward();
        });
        ForEach(m_particlesystem, static part =>
        {
            Empty(part);
            part.Play();
        });
        ForEach(m_animations, static part => part.Enabled = true);
    }

    public void Stop()
    {
        ForEach(m_ncdelayactive, static part => part.Stop());
        ForEach(m_nceffectanibehaviour, static part => part.Enabled = false);
        ForEach(m_particlesystem, Empty);
        ForEach(m_animations, static part => part.Enabled = false);
    }

    private T[] Find<T>() where T : Component => [.. SceneObject.GetComponentsInChildren<T>(includeInactive: true)];

    private static void Empty(Particles particles)
    {
        particles.Stop();
        particles.Clear();
        particles.Time = 0f;
    }

    /// <summary>An exception is logged and skips only the remaining parts of the same kind.</summary>
    private static void ForEach<T>(T[]? parts, Action<T> change) where T : Component
    {
        try
        {
            foreach (T part in parts ?? [])
            {
                if (part != null)
                {
                    change(part);
                }
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("EffectWatcher::", typeof(T).Name, " exception => ", failure.ToString());
        }
    }
}
