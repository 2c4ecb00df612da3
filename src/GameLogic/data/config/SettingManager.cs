using System.Numerics;

namespace GameLogic.Data;

/// <summary>What the player has set. Each change is kept, and heard or seen, at once.</summary>
public class SettingManager : ISingler
{
    public const string KEYWORD_SOUND_STATE = "game_sound_state";
    public const string KEYWORD_SOUND_VOLUME = "game_sound_volume";
    public const string KEYWORD_MUSIC_STATE = "game_music_state";
    public const string KEYWORD_MUSIC_VOLUME = "game_music_volume";
    public const string KEYWORD_GRAPHIC_QUALITY = "game_graphic_quality";
    public const string KEYWORD_NOTICE_MESSAGE = "receive_notice_message";
    public const string KEYWORD_SCENE_EFFECT = "game_scene_effect";
    public const string KEYWORD_SCENE_SHODOWS = "game_scene_shodows";
    public const string KEYWORD_POSTPROCESS = "game_post_process";
    public const string PICK_EQUIP_QUALITY = "role_pick_equip_quality";
    public const string KEYWORD_CLIENT_VERSION = "client_install_version";

    private bool m_sound_state = true;
    private float m_sound_volume = 0.5f;
    private bool m_music_state = true;
    private float m_music_volume = 0.5f;
    private bool m_sceneEffect;
    private bool m_scenePostprocess;
    private bool m_sceneShadows;
    private int m_graphic_quality;
    private bool m_notice_message = true;
    private int m_pick_equip_quality;

    public bool soundState
    {
        get => m_sound_state;
        set => Change(ref m_sound_state, value, KEYWORD_SOUND_STATE, static isOn => SoundSystem.Ins.SetGameSFXActive(isOn));
    }

    public float soundVolume
    {
        get => m_sound_volume;
        set => Change(ref m_sound_volume, value, KEYWORD_SOUND_VOLUME, static volume => SoundSystem.Ins.SetGameSFXVolume(volume));
    }

    public bool musicState
    {
        get => m_music_state;
        set => Change(ref m_music_state, value, KEYWORD_MUSIC_STATE, static isOn => SoundSystem.Ins.SetGameMusicActive(isOn));
    }

    public float musicVolume
    {
        get => m_music_volume;
        set => Change(ref m_music_volume, value, KEYWORD_MUSIC_VOLUME, static volume => SoundSystem.Ins.SetGameMusicVolume(volume));
    }

    public bool sceneEffect
    {
        get => m_sceneEffect;
        set => Change(ref m_sceneEffect, value, KEYWORD_SCENE_EFFECT, _ => SetEffectState());
    }

    public bool scenePostprocess
    {
        get => m_scenePostprocess;
        set => Change(ref m_scenePostprocess, value, KEYWORD_POSTPROCESS, _ => SetScenePostprocess());
    }

    public bool sceneShadows
    {
        get => m_sceneShadows;
        set => Change(ref m_sceneShadows, value, KEYWORD_SCENE_SHODOWS, _ => SetSceneShadows());
    }

    /// <summary>One of <see cref="GameGraphicQuality"/>.</summary>
    public int graphicQuality
    {
        get => m_graphic_quality;
        set => Change(ref m_graphic_quality, value, KEYWORD_GRAPHIC_QUALITY);
    }

    public bool noticeMessage
    {
        get => m_notice_message;
        set => Change(ref m_notice_message, value, KEYWORD_NOTICE_MESSAGE);
    }

    /// <summary>Equipment below this quality stays where it drops.</summary>
    public int pickQuality
    {
        get => m_pick_equip_quality;
        set => Change(ref m_pick_equip_quality, value, PICK_EQUIP_QUALITY);
    }

    public virtual void OnInit()
    {
        // What the player has switched off would else be in the first picture of each scene, and its shaders take a second to compile.
        Scene.Begun += SetSceneQuality;
    }

    public void Init() => LoadPlayerPrefs();

    public void LoadPlayerPrefs()
    {
        m_sound_state = IsOn(KEYWORD_SOUND_STATE);
        m_sound_volume = Preferences.GetFloat(KEYWORD_SOUND_VOLUME, m_sound_volume);
        m_music_state = IsOn(KEYWORD_MUSIC_STATE);
        m_music_volume = Preferences.GetFloat(KEYWORD_MUSIC_VOLUME, m_music_volume);
        m_graphic_quality = Preferences.GetInt(KEYWORD_GRAPHIC_QUALITY, GameGraphicQuality.MIDDLE_QUALITY);
        m_notice_message = IsOn(KEYWORD_NOTICE_MESSAGE);
        m_sceneEffect = IsOn(KEYWORD_SCENE_EFFECT);
        m_sceneShadows = IsOn(KEYWORD_SCENE_SHODOWS);
        m_scenePostprocess = IsOn(KEYWORD_POSTPROCESS);
        m_pick_equip_quality = Preferences.GetInt(PICK_EQUIP_QUALITY);
        SetSceneQuality();
    }

    /// <summary>Gives a scene that has just been loaded the look that the player has set.</summary>
    public void SetSceneQuality()
    {
        SetScenePostprocess();
        SetSceneShadows();
        SetEffectState();
        Screen.Sharpness = m_graphic_quality switch
        {
            GameGraphicQuality.LOW_QUALITY => 0.6f,
            GameGraphicQuality.MIDDLE_QUALITY => 0.8f,
            _ => 1f,
        };
    }

    public void SetScenePostprocess()
    {
        foreach (PostProcessing finish in SceneObject.FindComponents<PostProcessing>())
        {
            finish.Enabled = m_scenePostprocess;
        }
    }

    public void SetSceneShadows()
    {
        foreach (Light light in SceneObject.FindComponents<Light>())
        {
            light.HasShadows = m_sceneShadows;
        }
    }

    public void SetEffectState()
    {
        // Hidden by a scale of 0, since inactive objects could not be found again.
        foreach (SceneObject effect in SceneObject.FindAllWithTag("Effect"))
        {
            effect.Transform.LocalScale = m_sceneEffect ? Vector3.One : Vector3.Zero;
        }
    }

    /// <summary>Remembers which version of the program has been installed; "0" is none that there is.</summary>
    public void SetClientVersion(string installVersion) => Preferences.SetString(KEYWORD_CLIENT_VERSION, installVersion);

    public string GetClientVersion() => Preferences.GetString(KEYWORD_CLIENT_VERSION, "0");

    /// <summary>Whether this is another version than the one remembered.</summary>
    public bool CheckClientVersion(string installVersion) => GetClientVersion() != installVersion;

    private static bool IsOn(string key) => Preferences.GetInt(key, 1) == 1;

    private static void Change<T>(ref T field, T value, string key, Action<T>? apply = null) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }
        field = value;
        switch (value)
        {
            case float number:
                Preferences.SetFloat(key, number);
                break;
            case int number:
                Preferences.SetInt(key, number);
                break;
            case bool isOn:
                Preferences.SetInt(key, isOn ? 1 : 0);
                break;
        }
        apply?.Invoke(value);
    }
}
