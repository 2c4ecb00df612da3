namespace Velmora.BasicLib.Sound;

/// <summary>Plays the sounds of the table on one audio source, by their ids. What is missing is passed over in silence.</summary>
public class SoundSource
{
    private readonly AudioSource m_audioSource;
    private readonly ISoundSerializer? m_soundSerializer;
    private float m_clipVolume;
    private float m_volume;
    private int m_loadingId;

    public SoundSource(AudioSource audioSource, ISoundSerializer? soundSerializer)
    {
        (m_audioSource, m_soundSerializer) = (audioSource, soundSerializer);
        audioSource.PlayOnAwake = false;
        volume = 0f;
    }

    /// <summary>The sound that was asked for last; 0 for none.</summary>
    public int soundId { get; set; }

    public bool isPlaying => m_audioSource != null && m_audioSource.IsPlaying;

    /// <summary>The volume of the channel, by which that of each sound is multiplied.</summary>
    public float volume
    {
        get => m_volume;
        set
        {
            m_volume = value;
            OnVolumeChangeCallback(value);
        }
    }

    /// <summary>Plays the present clip from its start.</summary>
    public void Play() => Use(static source => source.Play());

    /// <summary>Plays the sound instead of the present one as soon as its clip is there, unless another one is asked for by then.</summary>
    public void Play(int soundId)
    {
        if (this.soundId == soundId)
        {
            if (!isPlaying && m_loadingId != soundId)
            {
                Play();
            }
            return;
        }
        this.soundId = soundId;
        string? path = m_soundSerializer?.GetClip(soundId);
        if (!string.IsNullOrEmpty(path))
        {
            m_loadingId = soundId;
            AssetSystem.Ins.LoadAssetAsync(path, false, (asset, _, _) => OnLoaded(asset, soundId));
        }
    }

    /// <summary>Plays the sound once beside all others, with its own volume and pitch.</summary>
    public virtual void PlayOneShot(int soundId)
    {
        this.soundId = soundId;
        AssetSystem.Ins.LoadAssetAsync(m_soundSerializer?.GetClip(soundId) ?? "", false, (asset, _, _) =>
        {
            if (asset is AudioClip clip && m_audioSource != null)
            {
                SetSoundParams(soundId);
                m_audioSource.Clip = clip;
                m_audioSource.PlayOneShot(clip);
            }
        });
    }

    public void Stop() => Use(static source => source.Stop());

    public void Pause() => Use(static source => source.Pause());

    public void UnPause() => Use(static source => source.UnPause());

    private void OnLoaded(EngineObject? asset, int loadedId)
    {
        if (loadedId != soundId)
        {
            return;
        }
        m_loadingId = 0;
        if (asset is AudioClip clip && m_audioSource != null)
        {
            m_audioSource.Clip = clip;
            m_audioSource.Loop = m_soundSerializer!.GetLoop(loadedId);
            m_audioSource.MinDistance = m_soundSerializer.GetMinDistance(loadedId);
            m_audioSource.MaxDistance = m_soundSerializer.GetMaxDistance(loadedId);
            SetSoundParams(loadedId);
            Play();
        }
    }

    private void SetSoundParams(int id)
    {
        m_audioSource.Mute = m_soundSerializer!.GetMute(id);
        m_audioSource.Pitch = m_soundSerializer.GetPitch(id);
        m_audioSource.Priority = m_soundSerializer.GetPriority(id);
        m_clipVolume = m_soundSerializer.GetVolume(id);
        OnVolumeChangeCallback(m_volume);
        m_audioSource.Spread = m_soundSerializer.GetSpread(id);
    }

    private void OnVolumeChangeCallback(float value) => Use(source => source.Volume = m_clipVolume * value);

    /// <summary>The source may have gone with its object.</summary>
    private void Use(Action<AudioSource> use)
    {
        if (m_audioSource != null)
        {
            use(m_audioSource);
        }
    }
}
