using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class SettingScreenTests : IDisposable
{
    private readonly PanelGame _game = new();

    public SettingScreenTests() => API.Setting.Init();

    private static string Settings => $"{API.Setting.musicState} {API.Setting.soundState} {API.Setting.musicVolume} {API.Setting.soundVolume} {API.Setting.pickQuality} "
        + $"{API.Setting.graphicQuality} {API.Setting.scenePostprocess} {API.Setting.sceneShadows}";

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_screen_shows_what_is_set_and_changes_nothing_by_itself()
    {
        (API.Setting.musicState, API.Setting.musicVolume, API.Setting.soundVolume, API.Setting.pickQuality) = (false, 0.25f, 1f, 3);
        // Not what this level would set.
        (API.Setting.graphicQuality, API.Setting.sceneShadows) = (GameGraphicQuality.HIGH_QUALITY, false);
        string before = Settings;
        Open();
        Assert.Equal(before, Settings);
        Assert.Equal(("SettingPanel_Pick3", 2, false, 0.25f), (Find<CTextMesh>("txtPick").text, Find<CToggleGroup>("powerGroup").selectToggleIndex, Find<CToggle>("btnMusic").isOn, Find<CSlider>("SliderMusic").value));
    }

    [Fact]
    public void Each_control_sets_its_own_at_once()
    {
        Open();
        Hands.Tap(Find<CToggle>("btnSFX").SceneObject);
        _game.Settle();
        Find<CSlider>("SliderMusic").value = 0.75f;
        Find<CSlider>("SliderPick").value = 2f;
        Assert.Equal("True False 0.75 0.5 2 1 True True", Settings);
        Assert.Equal("SettingPanel_Pick2", Find<CTextMesh>("txtPick").text);
        foreach ((string level, string expected) in (ReadOnlySpan<(string, string)>)[("High", "2 True True"), ("Middle", "1 False True"), ("Low", "0 False False"), ("High", "2 True True")])
        {
            Hands.Tap(Find<CToggle>("powerGroup/" + level).SceneObject);
            _game.Settle();
            Assert.EndsWith(expected, Settings);
        }
    }

    private static T Find<T>(string path) where T : Component => PanelGame.Find("SettingPanel", "Root/" + path).GetComponent<T>()!;

    private void Open()
    {
        API.UIService.Open<SettingPanelService>(null);
        _game.Settle();
    }
}
