namespace Velmora.Content.Sounds;

/// <summary>A band-pass filter that can be tuned while it runs.</summary>
internal struct Band
{
    private double _tuning;
    private double _loss;
    private double _first;
    private double _second;

    /// <param name="middle">In hertz.</param>
    /// <param name="width">In octaves.</param>
    public void Tune(double middle, double width)
    {
        _tuning = Math.Tan(Math.PI * Math.Min(middle, 0.45 * Tape.Rate) / Tape.Rate);
        _loss = 2 * Math.Sinh(Math.Log(2) / 2 * width);
    }

    public double Pass(double input)
    {
        double high = (input - (_loss + _tuning) * _first - _second) / (1 + _tuning * (_tuning + _loss));
        double band = _tuning * high + _first, low = _tuning * band + _second;
        (_first, _second) = (band + _tuning * high, low + _tuning * band);
        return band * _loss;
    }
}
