using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Sounds;

/// <summary>A held tone, as of a flute or of bowed strings.</summary>
internal sealed class Tone(Node node) : Maker
{
    private const int TableLength = 4096;

    private readonly Shape _shape = new(node);
    // How loud each harmonic is, beginning with the pitch itself.
    private readonly double[] _harmonics = node.ReadAll<double>("harmonics") is { Length: > 0 } harmonics ? harmonics : [1];
    // Semitones over the seconds.
    private readonly Curve _slide = node.Read("slide", new Curve(new CurveKey(0f, 0f)));
    // Times a second, and semitones. It sets in while the tone is held.
    private readonly Vector2 _vibrato = node.Read("vibrato", Vector2.Zero);
    // How many play together, and how many cents they are apart.
    private readonly int _players = node.Read("players", 1);
    private readonly double _apart = node.Read("apart", 8.0);

    public override float[] Play(Note note, Random chance)
    {
        float[] sound = Silence(_shape.LengthOf(note));
        float[] dull = Wave(note.Pitch, brightness: 0.5), bright = Wave(note.Pitch, brightness: 1);
        for (int player = 0; player < _players; player++)
        {
            double place = _players == 1 ? 0 : 2.0 * player / (_players - 1) - 1;
            double pitch = Note.Shift(note.Pitch, place * _apart / 200 + (chance.NextDouble() - 0.5) * 0.02);
            double phase = _players == 1 ? 0 : chance.NextDouble(), sway = chance.NextDouble(), speed = _vibrato.X * (0.9 + 0.2 * chance.NextDouble());
            double step = 0;
            float shine = 0;
            for (int i = 0; i < sound.Length; i++)
            {
                if (i % 32 == 0)
                {
                    double time = (double)i / Tape.Rate, ripple = _vibrato.Y * Math.Min(1, time / 0.6) * Math.Sin(Math.Tau * (speed * time + sway));
                    step = Note.Shift(pitch, _slide.Evaluate((float)time) + ripple) / Tape.Rate;
                    // What is played louder is brighter as well.
                    shine = (float)(_shape.At(time, note) * (0.3 + 0.7 * note.Strength));
                }
                phase = (phase + step) % 1;
                double at = phase * TableLength;
                int k = (int)at;
                float here = dull[k] + shine * (bright[k] - dull[k]), next = dull[k + 1] + shine * (bright[k + 1] - dull[k + 1]);
                sound[i] += here + (float)(at - k) * (next - here);
            }
        }
        double level = 1 / Math.Sqrt(_players);
        for (int i = 0; i < sound.Length; i++)
        {
            sound[i] *= (float)(level * _shape.At((double)i / Tape.Rate, note));
        }
        return sound;
    }

    /// <summary>One swing of the tone, with no more harmonics than can be heard however far it slides.</summary>
    /// <param name="brightness">Below 1, each harmonic loses more of what the recipe gives it than the one before.</param>
    private float[] Wave(double pitch, double brightness)
    {
        double highest = Note.Shift(pitch, 1 + _slide.Keys.Max(static key => key.Value));
        float[] wave = new float[TableLength + 1];
        for (int n = 1; n <= _harmonics.Length && highest * n < 0.45 * Tape.Rate; n++)
        {
            for (int i = 0; i < wave.Length; i++)
            {
                wave[i] += (float)(_harmonics[n - 1] * Math.Pow(brightness, n - 1) * Math.Sin(Math.Tau * n * i / TableLength));
            }
        }
        return wave;
    }
}
