/*
 * Compares the looks placed in the map scene with the level table in both directions: a level with
 * a boss needs a look for its region, and a level number named by a look must exist. Without the
 * scene it reports nothing.
 */
using GameLogic.Client;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Each boss has a region with a look of its own, and single levels have one only if they exist.</summary>
internal sealed class RegionsHaveLooks : TableRule
{
    private const string Scene = "Scenes/Map";

    internal override void Check(TableBook book)
    {
        SceneAsset? scene = Resources.Load<SceneAsset>(Scene);
        if (scene == null)
        {
            return;
        }
        GameLevelConfigInfo[] levels = [.. book.Rows<GameLevelConfigInfo>()];
        // Looks on inactive objects count as well; without them their regions would be reported as
        // bare.
        List<LevelLook> looks = scene.MakeObjects().GetComponentsInChildren<LevelLook>(includeInactive: true);
        foreach (GameLevelConfigInfo level in levels.Where(level => level.bossConfigID.Length > 0 && !looks.Exists(look => look.IsRegionOf(level.bossConfigID))))
        {
            book.Report(level, nameof(level.bossConfigID), $"no look in scenes/Map.xml is for the region of {level.bossConfigID}.");
        }
        // Except also drops repeats, so a number that several looks name is reported once.
        foreach (int level in looks.SelectMany(static look => look.levels).Except(levels.Select(static level => level.levelID)))
        {
            new ContentPlace(Scene + ".xml", 0).Report($"There is no level {level} that could look different.");
        }
    }
}
