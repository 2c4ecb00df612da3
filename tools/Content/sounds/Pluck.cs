using System.Numerics;

namespace Velmora.Content.Sounds;

/// <summary>
/// A plucked string, by Karplus-Strong synthesis: the push that the finger gives it runs to and fro in a delay line, and a
/// little is lost each time, more of the high tones than of the low ones.
/// </summary>
internal sealed class Pluck(Node node) : Maker
{
    // The tone for which the decay of the brightness is given.
    private const double Bright = 4000;

    private readonly double _decay = node.Read("decay", 3.0);
    private readonly double _shine = node.Read("shine", 0.5);
    // Where the string is plucked, as a part of its length.
    private readonly double _place = node.Read("place", 0.2);
    // The brightest tone that a strong pluck wakes, in hertz.
    private readonly double _touch = node.Read("touch", 5000.0);
    // How many strings are plucked together, and how many cents they are apart.
    private readonly int _strings = node.Read("strings", 1);
    private readonly double _apart = node.Read("apart", 3.0);
    // What the wood adds: hertz, how loud, and for how many seconds.
    private readonly Vector3[] _body = node.ReadAll<Vector3>("body");
    // The seconds in which the string falls silent when the note ends; 0 lets it ring.
    private readonly double _damping = node.Read("damping", 0.0);

    public override float[] Play(Note note, Random chance)
    {
        float[] sound = Silence(_damping > 0 ? Math.Min(_decay, note.Length + _damping) : _decay);
        for (int i = 0; i < _strings; i++)
        {
            double place = _strings == 1 ? 0 : (double)i / (_strings - 1) - 0.5;
            Swing(sound, Note.Shift(note.Pitch, place * _apart / 100), note.Strength, chance);
        }
        Resound(sound);
        for (int i = 0; i < sound.Length; i++)
        {
            double gone = _damping > 0 ? Math.Max(0, (double)i / Tape.Rate - note.Length) / _damping : 0;
            sound[i] *= (float)(Math.Exp(-6.9 * gone) * Math.Min(1, (sound.Length - i) / 500.0));
        }
        return sound;
    }

    private void Swing(float[] sound, double pitch, double strength, Random chance)
    {
        double period = Tape.Rate / pitch;
        // A filter of three taps takes one sample of the way, another one takes the rest that is no whole number.
        int length = (int)(period - 1.5);
        double rest = period - 1 - length, allpass = (1 - rest) / (1 + rest);
        (double side, double middle) = Losses(pitch);

        double[] push = Push((int)Math.Round(period), strength, chance), line = new double[length];
        double a = 0, b = 0, before = 0, after = 0;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            double back = line[at], lost = side * (back + b) + middle * a;
            (a, b) = (back, a);
            after = allpass * (lost - after) + before;
            before = lost;
            double swing = after + (i < push.Length ? push[i] : 0);
            line[at] = swing;
            sound[i] += (float)swing;
        }
    }

    /// <summary>The filter that makes the pitch and the bright tones fade in their times.</summary>
    private (double Side, double Middle) Losses(double pitch)
    {
        double low = Math.Cos(Math.Tau * pitch / Tape.Rate), high = Math.Cos(Math.Tau * Math.Max(Bright, 3 * pitch) / Tape.Rate);
        double keepsLow = Math.Pow(0.001, 1 / (pitch * _decay)), ratio = Math.Pow(0.001, 1 / (pitch * _shine)) / keepsLow;
        double straight = Math.Clamp((ratio * low - high) / (1 - high - ratio * (1 - low)), 0.5, 1);
        double all = keepsLow / (straight + (1 - straight) * low);
        return (all * (1 - straight) / 2, all * straight);
    }

    /// <summary>How the string stands when it is let go: with a corner where the finger was, rounded by the fingertip.</summary>
    private double[] Push(int period, double strength, Random chance)
    {
        double place = Math.Clamp(_place + (chance.NextDouble() - 0.5) * 0.03, 0.02, 0.5);
        double softness = Math.Exp(-Math.Tau * _touch * (0.25 + 0.75 * strength) / Tape.Rate), first = 0, second = 0;
        double[] push = new double[period];
        // The second round begins with what the first has left, as on a string that swings already.
        for (int i = 0; i < 2 * period; i++)
        {
            double corner = (i % period < place * period ? 1 - place : -place) + (chance.NextDouble() - 0.5) * 0.1;
            first = corner + softness * (first - corner);
            second = first + softness * (second - first);
            push[i % period] = second;
        }
        return push;
    }

    private void Resound(float[] sound)
    {
        float[] strings = [.. sound];
        foreach (Vector3 tone in _body)
        {
            Complex turn = Complex.FromPolarCoordinates(Fading(tone.Z), Math.Tau * tone.X / Tape.Rate), swing = Complex.Zero;
            double level = tone.Y * (1 - turn.Magnitude) * 2;
            for (int i = 0; i < sound.Length; i++)
            {
                swing = swing * turn + strings[i];
                sound[i] += (float)(swing.Real * level);
            }
        }
    }
}
