using System.Text.RegularExpressions;
using Velmora.Content.Check;
using Velmora.Content.Sounds;
using Velmora.Engine;

namespace Velmora.Content.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Workshop _shop = new();

    public void Dispose()
    {
        _shop.Dispose();
        _host.Dispose();
    }

    private AudioClip Play(string recipe)
    {
        _shop.Write("sounds/Try.xml", recipe);
        Assert.DoesNotContain(_shop.Build(), line => line.Contains("error"));
        return Resources.Load<AudioClip>("sounds/Try")!;
    }

    /// <summary>How much there is of a tone in the first half second.</summary>
    private static double LevelOf(Tape tape, double pitch)
    {
        (double sin, double cos) = (0, 0);
        for (int i = 0; i < Math.Min(tape.Length, Tape.Rate / 2); i++)
        {
            double turn = Math.Tau * pitch * i / Tape.Rate;
            (sin, cos) = (sin + tape.Left[i] * Math.Sin(turn), cos + tape.Left[i] * Math.Cos(turn));
        }
        return Math.Sqrt(sin * sin + cos * cos);
    }

    [Theory]
    [InlineData("<Pluck pitch='Bb3' decay='2'/>", 233.08)]
    [InlineData("<Struck pitch='F#4' decay='2'/>", 369.99)]
    [InlineData("<Tone pitch='A4' length='1'/>", 440)]
    [InlineData("<Noise length='1' band='0:1000' width='0.02'/>", 1000)]
    [InlineData("<Bell pitch='A4'/>", 880)]
    public void Instruments_sound_at_their_pitch_and_loudness(string instrument, double pitch)
    {
        _shop.Write("sounds/instruments/Bell.xml", "<Instrument><Struck shift='12' decay='2'/></Instrument>");
        Tape tape = Assert.Single(Tape.Of(Play($"<Sound loudness='-22'>{instrument}</Sound>")));
        Assert.All([-1.0, -0.5, 0.5, 1.0], away => Assert.True(LevelOf(tape, pitch) > 1.5 * LevelOf(tape, Note.Shift(pitch, away))));
        Assert.InRange(Loudness.OfLoudest(tape), -22.5, -21.5);
        Assert.Null(Resources.Load("sounds/instruments/Bell"));
    }

    [Fact]
    public void A_loop_lasts_as_long_as_its_bars_and_its_end_is_heard_in_its_beginning()
    {
        AudioClip clip = Play("<Sound loops='true' tempo='120' beats='3' bars='2' room='0.4,-12'><Struck decay='1' notes='| . | . . C5! |'/></Sound>");
        Assert.Equal(3f, clip.Seconds, 4);
        float[] sound = Tape.Of(clip)[0].Left;
        Assert.True(sound[..4800].Max() > 3 * sound[(Tape.Rate * 2)..(Tape.Rate * 2 + 4800)].Max());
        Assert.Empty(ContentCheck.Run(_shop.Sources, _shop.Packaged));
    }

    [Fact]
    public void Takes_differ_and_building_again_changes_nothing()
    {
        const string recipe = "<Sound takes='3' drift='1'><Pluck pitch='A3' decay='0.2'/><Noise/></Sound>";
        AudioClip clip = Play(recipe);
        byte[] first = File.ReadAllBytes(Path.Combine(_shop.Packaged, "sounds/Try.qoa"));
        Assert.Equal(3, Tape.Of(clip).Select(take => string.Join(',', take.Left)).Distinct().Count());
        Play(recipe + " ");
        Assert.Equal(first, File.ReadAllBytes(Path.Combine(_shop.Packaged, "sounds/Try.qoa")));
    }

    [Theory]
    [InlineData("| A4 | . A4 |", "0-2 3-4 4-6 7-8")]
    [InlineData("A4 - . A4!", "0-1 1.5-2 2-3 3.5-4 4-5 5.5-6 6-7 7.5-8")]
    [InlineData("| A4 | %", "0-2 2-4 4-6 6-8")]
    [InlineData("| . A4 | - | . | .", "1-4")]
    [InlineData("| (A4)_A4 . | A4+C5 . | %2", "0-0.5 0.5-1 2-3 2-3 4-4.5 4.5-5 6-7 6-7")]
    public void Notes_share_their_bar(string text, string expected) =>
        Assert.Equal(expected, string.Join(' ', new Score(2).Read(text, 1, 4).Select(note => $"{note.At}-{note.At + note.Length}")));

    [Fact]
    public void The_examples_for_sounds_can_be_heard()
    {
        string text = File.ReadAllText(Path.Combine(Project.Content, "README.md"));
        string[] examples = [.. Regex.Matches(text[text.IndexOf("## Sounds", StringComparison.Ordinal)..], "```xml\n(.*?)```", RegexOptions.Singleline).Select(match => match.Groups[1].Value)];
        Assert.Equal(2, examples.Length);
        foreach (string instrument in (string[])["Marimba", "Dum"])
        {
            _shop.Write($"sounds/instruments/{instrument}.xml", File.ReadAllText(Path.Combine(Project.Content, $"sounds/instruments/{instrument}.xml")));
        }
        Assert.All(examples, example => Assert.InRange(Play(example).Seconds, 0.05f, 21f));
    }

    [Fact]
    public void Mistakes_are_told_with_their_place()
    {
        _shop.Write("sounds/Bad.xml", """
            <Sound loud="3">
              <Harmonica/>
              <Pluck pitch="H4"/>
              <Tone notes="| A4 | %3 |"/>
              <Struck tones="1,2"/>
              <Noise colour="pink"/>
              <Tone notes="| A4_ |"/>
            </Sound>
            """);
        _shop.Write("sounds/Empty.xml", "<Sound/>");
        Assert.Equal(
            ["Bad.xml(1)", "Bad.xml(2)", "Bad.xml(3)", "Bad.xml(4)", "Bad.xml(5)", "Bad.xml(6)", "Bad.xml(7)", "Empty.xml(1)"],
            _shop.Build()[..^1].Select(line => line.Split(": error")[0].Replace("content/sounds/", "")).Order());
    }

    [Theory]
    [InlineData(0.00001f, 1, "it is silent.")]
    [InlineData(1.5f, 1, "it clips")]
    [InlineData(0.5f, 0.9975, "it jumps")]
    [InlineData(0.5f, 1, null)]
    public void The_check_hears_what_is_wrong(float volume, double seconds, string? fault)
    {
        Tape tape = new();
        float[] tone = [.. Enumerable.Range(0, (int)(seconds * Tape.Rate)).Select(i => volume * (float)Math.Sin(Math.Tau * 100 * i / Tape.Rate))];
        tape.Add(tone, tone, 0);
        _shop.Write("sounds/Recorded.qoa", "");
        File.WriteAllBytes(Path.Combine(_shop.Sources, "sounds/Recorded.qoa"), SoundWriter.Write(tape));
        _shop.Build();
        IReadOnlyCollection<string> found = ContentCheck.Run(_shop.Sources, _shop.Packaged);
        Assert.Equal(fault is null ? 0 : 1, found.Count);
        Assert.All(found, line => Assert.StartsWith($"content/sounds/Recorded.qoa: {fault}", line));
    }
}
