namespace Velmora.Content.Sounds;

/// <summary>The envelope of a sustained sound: it swells, stays as long as the note is held, and fades.</summary>
internal readonly struct Shape(Node node)
{
    private readonly double _attack = node.Read("attack", 0.002);
    private readonly double _decay = node.Read("decay", 0.1);
    // For how long it stays whatever the note is; a nail on a string makes its noise only once.
    private readonly double? _hold = node.Has("hold") ? node.Read("hold", 0.0) : null;

    /// <summary>How long the whole lasts, in seconds.</summary>
    public double LengthOf(Note note) => Stays(note) + _decay;

    public double At(double time, Note note)
    {
        double rise = time < _attack ? 0.5 - 0.5 * Math.Cos(Math.PI * time / _attack) : 1;
        double gone = (time - Stays(note)) / _decay;
        // A fall by 60 decibels, which ends in silence.
        return gone <= 0 ? rise : rise * Math.Exp(-6.9 * gone) * Math.Min(1, (1 - gone) * 8);
    }

    private double Stays(Note note) => Math.Max(_hold ?? note.Length, _attack);
}
