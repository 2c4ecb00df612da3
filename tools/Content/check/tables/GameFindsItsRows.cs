using GameLogic.Client;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>The tables and rows for which the game's own code asks are there.</summary>
internal sealed class GameFindsItsRows : TableRule
{
    internal override void Check(TableBook book)
    {
        // When no cell was read at all, each table would count as missing, so nothing is said.
        if (book.Cells.Count == 0)
        {
            return;
        }
        foreach (string table in book.Missing)
        {
            book.Findings.Report($"tables/{table}.csv", 1, "the game needs this table.");
        }
        foreach (string table in book.Unknown)
        {
            book.Findings.Report($"tables/{table}.csv", 1, "the game knows no such table.");
        }
        foreach (CodeRow row in CodeRow.All().Where(row => !book.Has(row.Table, row.Key)))
        {
            Report(row.Table, $"{row.Key}: {row.Field.DeclaringType!.Name}.{row.Field.Name}");
        }
        Require<DialogueInfo>(dialogue => dialogue.type, 1001, 6, 7, 8, 9);
        // Boxed values are equal only if their types are too, so the number is cast to the enum
        // before it is compared.
        Require<GuideInfo>(guide => (GuidanceType)guide.iD, [.. Enum.GetValues<GuidanceType>().Except([GuidanceType.CreateRole]).Cast<object>()]);
        Require<GameLevelConfigInfo>(level => (level.mapType, level.levelID), (1, 1001));
        Require<GameLevelConfigInfo>(level => (FightMapType)level.mapType, [.. Enum.GetValues<FightMapType>().Cast<object>()]);

        void Require<T>(Func<T, object> key, params object[] wanted)
        {
            foreach (object missing in wanted.Except(book.Rows<T>().Select(key)))
            {
                Report(typeof(T), $"{missing}");
            }
        }

        void Report(Type info, string missing)
        {
            string table = info.Name.Replace("Info", "");
            // A missing table has been reported above; naming its rows as well would repeat that.
            if (!book.Missing.Contains(table))
            {
                book.Findings.Report($"tables/{table}.csv", 1, $"the game needs a row for {missing}.");
            }
        }
    }
}
