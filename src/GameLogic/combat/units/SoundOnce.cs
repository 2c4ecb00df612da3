namespace GameLogic.Combat;

/// <summary>Plays a sound at most once in so many seconds, for what happens many times at once.</summary>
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
