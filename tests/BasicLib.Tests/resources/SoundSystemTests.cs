using Xunit;

namespace Velmora.BasicLib.Tests;

public sealed class SoundSystemTests : IDisposable
{
    // Twenty samples of silence; the table below lets them loop.
    private const string Silence = "716F6166 00000014 01 00BB80 0014 0020 0000000000000000 0000000000000000 0000000000000000";

    private readonly HeadlessHost _host = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("velmora-");
    private readonly SceneObject _eye = new("eye", typeof(Camera));

    public SoundSystemTests()
    {
        for (int id = 1; id < 5; id++)
        {
            File.WriteAllBytes(Path.Combine(_folder.FullName, $"s{id}.qoa"), Convert.FromHexString(Silence.Replace(" ", "")));
        }
        File.WriteAllText(Path.Combine(_folder.FullName, "s5.txt"), "no sound");
        Resources.Folder = _folder.FullName;
    }

    public void Dispose()
    {
        _host.Dispose();
        _folder.Delete(recursive: true);
    }

    private static SoundSystem Sound => SoundSystem.Ins;

    private static AudioSource Music => SceneObject.Find("[BackAudio]")!.GetComponent<AudioSource>()!;

    private static AudioSource Effects => SceneObject.Find("[ObjectAudio]")!.GetComponent<AudioSource>()!;

    private AudioSource Interface => _eye.GetComponent<AudioSource>()!;

    private void Init(bool music = true, bool effects = true) => Sound.Init(music, 0.8f, effects, 0.8f, _eye.GetComponent<Camera>(), new Table());

    private string? Playing(AudioSource source)
    {
        _host.Step();
        _host.Step();
        return source.IsPlaying ? source.Clip!.Name : null;
    }

    [Fact]
    public void Music_plays_on_until_another_is_asked_for()
    {
        Sound.PlayBGSound(1);
        Init();
        Sound.PlayBGSound(1);
        Assert.Equal("s1", Playing(Music));
        Assert.Equal((0.4f, 2f, true, (short)7), (Music.Volume, Music.Pitch, Music.Loop, Music.Priority));
        Sound.SetGameMusicVolume(1f);
        Assert.Equal(0.5f, Music.Volume);
        Sound.PauseBGSound();
        Assert.Null(Playing(Music));
        Sound.ResumeBGSound();
        Assert.Equal("s1", Playing(Music));
        Sound.PlayBGSound(4);
        Assert.Equal("s4", Playing(Music));
        Sound.PlayBGSound(0);
        Assert.Equal("s4", Playing(Music));
        Sound.StopBGSound();
        Assert.Null(Playing(Music));
    }

    [Fact]
    public void Music_that_is_switched_on_is_the_one_asked_for_last()
    {
        Init(music: false);
        Sound.PlayBGSound(1);
        Sound.PlayBGSound(2);
        Assert.Null(Playing(Music));
        Sound.SetGameMusicActive(true);
        Assert.Equal("s2", Playing(Music));
        Sound.SetGameMusicActive(false);
        Assert.Null(Playing(Music));
        Assert.Equal(0f, Music.Volume);
        Sound.SetGameMusicActive(true);
        Assert.Equal("s2", Playing(Music));
    }

    [Fact]
    public void A_clip_that_comes_too_late_is_not_played_instead_of_a_newer_one()
    {
        Init();
        Sound.PlayBGSound(3);
        _host.Step();
        _host.Step();
        Sound.StopBGSound();
        Sound.PlayBGSound(1);
        Sound.PlayBGSound(1);
        Assert.False(Music.IsPlaying, "not the old one once more");
        Sound.PlayBGSound(2);
        // This one is there at once.
        Sound.PlayBGSound(3);
        Assert.Equal("s3", Playing(Music));
        Assert.Equal(0.3f, Music.MinDistance, 5);
    }

    [Fact]
    public void Each_effect_keeps_its_own_values()
    {
        Init();
        Sound.PlayOneShot(1);
        Sound.PlayOneShot(2);
        Sound.PlayOneShot(5);
        _host.Step();
        // Loads end in the order in which they began.
        Assert.Equal(("s2", 3f, 0.4f), (Effects.Clip!.Name, Effects.Pitch, Effects.Volume));
        Assert.True(Effects.IsPlaying);
        Sound.SetGameSFXActive(false);
        Assert.Equal((false, 0f), (Effects.IsPlaying, Effects.Volume));
        Sound.SetGameSFXActive(true);
        Assert.True(Effects.IsPlaying);
        Sound.StopObjectAudio(1);
        Assert.False(Effects.IsPlaying);
    }

    [Fact]
    public void Effects_that_are_switched_off_make_no_sound()
    {
        _eye.AddComponent<AudioSource>();
        Init(effects: false);
        SceneObject monster = new("monster");
        Sound.SetGameSFXVolume(0.6f);
        Sound.PlayUIAudio(1);
        Sound.PlayOneShot(1);
        Sound.PlayObjectAudio(1, monster, false);
        Assert.Null(Playing(Interface));
        Assert.Null(Playing(Effects));
        Assert.Null(monster.GetComponent<AudioSource>());
        Assert.Equal(0f, Interface.Volume);
        Sound.SetGameSFXActive(true);
        Sound.PlayUIAudio(1);
        Assert.Equal("s1", Playing(Interface));
        Assert.Equal(0.3f, Interface.Volume, 5);
        Assert.Single(_eye.Components.OfType<AudioSource>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_object_plays_one_sound_at_a_time(bool hasInterface)
    {
        Sound.Init(true, 1f, true, 0.8f, hasInterface ? _eye.GetComponent<Camera>() : null, new Table());
        SceneObject monster = new("monster");
        Sound.PlayObjectAudio(1, monster, false);
        AudioSource source = monster.GetComponent<AudioSource>()!;
        Assert.Equal("s1", Playing(source));
        Sound.PlayObjectAudio(2, monster, false);
        Assert.Equal("s1", Playing(source));
        Assert.Equal(0.4f, source.Volume);
        Sound.StopObjectAudio(monster);
        Sound.PlayObjectAudio(2, monster, false);
        Assert.Equal("s2", Playing(source));
    }

    [Fact]
    public void After_leaving_a_scene_the_same_music_begins_anew()
    {
        Init();
        Sound.PlayBGSound(1);
        _host.Step();
        _host.Step();
        int requests = BundleAssetCache.GetAsset("s1")!.referenceCount;
        Sound.PlayBGSound(1);
        Assert.Equal(requests, BundleAssetCache.GetAsset("s1")!.referenceCount);
        Sound.Clear();
        Sound.PlayBGSound(1);
        Assert.Equal(requests + 1, BundleAssetCache.GetAsset("s1")!.referenceCount);
        Sound.Destroy();
        _host.Step();
        Assert.Null(SceneObject.Find("[BackAudio]"));
        Sound.PlayBGSound(2);
        Sound.SetGameMusicActive(false);
        Sound.PlayOneShot(1);
        _host.Step();
    }

    [Fact]
    public void Without_a_table_the_game_is_silent()
    {
        Sound.Init(true, 1f, true, 1f, null, null);
        Sound.PlayBGSound(1);
        Sound.PlayOneShot(1);
        Sound.PlayUIAudio(1);
        Sound.SetGameSFXActive(true);
        Assert.Null(Playing(Music));
    }

    /// <summary>Sound n has the clip "sn"; 0 has none.</summary>
    private sealed class Table : ISoundSerializer
    {
        public int GetID(int id) => id;

        public string GetClip(int id) => id == 0 ? "" : $"s{id}";

        public byte GetType(int id) => 0;

        public bool GetLoop(int id) => true;

        public float GetVolume(int id) => 0.5f;

        public float GetPitch(int id) => id + 1f;

        public float GetMinDistance(int id) => id / 10f;

        public float GetMaxDistance(int id) => 100f;

        public short GetPriority(int id) => 7;

        public bool GetMute(int id) => false;

        public float GetSpread(int id) => 0f;

        public float GetPanLevel(int id) => 1f;
    }
}
