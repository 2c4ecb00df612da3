using System.Globalization;

namespace Velmora.Content.Sounds;

/// <summary>What an instrument is asked to play.</summary>
/// <param name="At">When it begins, in seconds.</param>
/// <param name="Length">How long it is held, in seconds.</param>
/// <param name="Pitch">In hertz.</param>
/// <param name="Strength">How strongly, from 0 to 1.</param>
internal readonly record struct Note(double At, double Length, double Pitch, double Strength)
{
    private const string Letters = "C D EF G A B";

    /// <summary>The pitch that is this many semitones away.</summary>
    public static double Shift(double pitch, double semitones) => pitch * Math.Pow(2, semitones / 12);

    /// <summary>"A4" is 440 Hz; "Bb2" and "F#3" are others. Plain numbers are hertz.</summary>
    public static double PitchOf(string name)
    {
        int letter = name.Length > 1 ? Letters.IndexOf(name[0]) : -1;
        if (letter < 0 || name[0] == ' ')
        {
            return double.TryParse(name, CultureInfo.InvariantCulture, out double hertz) && hertz > 0 ? hertz : throw Unknown();
        }
        int sign = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
        return int.TryParse(name.AsSpan(sign == 0 ? 1 : 2), CultureInfo.InvariantCulture, out int octave)
            ? Shift(440, letter + sign - 9 + 12 * (octave - 4))
            : throw Unknown();

        FormatException Unknown() => new($"'{name}' is no pitch like D4, Bb2 or 220.");
    }
}
