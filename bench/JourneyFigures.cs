using System.Diagnostics;
using System.Globalization;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>
/// Plays the game from a new account on, tells how each level went, and which rules for the whole way are broken. "--journey 1010"
/// ends with that level, "--journey 1011 1020" tells only of these, and with "bare" the hero wears nothing.
/// </summary>
internal static class JourneyFigures
{
    private const string Order = "--journey", Bare = "bare";
    private const int LastLevel = 1040, Seed = 7, Patience = 10;

    /// <summary>Whether this was asked for.</summary>
    public static bool Ran(string[] arguments)
    {
        if (arguments is not [Order, .. string[] wanted])
        {
            return false;
        }
        using StreamWriter paper = new(Console.OpenStandardOutput()) { AutoFlush = true };
        Console.SetOut(TextWriter.Null);
        int[] range = [.. wanted.Where(static word => word != Bare).Select(static word => int.Parse(word, CultureInfo.InvariantCulture))];
        (int first, int last) = range.Length == 0 ? (0, LastLevel) : (range.Length == 1 ? 0 : range[0], range[^1]);
        long start = Stopwatch.GetTimestamp();
        using Journey journey = new(Seed, !wanted.Contains(Bare));
        foreach (LevelRecord level in journey.Play(last, Patience).Where(record => record.Level.levelID >= first))
        {
            Write($"{level.Level.levelID}  {level.Minutes,4:F1} min  {level.Tries} tries  {level.Repeats} repeats  hero {level.HeroLevel,2}  monsters {level.Level.enemyLv,2}  {level.Gold,6} gold  {level.Wishes,2} wishes  {level.BestPiece}");
        }
        Write($"{Time.Real / 60:F0} minutes of the game in {Stopwatch.GetElapsedTime(start).TotalMinutes:F1} minutes");
        foreach (IGrouping<string, string> error in journey.Errors.GroupBy(static error => string.Join(' ', error.Split('\n')[0].Split(' ').SkipWhile(static word => word.StartsWith('[')))))
        {
            Write($"{error.Count()} times: {error.Key}");
        }
        return true;

        void Write(FormattableString text) => paper.WriteLine(text.ToString(CultureInfo.InvariantCulture));
    }
}
