namespace GameLogic.Combat;

/// <summary>A sound for what may happen many times at once: what follows within some seconds is heard as one.</summary>
public sealed class SoundOnce(int soundId, float seconds)
{
    private float m_next;

    public void Play()
    {
        if (Time.Now >= m_next)
        {
            m_next = Time.Now + seconds;
            API.Sound.PlayOneShot(soundId);
        }
    }
}
