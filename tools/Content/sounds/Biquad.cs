namespace Velmora.Content.Sounds;

/// <summary>A biquad filter with these coefficients.</summary>
internal struct Biquad(double b0, double b1, double b2, double a1, double a2)
{
    private double _first;
    private double _second;

    /// <summary>A high-pass filter with this cutoff frequency, which also removes a DC offset.</summary>
    public static Biquad Above(double pitch)
    {
        double turn = Math.Tau * pitch / Tape.Rate, cos = Math.Cos(turn), loss = Math.Sin(turn) / Math.Sqrt(2), all = 1 + loss;
        return new Biquad((1 + cos) / 2 / all, -(1 + cos) / all, (1 + cos) / 2 / all, -2 * cos / all, (1 - loss) / all);
    }

    public double Pass(double input)
    {
        double output = b0 * input + _first;
        _first = b1 * input - a1 * output + _second;
        _second = b2 * input - a2 * output;
        return output;
    }
}
