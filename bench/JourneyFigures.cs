using System.Diagnostics;
using System.Globalization;
using GameLogic.Data;

namespace Velmora.Bench;

/// <summary>
/// Plays the game from a new account on, tells how each level went, and which rules for the whole way are broken. "--journey 1010"
/// ends with that level, "--journey 1011 1020" tells only of these. With "worn" the hero keeps the first equipment that he finds,
/// with "plain" he also opens no gifts and buys nothing; "seed 3" brings other maps and finds.
/// </summary>
internal static class JourneyFigures
{
    private const string Order = "--journey", Worn = "worn", Plain = "plain", Seed = "seed";
    private const int LastLevel = 1040, UsualSeed = 7, Patience = 10;

    // What is reported: levels that take too short or long, need too many tries, or are passed at once by a hero who is too weak.
    private const double ShortestLevel = 1, LongestLevel = 4, LongestBoss = 6;
    private const int MostTries = 3, TooYoung = 5;

    /// <summary>Whether this was asked for.</summary>
    public static bool Ran(string[] arguments)
    {
        if (arguments is not [Order, .. string[] wanted])
        {
            return false;
        }
        int seed = Array.IndexOf(wanted, Seed);
        int[] range = [.. (seed < 0 ? wanted : wanted[..seed]).Where(static word => word is not (Worn or Plain)).Select(Number)];
        (int first, int last) = range.Length == 0 ? (0, LastLevel) : (range.Length == 1 ? 0 : range[0], Math.Min(range[^1], LastLevel));
        long start = Stopwatch.GetTimestamp();
        using Journey journey = new(seed < 0 ? UsualSeed : Number(wanted[seed + 1]), wanted.Contains(Plain) ? Care.Plain : wanted.Contains(Worn) ? Care.Worn : Care.Full);
        List<LevelRecord> way = [];
        while (journey.Tries < Patience && (way.Count == 0 || way[^1].Level.levelID < last))
        {
            if (journey.PlayOn() is not { } record)
            {
                continue;
            }
            way.Add(record);
            if (record.Level.levelID >= first)
            {
                Write($"{record.Level.levelID}  {record.Minutes,4:F1} min  {record.Health,3}% health left  {record.Alone,2}% alone  {record.Tries} tries  hero {record.HeroLevel,2}  monsters {record.Level.enemyLv,2}  {record.Gold,6} gold  {record.Wishes,2} wishes  {record.BestPiece}");
                if (record.Level.bossConfigID.Length > 0)
                {
                    Write($"      {record.Level.bossConfigID}: {record.Covered}% of the boss covered, the hero hidden for {record.Hidden}% of the fight");
                }
            }
        }
        Write($"{Time.Real / 60:F0} minutes of the game in {Stopwatch.GetElapsedTime(start).TotalMinutes:F1} minutes");
        foreach (string fault in way.SelectMany(Faults).Concat(IdleGold(way)))
        {
            Write($"{fault}");
        }
        if (journey.Tries >= Patience)
        {
            Write($"He gives up at the level after {way.LastOrDefault()?.Level.levelID}.");
        }
        foreach (IGrouping<string, string> error in journey.Errors.GroupBy(static error => string.Join(' ', error.Split('\n')[0].Split(' ').SkipWhile(static word => word.StartsWith('[')))))
        {
            Write($"{error.Count()} times: {error.Key}");
        }
        return true;

        static int Number(string word) => int.Parse(word, CultureInfo.InvariantCulture);

        void Write(FormattableString text) => Figures.Paper.WriteLine(text.ToString(CultureInfo.InvariantCulture));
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
