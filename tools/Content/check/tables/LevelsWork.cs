/*
 * Checks the rows of levels one by one, and then that hero levels count up without a gap. Two
 * dictionaries remember what earlier rows said about a level number or a map type, so the first
 * row sets the measure and later ones are reported if they differ. CheckWalk works out whether the
 * rooms fit on the map, and CheckSum compares a stated total with its weights.
 */
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Weights add up to the sums from which is drawn, rooms know when their monsters come, and maps have room for them.</summary>
internal sealed class LevelsWork : TableRule
{
    internal override void Check(TableBook book)
    {
        // The first level seen of each map type, whose size the others must share.
        Dictionary<int, GameLevelConfigInfo> firsts = [];
        // The map type under which each level number was first seen.
        Dictionary<int, int> kinds = [];
        foreach (GameLevelConfigInfo level in book.Rows<GameLevelConfigInfo>())
        {
            CheckWalk(book, level);
            // The game server is told no more than the number.
            if (!kinds.TryAdd(level.levelID, level.mapType) && kinds[level.levelID] != level.mapType)
            {
                book.Report(level, nameof(level.levelID), $"map type {kinds[level.levelID]} has a level {level.levelID} already.");
            }
            // The map is made when a run begins and stays for all levels that follow.
            if (!firsts.TryAdd(level.mapType, level) && !level.usedSize.SequenceEqual(firsts[level.mapType].usedSize))
            {
                book.Report(level, nameof(level.mapSize), $"level {firsts[level.mapType].levelID} of the same kind has another size.");
            }
            CheckSum(book, level, nameof(level.totalWeight), level.totalWeight, level.enemyConfigID);
            CheckSum(book, level, nameof(level.affixWeight), level.affixWeight, level.mapAffix);
            foreach (string room in level.monsterBirth.Where(room => room.Split(',') is not { Length: 3 } numbers || !Array.TrueForAll(numbers, number => int.TryParse(number, out int value) && value >= 0)))
            {
                book.Report(level, nameof(level.monsterBirth), $"'{room}' should be like 3,1,6: how many are left when the next wave comes, the waves, the monsters of each.");
            }
            // No numbers at all are accepted; otherwise the count must match exactly.
            foreach ((string column, int count, int wanted) in ((string, int, int)[])[(nameof(level.mapParams), level.mapParams.Length, 5), (nameof(level.mapSize), level.mapSize.Length, 4)])
            {
                if (count != 0 && count != wanted)
                {
                    book.Report(level, column, $"there are {count} numbers, not {wanted}.");
                }
            }
        }
        HeroInfo? last = null;
        foreach (HeroInfo hero in book.Rows<HeroInfo>())
        {
            // With no row before it the first hero must have level 1.
            if (hero.level != (last?.level ?? 0) + 1)
            {
                book.Report(hero, nameof(hero.level), $"level {hero.level} does not follow the one above.");
            }
            // The row is remembered even if it was reported, so 1, 2, 4, 5 gives one report, for
            // 4, and not another for 5.
            last = hero;
        }
    }

    private static void CheckWalk(TableBook book, GameLevelConfigInfo level)
    {
        // Needs five parameters and two sizes. With 4, 10, 3, 5, 2 on a map of 80 by 100, half is
        // 40 and the reach is 3 * 10 + 5 = 35, which fits; with 5 rooms it is 45 and is reported.
        int segments = level.usedParams[0], half = Math.Min(level.usedSize[0], level.usedSize[1]) / 2;
        // The walk begins in the middle and may go straight on.
        int reach = (segments - 1) * level.usedParams[1] + level.usedParams[2..5].Max();
        if (segments < 2)
        {
            book.Report(level, nameof(level.mapParams), "a walk needs two rooms, where it begins and where it ends.");
        }
        else if (reach >= half)
        {
            book.Report(level, nameof(level.mapParams), $"the walk may go {reach} squares far, and the map ends after {half}.");
        }
    }

    /// <summary>
    /// The total must match exactly: 30, 50 and 20 need 100, and an empty list needs 0.
    /// </summary>
    private static void CheckSum(TableBook book, GameLevelConfigInfo level, string column, int sum, SI_KeyValue[] weights)
    {
        int real = weights.Sum(weight => weight.ItemVaule);
        if (sum != real)
        {
            book.Report(level, column, $"the weights add up to {real}, not to {sum}.");
        }
    }
}
