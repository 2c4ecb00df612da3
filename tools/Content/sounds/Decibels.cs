namespace Velmora.Content.Sounds;

internal static class Decibels
{
    public static double ToFactor(double decibels) => Math.Pow(10, decibels / 20);

    public static double Of(double factor) => 20 * Math.Log10(Math.Max(factor, 1e-9));
}
