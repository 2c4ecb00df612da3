namespace Velmora.Content.Sounds;

/// <summary>Synthesizes the notes of an instrument.</summary>
internal abstract class Maker
{
    /// <summary>The sound of a note, one channel of <see cref="Tape.Rate"/> samples a second. Called on any thread.</summary>
    public abstract float[] Play(Note note, Random chance);

    /// <summary>Makes what the element is named after: one of these classes, or an instrument that is described below sounds/instruments/.</summary>
    public static Maker? Read(Node node, Work work)
    {
        if (Simple(node) is { } maker)
        {
            return maker;
        }
        string source = $"{Sounds.Instruments}{node.Name}.xml";
        if (!work.Has(source))
        {
            node.Report($"There is no instrument '{node.Name}'.");
            return null;
        }
        return Node.Open(source, work) is { } instrument ? new Instrument(instrument) : null;
    }

    /// <summary>What all instruments are made of.</summary>
    protected static Maker? Simple(Node node) => node.Name switch
    {
        "Pluck" => new Pluck(node),
        "Struck" => new Struck(node),
        "Tone" => new Tone(node),
        "Noise" => new Noise(node),
        _ => null,
    };

    protected static float[] Silence(double seconds) => new float[(int)(seconds * Tape.Rate) + 1];

    /// <summary>The factor by which a sound shrinks with each sample when it takes these seconds to fall by 60 decibels.</summary>
    protected static double Fading(double seconds) => Math.Pow(0.001, 1 / (Math.Max(seconds, 1e-4) * Tape.Rate));
}
