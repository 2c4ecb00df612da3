using Xunit;

namespace Velmora.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly AudioSource _source = new SceneObject("radio").AddComponent<AudioSource>();

    public void Dispose() => _host.Dispose();

    /// <summary>A sound that is one and the same number for a while.</summary>
    private static AudioClip Level(float level, float seconds = 0.5f) =>
        new(new Take([.. Enumerable.Repeat((short)(level * 32768f), (int)(seconds * Mixer.Rate))], 1, Mixer.Rate));

    /// <summary>What the device gets for the next moment: the left side.</summary>
    private static float[] Listen(float seconds = 0.01f)
    {
        float[] output = new float[(int)(seconds * Mixer.Rate) * 2];
        Mixer.Mix(output);
        return [.. output.Where(static (_, i) => i % 2 == 0)];
    }

    [Fact]
    public void Without_a_device_sounds_end_by_the_clock()
    {
        _source.Play();
        Assert.False(_source.IsPlaying, "nothing to play");
        _source.Clip = Level(0.5f);
        Assert.False(_source.IsPlaying);
        _source.Play();
        _source.Clip = Level(0.5f, 9f);
        _source.Clip = null;
        _host.Run(0.45f);
        Assert.True(_source.IsPlaying);
        _source.Pause();
        _host.Run(1f);
        Assert.False(_source.IsPlaying);
        _source.UnPause();
        Assert.True(_source.IsPlaying);
        _host.Run(0.1f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Loops_go_on_and_faster_sounds_end_sooner()
    {
        (_source.Clip, _source.Loop) = (Level(0.5f), true);
        _source.Play();
        _host.Run(3.2f);
        Assert.True(_source.IsPlaying);
        (_source.Loop, _source.Pitch) = (false, 2f);
        _host.Run(0.1f);
        Assert.True(_source.IsPlaying);
        _host.Run(0.1f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Sounds_overlap_and_each_keeps_its_own_volume()
    {
        (_source.Clip, _source.Volume) = (Level(0.25f), 7f);
        _source.Play();
        Assert.Equal(1f, _source.Volume);
        _source.PlayOneShot(Level(0.25f));
        _source.Volume = 0.5f;
        _source.PlayOneShot(Level(0.5f));
        float[] heard = Listen();
        Assert.Equal(0.125f + 0.25f + 0.25f, heard[0], 3);
        _source.Mute = true;
        Listen();
        Assert.Equal(0.25f + 0.25f, Listen()[0], 3);
        _source.Stop();
        Listen();
        Assert.Equal(0f, Listen().Max());
    }

    [Fact]
    public void Nothing_clicks_and_nothing_gets_too_loud()
    {
        _source.Clip = Level(0.9f, 9f);
        List<float> heard = [];
        foreach (Action act in new Action[]
        {
            _source.Play, () => _source.Volume = 0.2f, _source.Pause, _source.UnPause, () => _source.Mute = true,
            () => (_source.Mute, _source.Volume) = (false, 1f), () => _source.SceneObject.SetActive(false),
        })
        {
            act();
            heard.AddRange(Listen(0.03f));
        }
        Assert.Equal(0.9f, heard[0], 3);
        Assert.Equal(0f, heard[^1]);
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, -0.01f, 0.01f));
        _source.SceneObject.SetActive(true);
        _source.PlayOneShot(Level(0.9f));
        _source.PlayOneShot(Level(0.9f));
        Assert.InRange(Listen().Max(), 0.99f, 1f);
    }

    [Fact]
    public void A_crowd_that_strikes_at_once_is_no_louder_than_a_few()
    {
        AudioClip blow = Level(0.1f);
        _source.PlayOneShot(Level(0.1f));
        for (int i = 0; i < 60; i++)
        {
            _source.PlayOneShot(blow);
        }
        // The other sound, and 3 dB more than one blow.
        Assert.Equal(0.1f + 1.41f * 0.1f, Listen(0.06f)[^1], 3);
        _source.PlayOneShot(blow);
        Assert.Equal(0.1f + 2.41f * 0.1f, Listen()[^1], 3);
    }

    [Fact]
    public void What_begins_anew_at_once_is_as_loud_as_before()
    {
        _source.Clip = Level(0.5f);
        _source.Play();
        Listen();
        _source.Play();
        Assert.Equal(0.5f, Listen(0.02f)[^1], 3);
    }

    [Fact]
    public void Music_passes_into_other_music()
    {
        (_source.Clip, _source.Loop) = (Level(0.5f, 9f), true);
        _source.Play();
        Listen();
        _source.Clip = Level(0.25f, 9f);
        _source.Play();
        Assert.InRange(Listen(0.2f)[^1], 0.5f, 0.7f);
        Assert.Equal(0.25f, Listen(0.8f)[^1], 3);
    }

    [Fact]
    public void The_least_important_are_not_heard_but_go_on()
    {
        (_source.Priority, _source.Clip) = (200, Level(0.5f));
        _source.Play();
        AudioSource crowd = new SceneObject("crowd").AddComponent<AudioSource>();
        crowd.Volume = 1f / 64f;
        for (int i = 0; i < 32; i++)
        {
            crowd.PlayOneShot(Level(1f / 2f, 0.1f));
        }
        Assert.Equal(0.25f, Listen(0.05f).Max(), 3);
        Listen(0.05f);
        Assert.Equal(0.5f, Listen()[^1], 3);
        Listen(0.4f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_place_in_the_world_counts_only_where_it_should()
    {
        new SceneObject("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        _source.Transform.Position = new(4, 0, 0);
        _source.Clip = Level(0.8f);
        _source.Play();
        Assert.Equal(0.8f, Listen()[^1], 3);
        (_source.PanLevel, _source.Spread) = (1f, 180f);
        _host.Step();
        Assert.Equal(0.2f, Listen()[^1], 3);
        _source.Spread = 0f;
        _host.Step();
        Assert.Equal(0f, Listen()[^1], 3);
    }

    [Fact]
    public void Takes_come_in_turn_at_their_own_rate()
    {
        Take first = new([8192, 0, 8192, 0, 8192, 0], 2, Mixer.Rate), second = new([16384, 16384, 16384, 16384], 1, Mixer.Rate / 2);
        _source.Clip = new AudioClip(first, second);
        _source.Play();
        Assert.Equal([0.25f, 0.25f, 0.25f, 0f], Listen()[..4]);
        _source.Play();
        float[] heard = Listen();
        Assert.Equal([0.5f, 0.5f, 0f], [heard[0], heard[6], heard[8]]);
    }

    // Four samples in one slice: 1, 3, 5 and 7 of 32768, where 0 was expected each time.
    private const string FourSamples = "716F6166 00000004 01 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000";

    [Fact]
    public void A_file_holds_the_takes_of_a_sound()
    {
        using PackagedFiles files = new();
        files.Add("drip.qoa", Convert.FromHexString((FourSamples + FourSamples).Replace(" ", "")));
        AudioClip clip = Resources.Load<AudioClip>("drip")!;
        Assert.Equal(4f / 48000f, clip.Seconds);
        Assert.All(clip.Takes, static take => Assert.Equal([1, 3, 5, 7], Enumerable.Range(0, take.Length).Select(at => take[at, 0])));
        Assert.Equal(2, clip.Takes.Length);
    }

    [Theory]
    [InlineData("")]
    [InlineData("52494646 00000004 01 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000")]
    [InlineData("716F6166 00000018 01 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000")]
    [InlineData("716F6166 7FFFFFFF 01 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000")]
    [InlineData("716F6166 FFFFFFFF 01 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000")]
    [InlineData("716F6166 00000004 00 00BB80 0004 0020 0000000000000000 0000000000000000 00A6000000000000")]
    [InlineData(FourSamples + "716F6166")]
    public void A_damaged_file_is_told_and_gives_no_sound(string bytes)
    {
        using PackagedFiles files = new();
        using LogLines log = new();
        files.Add("drip.qoa", Convert.FromHexString(bytes.Replace(" ", "")));
        Assert.Null(Resources.Load<AudioClip>("drip"));
        Assert.StartsWith("drip.qoa: it cannot be read: ", Assert.Single(log.Take()));
    }

    [Fact]
    public void Playing_allocates_nothing_and_no_sound_cuts_another_short()
    {
        float[] output = new float[960];
        AudioClip blow = Level(0.1f, 0.015f);
        (_source.Clip, _source.Loop) = (Level(0.5f), true);
        _source.Play();
        long before = 0;
        float least = 1f;
        for (int i = 0; i < 20; i++)
        {
            // After the first few, voices that have fallen silent play the next blows.
            before = i == 10 ? GC.GetAllocatedBytesForCurrentThread() : before;
            _source.PlayOneShot(blow);
            Mixer.Mix(output);
            least = i == 0 ? least : MathF.Min(least, output[0]);
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(0.5f + 1.41f * 0.1f, least, 3);
    }
}
