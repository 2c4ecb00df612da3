using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Weights add up to the sums from which is drawn, and rooms know when their monsters come.</summary>
internal sealed class LevelsWork : TableRule
{
    internal override void Check(TableBook book)
    {
        foreach (GameLevelConfigInfo level in book.Rows<GameLevelConfigInfo>())
        {
            CheckSum(book, level, nameof(level.totalWeight), level.totalWeight, level.enemyConfigID);
            CheckSum(book, level, nameof(level.affixWeight), level.affixWeight, level.mapAffix);
            foreach (string room in level.monsterBirth.Where(room => room.Split(',') is not { Length: 3 } numbers || !Array.TrueForAll(numbers, number => int.TryParse(number, out int value) && value >= 0)))
            {
                book.Report(level, nameof(level.monsterBirth), $"'{room}' should be like 3,1,6: how many are left when the next wave comes, the waves, the monsters of each.");
            }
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
            if (hero.level != (last?.level ?? 0) + 1)
            {
                book.Report(hero, nameof(hero.level), $"level {hero.level} does not follow the one above.");
            }
            last = hero;
        }
    }

    private static void CheckSum(TableBook book, GameLevelConfigInfo level, string column, int sum, SI_KeyValue[] weights)
    {
        int real = weights.Sum(weight => weight.ItemVaule);
        if (sum != real)
        {
            book.Report(level, column, $"the weights add up to {real}, not to {sum}.");
        }
    }
}
