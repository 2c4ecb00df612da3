using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The player's settings. Each control writes its own at once; the panel keeps none.</summary>
public class SettingPanel() : SharpIPanel("SettingPanel")
{
    /// <summary>The player wants to log in anew.</summary>
    public const int BACK_LOGIN_SCENE = 1000;

    private CToggle? m_togBtnMusic;
    private CToggle? m_togBtnSFX;
    private CSlider? m_sliderMusic;
    private CSlider? m_sliderSfx;
    private CTextMesh? m_txtPick;
    private CSlider? m_sliSliderPick;
    private CButton? m_btnClose;
    private CButton? m_btnBackLogin;
    private CToggleGroup? m_tgppowerGroup;

    public override void OnStart()
    {
        m_togBtnMusic = GetChild<CToggle>("Root/btnMusic");
        m_togBtnSFX = GetChild<CToggle>("Root/btnSFX");
        m_sliderMusic = GetChild<CSlider>("Root/SliderMusic");
        m_sliderSfx = GetChild<CSlider>("Root/SliderSfx");
        m_txtPick = GetChild<CTextMesh>("Root/txtPick");
        m_sliSliderPick = GetChild<CSlider>("Root/SliderPick");
        m_btnClose = BindButtonClick("Root/btnClose", OnClickClose);
        m_btnBackLogin = BindButtonClick("Root/btnBackLogin", OnClickBackLogin);
        m_tgppowerGroup = GetChild<CToggleGroup>("Root/powerGroup");
        m_tgppowerGroup!.OnNotifyToggleOnEvent.Add(OnPowerChangeHandler);
        m_togBtnMusic!.onValueChanged.Add(OnMusicStateHandler);
        m_togBtnSFX!.onValueChanged.Add(OnSoundStateHandler);
        m_sliderMusic!.onValueChanged.Add(OnMusicVolumeHandler);
        m_sliderSfx!.onValueChanged.Add(OnSoundVolumeHandler);
        m_sliSliderPick!.onValueChanged.Add(OnPickQualityHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        SettingManager setting = API.Setting;
        m_togBtnMusic!.isOn = setting.musicState;
        m_togBtnSFX!.isOn = setting.soundState;
        m_sliderMusic!.value = setting.musicVolume;
        m_sliderSfx!.value = setting.soundVolume;
        m_sliSliderPick!.value = setting.pickQuality;
        ShowPickQuality();
        m_tgppowerGroup!.SetIndex(setting.graphicQuality);
    }

    public override void OnDestroy()
    {
        // A panel that has never been loaded has no controls.
        if (m_tgppowerGroup != null)
        {
            m_togBtnMusic!.onValueChanged.Remove(OnMusicStateHandler);
            m_togBtnSFX!.onValueChanged.Remove(OnSoundStateHandler);
            m_sliderMusic!.onValueChanged.Remove(OnMusicVolumeHandler);
            m_sliderSfx!.onValueChanged.Remove(OnSoundVolumeHandler);
            m_sliSliderPick!.onValueChanged.Remove(OnPickQualityHandler);
            m_tgppowerGroup.OnNotifyToggleOnEvent.Remove(OnPowerChangeHandler);
        }
        UnBindButtonClick(m_btnClose, OnClickClose);
        UnBindButtonClick(m_btnBackLogin, OnClickBackLogin);
        base.OnDestroy();
    }

    private static void OnMusicStateHandler(bool isOn) => API.Setting.musicState = isOn;

    private static void OnSoundStateHandler(bool isOn) => API.Setting.soundState = isOn;

    private static void OnMusicVolumeHandler(float volume) => API.Setting.musicVolume = volume;

    private static void OnSoundVolumeHandler(float volume) => API.Setting.soundVolume = volume;

    private void OnPickQualityHandler(float value)
    {
        API.Setting.pickQuality = (int)value;
        ShowPickQuality();
    }

    private void ShowPickQuality() => m_txtPick!.text = API.Text.GetUIString("SettingPanel_Pick" + StringUtils.ToStringNonAlloc(API.Setting.pickQuality));

    private static void OnPowerChangeHandler(CToggle toggle)
    {
        SettingManager setting = API.Setting;
        int quality = toggle.ToggleIndex;
        if (quality == setting.graphicQuality || quality is < GameGraphicQuality.LOW_QUALITY or > GameGraphicQuality.HIGH_QUALITY)
        {
            return;
        }
        setting.graphicQuality = quality;
        setting.scenePostprocess = quality == GameGraphicQuality.HIGH_QUALITY;
        setting.sceneShadows = quality != GameGraphicQuality.LOW_QUALITY;
        setting.SetSceneQuality();
        switch (quality)
        {
            case GameGraphicQuality.LOW_QUALITY:
                ResolutionUtils.UseLowResolution();
                break;
            case GameGraphicQuality.MIDDLE_QUALITY:
                ResolutionUtils.UseMiddleResolution();
                break;
            default:
                ResolutionUtils.UseHighResolution();
                break;
        }
    }

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void OnClickBackLogin() => DispatchEvent(BACK_LOGIN_SCENE, null);
}
