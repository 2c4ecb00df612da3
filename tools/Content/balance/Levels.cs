using GameLogic.Data;

namespace Velmora.Content.Balance;

/// <summary>Writes the levels of all maps.</summary>
internal static class Levels
{
    /// <summary>One size for all, since the map stays for the levels that follow.</summary>
    private const string MapSize = "140;140;6;6";

    private const float LongestAbsence = 12 * 60;

    public static Sheet Write(Design design, Sheet old)
    {
        Sheet sheet = new(old.Titles);
        foreach (Level level in Level.All(design))
        {
            // What a whole absence brings is worth so many levels.
            float away = level.Type == FightMapType.NormalScene ? design.Numbers.AwayLevels / LongestAbsence : 0f;
            sheet.Add(
                sheet.Rows.Count + 1, level.Number, (int)level.Type, level.Rooms.Walk, MapSize, level.Rooms.Waves, level.Strength,
                level.Affixes.Select(static affix => $"Buff_Affix_{affix}:1"), level.Affixes.Length,
                level.Company.Select(kind => $"{kind.Kind}_{level.Grade}:{kind.Weight}"), level.Company.Sum(static kind => kind.Weight),
                level.Boss == "" ? 0 : level.Strength, level.Boss == "" ? "" : $"{level.Boss}_{level.Grade}",
                "", "", level.Gifts, level.Promised,
                MathF.Ceiling(away * design.Numbers.LevelGold(level.Strength)),
                MathF.Ceiling(away * design.Numbers.NeedExp(level.Strength)));
        }
        return sheet;
    }
}
