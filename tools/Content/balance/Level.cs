using GameLogic.Data;

namespace Velmora.Content.Balance;

/// <summary>A level with all that the design decides about it.</summary>
/// <param name="Strength">The level of a hero for whom it is made.</param>
/// <param name="Company">The kinds of monsters with their weights.</param>
/// <param name="Gifts">The package from which the game server draws what the level gives.</param>
/// <param name="Promised">The items that are shown before one enters.</param>
internal sealed record Level(int Number, FightMapType Type, int Strength, int Grade, Rooms Rooms, (string Kind, int Weight)[] Company, string Boss, string[] Affixes, string Gifts, string[] Promised)
{
    /// <summary>How often the kinds of a level come: the first one leads.</summary>
    private static readonly int[] s_weights = [5, 3, 2, 2];

    private const int FirstLevel = 1001;

    public static IEnumerable<Level> All(Design design) => design.Regions.SelectMany((region, index) => OfRegion(design, region, index + 1)).Concat(design.Maps.Select(map => OfMap(design, map)));

    // Each level of a region begins its lists at another place, so that another kind leads and other affixes hold.
    private static IEnumerable<Level> OfRegion(Design design, Region region, int grade)
    {
        for (int i = 0; i < Region.Levels; i++)
        {
            Rooms rooms = design.Rooms[region.Rooms[i]];
            int kinds = Math.Min(rooms.Kinds, region.Company.Length), last = i + region.Company.Length;
            (string, int)[] company = [.. Enumerable.Range(0, kinds).Select(place => (region.Company[(last - place) % region.Company.Length], s_weights[Math.Min(place, s_weights.Length - 1)]))];
            yield return new Level(
                region.First + i,
                FightMapType.NormalScene,
                region.First + i - FirstLevel + 1,
                grade,
                rooms,
                company,
                i == Region.Levels - 1 ? region.Boss : "",
                PickAffixes(region.Affixes, rooms, i),
                $"Gift_{grade}",
                []);
        }
    }

    private static Level OfMap(Design design, Map map) => new(
        map.Level,
        (FightMapType)map.Type,
        design.LevelOf(map.Grade),
        map.Grade,
        design.Rooms[map.Rooms],
        [.. design.Regions.Where(region => map.Regions.Contains(region.First)).SelectMany(static region => region.Company).Distinct().Select(static kind => (kind, 1))],
        design.Regions.First(region => region.First == map.Regions[^1]).Boss,
        PickAffixes(map.Affixes, design.Rooms[map.Rooms], 0),
        $"Drop_{map.Level}",
        [.. Drops.Finds(design, map).Select(static item => item.Name)]);

    private static string[] PickAffixes(string[] affixes, Rooms rooms, int first) =>
        [.. Enumerable.Range(first, Math.Min(rooms.Affixes, affixes.Length)).Select(place => affixes[place % affixes.Length])];
}
