namespace Velmora.Content.Sounds;

/// <summary>The walls around: ways of many lengths on which a sound runs to and fro, and at the end of each it spreads over all of them.</summary>
internal sealed class Room
{
    private const double Predelay = 0.012;

    // In samples, for a room in which a sound lasts two seconds. No two share a factor, so that no tone stands out.
    private static readonly int[] s_ways = [709, 857, 1019, 1151, 1289, 1433, 1571, 1709, 1861, 1999, 2153, 2297, 2441, 2633, 2833, 3049];

    private readonly double[][] _lines;
    private readonly double[] _fading;
    private readonly double[] _walls = new double[s_ways.Length];
    private readonly double _softness;
    private readonly int[] _at = new int[s_ways.Length];

    /// <param name="seconds">How long a sound lasts in it.</param>
    public Room(double seconds)
    {
        double size = Math.Clamp(Math.Sqrt(seconds / 2), 0.25, 1.2);
        _lines = [.. s_ways.Select(way => new double[(int)(way * size)])];
        _fading = [.. _lines.Select(line => Math.Pow(0.001, line.Length / (seconds * Tape.Rate)))];
        _softness = Math.Exp(-Math.Tau * 5000 / Tape.Rate);
    }

    /// <summary>Adds to the tape what comes back of a sound.</summary>
    public void Answer(Tape sound, Tape tape, double volume)
    {
        // A loop is heard twice, so that the end of the first round is still in the air when the second begins.
        for (int round = tape.IsLoop ? 0 : 1; round < 2; round++)
        {
            int delay = (int)(Predelay * Tape.Rate);
            for (int i = 0; i < tape.Length; i++)
            {
                int source = tape.IsLoop ? (i - delay + sound.Length) % sound.Length : i - delay;
                bool isHeard = source >= 0 && source < sound.Length;
                (double left, double right) = Step(isHeard ? sound.Left[source] : 0, isHeard ? sound.Right[source] : 0);
                if (round == 1)
                {
                    tape.Left[i] += (float)(left * volume);
                    tape.Right[i] += (float)(right * volume);
                }
            }
        }
    }

    private (double Left, double Right) Step(double left, double right)
    {
        Span<double> back = stackalloc double[s_ways.Length];
        (double toLeft, double toRight) = (0, 0);
        for (int i = 0; i < back.Length; i++)
        {
            double lost = _lines[i][_at[i]] * _fading[i];
            back[i] = _walls[i] = lost + _softness * (_walls[i] - lost);
            (toLeft, toRight) = i % 2 == 0 ? (toLeft + back[i], toRight) : (toLeft, toRight + back[i]);
        }
        Spread(back);
        for (int i = 0; i < back.Length; i++)
        {
            _lines[i][_at[i]] = back[i] + (i % 2 == 0 ? left : right) * (i % 4 < 2 ? 1 : -1);
            _at[i] = _at[i] + 1 == _lines[i].Length ? 0 : _at[i] + 1;
        }
        return (toLeft, toRight);
    }

    /// <summary>Every way gets an equal share of all others, and nothing is lost.</summary>
    private static void Spread(Span<double> ways)
    {
        for (int apart = 1; apart < ways.Length; apart *= 2)
        {
            for (int i = 0; i < ways.Length; i++)
            {
                if ((i & apart) == 0)
                {
                    (ways[i], ways[i + apart]) = ((ways[i] + ways[i + apart]) / Math.Sqrt(2), (ways[i] - ways[i + apart]) / Math.Sqrt(2));
                }
            }
        }
    }
}
