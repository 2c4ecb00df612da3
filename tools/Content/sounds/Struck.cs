using System.Numerics;

namespace Velmora.Content.Sounds;

/// <summary>Something solid that was hit: bars, bowls, skins, wood, coins. It rings in a few modes of its own.</summary>
internal sealed class Struck(Node node) : Maker
{
    // Each tone: how many times the pitch it is, how loud, and how long it rings, both compared with the first.
    private readonly Vector3[] _tones = node.ReadAll<Vector3>("tones") is { Length: > 0 } tones ? tones : [Vector3.One];
    private readonly double _decay = node.Read("decay", 0.5);
    // How much shorter high notes are: 0 not at all, 1 half as long for each octave above middle C.
    private readonly double _shortens = node.Read("shortens", 0.0);
    // Milliseconds for which the mallet touches. Soft ones touch longer and wake only the low tones.
    private readonly double _touch = node.Read("touch", 0.5) / 1000;
    // A skin is tighter while it swings far: semitones, and the seconds in which they are gone.
    private readonly Vector2 _bend = node.Read("bend", Vector2.Zero);

    public override float[] Play(Note note, Random chance)
    {
        double decay = _decay * Math.Pow(261.6 / note.Pitch, _shortens), touch = _touch * (1.4 - 0.8 * note.Strength);
        float[] sound = Silence(decay * _tones.Max(tone => tone.Z));
        foreach (Vector3 tone in _tones)
        {
            double pitch = note.Pitch * tone.X, level = tone.Y * Awakens(pitch, touch) / Awakens(note.Pitch, touch);
            if (pitch < 0.45 * Tape.Rate && level > 1e-4)
            {
                Ring(sound, pitch, level, decay * tone.Z, touch);
            }
        }
        return sound;
    }

    /// <summary>How much of a push that takes this long reaches a tone.</summary>
    private static double Awakens(double pitch, double touch) => 1 / (1 + 4 * pitch * pitch * touch * touch);

    private void Ring(float[] sound, double pitch, double level, double decay, double touch)
    {
        const int block = 32;
        double fading = Fading(decay);
        Complex swing = level;
        for (int start = 0; start < sound.Length && level > 1e-5; start += block)
        {
            double bend = _bend.Y > 0 ? _bend.X * Math.Exp(-start / (_bend.Y * Tape.Rate / 3)) : 0;
            Complex turn = Complex.FromPolarCoordinates(fading, Math.Tau * Note.Shift(pitch, bend) / Tape.Rate);
            for (int i = start; i < Math.Min(start + block, sound.Length); i++)
            {
                sound[i] += (float)(swing.Imaginary * Math.Min(1, (i + 1) / (touch * Tape.Rate)));
                swing *= turn;
            }
            level *= Math.Pow(fading, block);
        }
    }
}
