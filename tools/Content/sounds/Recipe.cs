using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Sounds;

/// <summary>A sound as it is described: who plays what, in which room, how loud all of it is.</summary>
internal sealed class Recipe
{
    private readonly List<Part> _parts = [];
    private readonly double _bar;
    private readonly int _bars;
    private readonly bool _loops;
    private readonly double _drift;
    private readonly double _loudness;
    // How many seconds it answers, and how loud in decibels.
    private readonly Vector2 _room;

    public Recipe(Node node, Work work)
    {
        _bar = node.Read("beats", 4) * 60 / node.Read("tempo", 120.0);
        _bars = node.Read("bars", 1);
        _loops = node.Read("loops", false);
        Takes = Math.Max(node.Read("takes", 1), 1);
        _drift = node.Read("drift", 0.0);
        _loudness = node.Read("loudness", -24.0);
        _room = node.Read("room", Vector2.Zero);
        node.ReportUnread();
        foreach (Node child in node.Children)
        {
            if (Maker.Read(child, work) is { } maker)
            {
                _parts.Add(ReadPart(child, maker));
                child.ReportUnread();
            }
        }
    }

    /// <summary>How often it is recorded, each time a little differently.</summary>
    public int Takes { get; }

    public Tape Record(int take)
    {
        Random chance = new(take);
        // Steps of the golden section: no two takes are close to each other, and none follows its neighbour.
        double drift = _drift * (take * 0.618 % 1 - 0.5), loop = _loops ? _bars * _bar : 0;
        Tape tape = new(loop), toRoom = new(loop);
        foreach (Part part in _parts)
        {
            Tape own = Record(part, drift, loop, chance.Next());
            double volume = Decibels.ToFactor(part.Volume - Loudness.Of(own));
            (double left, double right) = (volume * Math.Sqrt(1 - part.Side), volume * Math.Sqrt(1 + part.Side));
            tape.Add(own, left, right);
            toRoom.Add(own, left * part.Room, right * part.Room);
        }
        if (_room.X > 0)
        {
            Room.Answer(toRoom, tape, _room.X, _room.Y);
        }
        Finish.Polish(tape, _loudness);
        return tape;
    }

    private Tape Record(Part part, double drift, double loop, int seed)
    {
        Tape tape = new(loop);
        // In the order of the notes, so that the same recipe always gives the same bytes.
        foreach ((Note note, float[] sound) in part.Notes.AsParallel().AsOrdered().Select((note, i) => Play(part, note, drift, new Random(seed + i))))
        {
            tape.Add(sound, sound, note.At);
        }
        return tape;
    }

    /// <summary>Nobody plays like a clock, and no two notes alike.</summary>
    private (Note Note, float[] Sound) Play(Part part, Note note, double drift, Random chance)
    {
        if (_loops)
        {
            note = note with
            {
                At = note.At + (chance.NextDouble() - 0.5) * 0.01,
                Strength = Math.Min(note.Strength * part.Dynamics.Evaluate((float)(note.At / _bar + 1)) * (0.92 + 0.16 * chance.NextDouble()), 1),
            };
        }
        float[] sound = part.Maker.Play(note with { Pitch = Note.Shift(note.Pitch, drift) }, chance);
        return (note, Array.ConvertAll(sound, sample => (float)(sample * note.Strength)));
    }

    private Part ReadPart(Node node, Maker maker)
    {
        List<Note> notes = [];
        try
        {
            if (node.Has("notes"))
            {
                Vector2Int bars = node.Read("bars", new Vector2Int(1, _bars));
                notes = new Score(_bar).Read(node.Read("notes", ""), bars.X, bars.Y);
            }
            else
            {
                Note note = new(node.Read("at", 0.0), node.Read("length", 0.0), Note.PitchOf(node.Read("pitch", "A4")), node.Read("strength", 0.7));
                Vector3 scatter = node.Read("scatter", Vector3.Zero);
                notes.AddRange(scatter.X > 0 ? Scatter(note, scatter) : [note]);
            }
        }
        catch (FormatException failure)
        {
            node.Report(failure.Message);
        }
        return new Part(
            maker,
            notes,
            node.Read("volume", 0.0),
            Math.Clamp(node.Read("side", 0.0), -1, 1),
            node.Read("room", 1.0),
            node.Read("dynamics", new Curve(new CurveKey(0f, 1f))));
    }

    /// <summary>Many of a kind, as shards that fall: how many, in how many seconds, and by how many semitones they differ. The first come thick and fast.</summary>
    private static IEnumerable<Note> Scatter(Note note, Vector3 scatter)
    {
        Random chance = new((int)scatter.X);
        for (int i = 0; i < scatter.X; i++)
        {
            double place = Math.Pow((i + chance.NextDouble()) / scatter.X, 1.6), shift = (chance.NextDouble() * 2 - 1) * scatter.Z;
            yield return note with { At = note.At + place * scatter.Y, Pitch = Note.Shift(note.Pitch, shift), Strength = note.Strength * (1.1 - place) };
        }
    }

    /// <param name="Volume">In decibels: how loud it is to the ear, compared with the other parts.</param>
    /// <param name="Side">-1 is left, 1 is right.</param>
    /// <param name="Room">How much of it reaches the walls.</param>
    /// <param name="Dynamics">How strongly it is played, over the bars.</param>
    private sealed record Part(Maker Maker, List<Note> Notes, double Volume, double Side, double Room, Curve Dynamics);
}
