using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>The tables and rows for which the game's own code asks are there.</summary>
internal sealed class GameFindsItsRows : TableRule
{
    internal override void Check(TableBook book)
    {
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
        Require<SoundInfo>(sound => sound.id, 10001, 10002, 10003, 10006, 10007, 10008, 10021);
        Require<DialogueInfo>(dialogue => dialogue.type, 1001, 6, 7, 8, 9);
        Require<GuideInfo>(guide => (int)guide.iD, 1, 2, 3);
        Require<BuffInfo>(buff => buff.buffID, "Buff_Partner");
        Require<GameLevelConfigInfo>(level => (level.mapType, level.levelID), (1, 1001));
        Require<GameLevelConfigInfo>(level => (FightMapType)level.mapType, [.. Enum.GetValues<FightMapType>().Cast<object>()]);
        Require<AssetsInfo>(asset => asset.name,
            "Role", "Egypt_FloorTileSmall3", "Sand4", "start", "end", "normal", "Box", "BatchMonsterBirth", "DamondEffect_0", "DamondEffect_1", "DamondEffect_2",
            "StarEnd", "DropItemYellow", "BeamUpBlue", "ExplosionCube", "ExplosionGold", "ExplosionBossCube", "ExplosionCubeMat");

        void Require<T>(Func<T, object> key, params object[] wanted)
        {
            string table = typeof(T).Name.Replace("Info", "");
            foreach (object missing in book.Missing.Contains(table) ? [] : wanted.Except(book.Rows<T>().Select(key)))
            {
                book.Findings.Report($"tables/{table}.csv", 1, $"the game needs a row for {missing}.");
            }
        }
    }
}
