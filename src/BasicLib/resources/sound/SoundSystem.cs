namespace Velmora.BasicLib.Sound;

/// <summary>
/// The game's channels: one for music, one for the sounds of the interface and one for effects, and whatever sounds on
/// objects. The player can switch music and effects off and set their volumes.
/// </summary>
[TMonoSingleton("[Manager]/[Sound]", dontDestroy = true)]
public class SoundSystem : SinglerMono<SoundSystem>
{
    private bool m_bgmusicActive = true;
    private bool m_soundActive = true;
    private float m_bgmusicvolume = 1f;
    private float m_soundvolume = 1f;
    private SceneObject? m_backAudio;
    private SceneObject? m_objectAudio;
    private SoundSource? m_sfxSource;
    private SoundSource? m_backSource;
    private SoundSource? m_objectSource;
    private int m_backSoundId;
    private ISoundSerializer? m_soundSerializer;

    /// <summary>Sets the channels up with what the player has chosen. Without a camera the interface makes no sounds.</summary>
    public void Init(bool musicActive, float musicVolume, bool soundActive, float soundVolume, Camera? uiCamera, ISoundSerializer? soundSerializer)
    {
        // Stops the music of an earlier start, which nothing else could stop any more.
        Destroy();
        m_soundSerializer = soundSerializer;
        m_soundActive = soundActive;
        m_bgmusicActive = musicActive;
        (m_backAudio, m_backSource) = CreateSource("[BackAudio]");
        (m_objectAudio, m_objectSource) = CreateSource("[ObjectAudio]");
        m_sfxSource = uiCamera == null ? null : new SoundSource(uiCamera.SceneObject.GetOrAddComponent<AudioSource>(), soundSerializer);
        SetGameMusicVolume(musicVolume);
        SetGameSFXVolume(soundVolume);
    }

    /// <summary>Switching music on starts the one that should be playing from its beginning.</summary>
    public void SetGameMusicActive(bool active)
    {
        m_bgmusicActive = active;
        m_backSource?.volume = active ? m_bgmusicvolume : 0f;
        if (active)
        {
            m_backSource?.Play(m_backSoundId);
        }
        else
        {
            m_backSource?.Stop();
        }
    }

    public void SetGameSFXActive(bool active)
    {
        m_soundActive = active;
        Switch(m_sfxSource);
        Switch(m_objectSource);

        void Switch(SoundSource? source)
        {
            source?.volume = active ? m_soundvolume : 0f;
            if (active)
            {
                source?.Play();
            }
            else
            {
                source?.Stop();
            }
        }
    }

    public void SetGameMusicVolume(float volume)
    {
        m_bgmusicvolume = volume;
        if (m_bgmusicActive)
        {
            m_backSource?.volume = volume;
        }
    }

    public void SetGameSFXVolume(float volume)
    {
        m_soundvolume = volume;
        if (m_soundActive)
        {
            m_sfxSource?.volume = volume;
            m_objectSource?.volume = volume;
        }
    }

    /// <summary>Changes the music; while music is off, the new one waits until it is on again.</summary>
    public void PlayBGSound(int soundId)
    {
        m_backSoundId = soundId;
        Music?.Play(soundId);
    }

    public void PauseBGSound() => Music?.Pause();

    public void ResumeBGSound() => Music?.UnPause();

    public void StopBGSound() => Music?.Stop();

    public void PlayUIAudio(int soundId) => Interface?.Play(soundId);

    public void StopUIAudio() => Interface?.Stop();

    public void PauseUIAudio() => Interface?.Pause();

    public void ResumeUIAudio() => Interface?.UnPause();

    /// <summary>Plays an effect beside all others.</summary>
    public void PlayOneShot(int soundId)
    {
        if (m_soundActive)
        {
            m_objectSource?.PlayOneShot(soundId);
        }
    }

    /// <summary>Silences all effects, whichever id is given.</summary>
    public void StopObjectAudio(int soundId) => m_objectSource?.Stop();

    /// <summary>Plays a sound on an object that is silent at the moment, at the volume that effects have now.</summary>
    public void PlayObjectAudio(int soundId, SceneObject gameObject, bool autoChangeVolume)
    {
        if (!m_soundActive)
        {
            return;
        }
        AudioSource source = gameObject.GetOrAddComponent<AudioSource>();
        if (!source.IsPlaying)
        {
            new SoundSource(source, m_soundSerializer) { volume = m_sfxSource?.volume ?? m_soundvolume }.Play(soundId);
        }
    }

    public void StopObjectAudio(SceneObject gameObject)
    {
        AudioSource? source = m_soundActive ? gameObject.GetComponent<AudioSource>() : null;
        if (source != null)
        {
            source.Stop();
        }
    }

    /// <summary>Forgets which sounds were asked for last, so that the next request for any of them begins anew.</summary>
    public void Clear()
    {
        m_sfxSource?.soundId = 0;
        m_backSource?.soundId = 0;
        m_objectSource?.soundId = 0;
    }

    public void Destroy()
    {
        Destroy(m_backAudio);
        Destroy(m_objectAudio);
    }

    private SoundSource? Music => m_bgmusicActive ? m_backSource : null;

    private SoundSource? Interface => m_soundActive ? m_sfxSource : null;

    private (SceneObject, SoundSource) CreateSource(string name)
    {
        SceneObject place = new(name);
        GameDontDestroys.Instance.DontDestroyOnLoad(place);
        return (place, new SoundSource(place.AddComponent<AudioSource>(), m_soundSerializer));
    }
}
