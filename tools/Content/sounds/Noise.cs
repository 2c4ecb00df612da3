using Velmora.Engine;

namespace Velmora.Content.Sounds;

/// <summary>Air, sand and everything that rushes, cracks or trickles: noise of which only a band is left.</summary>
internal sealed class Noise(Node node) : Maker
{
    private readonly Shape _shape = new(node);
    // The middle of the band in hertz, over the seconds.
    private readonly Curve _band = node.Read("band", new Curve(new CurveKey(0f, 2000f)));
    // The band is then a multiple of the note's pitch.
    private readonly bool _isTuned = node.Read("tuned", false);
    // In octaves.
    private readonly double _width = node.Read("width", 1.0);
    // How many grains fall in a second; none for an even rush.
    private readonly double _grains = node.Read("grains", 0.0);

    public override float[] Play(Note note, Random chance)
    {
        float[] sound = Silence(_shape.LengthOf(note));
        // Sharp noise is short of energy; this keeps narrow bands and scarce grains about as loud as others.
        double level = 0.5 / Math.Sqrt(Math.Min(_width, 4)) * (_grains > 0 ? Math.Sqrt(Math.Max(1, Tape.Rate / _grains / 20)) : 1);
        Band first = new(), second = new();
        for (int i = 0; i < sound.Length; i++)
        {
            double time = (double)i / Tape.Rate;
            if (i % 32 == 0)
            {
                double middle = Math.Clamp(_band.Evaluate((float)time) * (_isTuned ? note.Pitch : 1), 20, 20_000);
                first.Tune(middle, _width);
                second.Tune(middle, _width);
            }
            double grain = _grains == 0 || chance.NextDouble() * Tape.Rate < _grains ? chance.NextDouble() * 2 - 1 : 0;
            sound[i] = (float)(second.Pass(first.Pass(grain)) * level * _shape.At(time, note));
        }
        return sound;
    }
}
