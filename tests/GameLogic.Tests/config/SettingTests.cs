using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SettingTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    [Fact]
    public void Settings_survive_a_restart()
    {
        using (HeadlessHost host = new(home: _home))
        {
            API.Setting.Init();
            Assert.Equal("True 0.5 True 0.5 True True True 1 True 0", Describe());
            API.Setting.soundState = false;
            API.Setting.soundVolume = 0.3f;
            API.Setting.musicVolume = 1f;
            API.Setting.scenePostprocess = false;
            API.Setting.graphicQuality = GameGraphicQuality.HIGH_QUALITY;
            API.Setting.noticeMessage = false;
            API.Setting.pickQuality = 3;
            API.Setting.SetClientVersion("1.2");
        }
        using (HeadlessHost host = new(home: _home))
        {
            API.Setting.Init();
            Assert.Equal("False 0.3 True 1 True False True 2 False 3", Describe());
            Assert.Equal((false, true), (API.Setting.CheckClientVersion("1.2"), API.Setting.CheckClientVersion("1.3")));
            Assert.Equal(0, Preferences.GetInt("game_sound_state", -1));
            Preferences.SetInt("game_music_state", 2);
            API.Setting.Init();
            Assert.False(API.Setting.musicState);
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ \"game_sound_state\": ")]
    [InlineData("{ \"game_sound_state\": \"loud\", \"game_sound_volume\": \"half\" }")]
    public void A_damaged_file_gives_the_defaults_and_new_settings_are_kept(string content)
    {
        File.WriteAllText($"{_home}/preferences.json", content);
        using (HeadlessHost host = new(home: _home))
        {
            API.Setting.Init();
            Assert.Equal("True 0.5 True 0.5 True True True 1 True 0", Describe());
            API.Setting.pickQuality = 2;
        }
        using (HeadlessHost host = new(home: _home))
        {
            API.Setting.Init();
            Assert.Equal(2, API.Setting.pickQuality);
        }
    }

    [Fact]
    public void The_scene_follows_the_settings()
    {
        using HeadlessHost host = new(home: _home);
        Light light = new SceneObject("Sun").AddComponent<Light>();
        PostProcessing finish = new SceneObject("Camera").AddComponent<PostProcessing>();
        SceneObject effect = new("Sparks") { Tag = "Effect" };
        effect.Transform.LocalScale = new Vector3(3f);
        API.Setting.Init();
        Assert.Equal((true, true, Vector3.One), (light.HasShadows, finish.Enabled, effect.Transform.LocalScale));
        API.Setting.sceneShadows = API.Setting.scenePostprocess = API.Setting.sceneEffect = false;
        Assert.Equal((false, false, Vector3.Zero), (light.HasShadows, finish.Enabled, effect.Transform.LocalScale));
        API.Setting.sceneShadows = API.Setting.scenePostprocess = API.Setting.sceneEffect = true;
        Assert.Equal((true, true, Vector3.One), (light.HasShadows, finish.Enabled, effect.Transform.LocalScale));
    }

    [Fact]
    public void The_first_picture_of_a_scene_has_nothing_that_is_switched_off()
    {
        using HeadlessHost host = new(home: _home);
        API.Setting.Init();
        API.Setting.sceneShadows = API.Setting.scenePostprocess = false;
        Scene.LoadAsync("Resources/Scenes/Login");
        Assert.True(host.RunUntil(static () => SceneObject.FindComponents<Light>().Count > 0));
        View[] views = [.. App.Picture.Views.ToArray().Where(static view => view.Meshes.Count > 0)];
        Assert.NotEmpty(views);
        Assert.All(views, static view => Assert.Equal((false, null), (view.Lighting.HasShadows, view.Finish)));
    }

    [Fact]
    public void Sounds_follow_the_settings()
    {
        using TableGame game = new(("Sound", "id,clip,type,loop,volume,pitch,minDistance,maxDistance,priority,mute,spread,panLevel\n1,silence,0,true,0.5,1,0,0,0,false,0,0"));
        SoundSerializer table = API.Serializer.GetSerializer<SoundSerializer>()!;
        // Twenty samples of nothing.
        File.WriteAllBytes($"{_home}/silence.qoa", Convert.FromHexString("716F616600000014" + "0100BB8000140020" + new string('0', 48)));
        Resources.Folder = _home;
        API.Setting.Init();
        API.Sound.Init(API.Setting.musicState, API.Setting.musicVolume, API.Setting.soundState, API.Setting.soundVolume, null, table);
        API.Sound.PlayBGSound(1);
        API.Sound.PlayOneShot(1);
        game.Host.Step();
        game.Host.Step();
        Assert.Equal((0.25f, 0.25f), (Volume("[BackAudio]"), Volume("[ObjectAudio]")));
        (API.Setting.musicVolume, API.Setting.soundVolume) = (1f, 0.8f);
        Assert.Equal((0.5f, 0.4f), (Volume("[BackAudio]"), Volume("[ObjectAudio]")));
        API.Setting.musicState = false;
        Assert.Equal((0f, 0.4f), (Volume("[BackAudio]"), Volume("[ObjectAudio]")));
        (API.Setting.musicState, API.Setting.soundState) = (true, false);
        Assert.Equal((0.5f, 0f), (Volume("[BackAudio]"), Volume("[ObjectAudio]")));

        static float Volume(string source) => SceneObject.Find(source)!.GetComponent<AudioSource>()!.Volume;
    }

    private static string Describe()
    {
        SettingManager now = API.Setting;
        return FormattableString.Invariant(
            $"{now.soundState} {now.soundVolume} {now.musicState} {now.musicVolume} {now.sceneEffect} {now.scenePostprocess} {now.sceneShadows} {now.graphicQuality} {now.noticeMessage} {now.pickQuality}");
    }
}
