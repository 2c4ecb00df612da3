using System.Diagnostics;
using System.Globalization;
using GameLogic.Data;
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

    // The rules: minutes of a try, tries, and how many levels a hero is below his enemies who must not pass at once.
    private const double ShortestLevel = 1, LongestLevel = 4, LongestBoss = 6;
    private const int MostTries = 3, TooYoung = 5;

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
        List<LevelRecord> way = [];
        foreach (LevelRecord level in journey.Play(last, Patience).Where(record => record.Level.levelID >= first))
        {
            way.Add(level);
            Write($"{level.Level.levelID}  {level.Minutes,4:F1} min  {level.Tries} tries  {level.Repeats} repeats  hero {level.HeroLevel,2}  monsters {level.Level.enemyLv,2}  {level.Gold,6} gold  {level.Wishes,2} wishes  {level.BestPiece}");
        }
        Write($"{Time.Real / 60:F0} minutes of the game in {Stopwatch.GetElapsedTime(start).TotalMinutes:F1} minutes");
        foreach (string fault in way.SelectMany(Faults).Concat(IdleGold(way)))
        {
            Write($"{fault}");
        }
        if (way.Count == 0 || way[^1].Level.levelID < last)
        {
            Write($"He gives up after {Patience} tries at the level behind {way.LastOrDefault()?.Level.levelID}.");
        }
        foreach (IGrouping<string, string> error in journey.Errors.GroupBy(static error => string.Join(' ', error.Split('\n')[0].Split(' ').SkipWhile(static word => word.StartsWith('[')))))
        {
            Write($"{error.Count()} times: {error.Key}");
        }
        return true;

        void Write(FormattableString text) => paper.WriteLine(text.ToString(CultureInfo.InvariantCulture));
    }

    private static IEnumerable<string> Faults(LevelRecord record)
    {
        GameLevelConfigInfo level = record.Level;
        bool hasBoss = level.bossConfigID.Length > 0;
        if (record.Minutes < ShortestLevel || record.Minutes > (hasBoss ? LongestBoss : LongestLevel))
        {
            yield return $"{level.levelID} takes {record.Minutes:F1} minutes.";
        }
        if (record.Tries > MostTries)
        {
            yield return $"{level.levelID} needs {record.Tries} tries.";
        }
        if (record.Tries == 1 && record.HeroLevel + TooYoung <= Math.Max(level.enemyLv, level.bossLv))
        {
            yield return $"{level.levelID} is passed at the first try with level {record.HeroLevel}.";
        }
    }

    /// <summary>Finds where gold lies idle: nothing would improve him for two levels.</summary>
    private static IEnumerable<string> IdleGold(List<LevelRecord> way) =>
        from pair in way.Zip(way.Skip(1))
        where pair.First.Wishes + pair.Second.Wishes == 0
        select $"After {pair.Second.Level.levelID} he has {pair.Second.Gold} gold and nothing to buy.";
}
