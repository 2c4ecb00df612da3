using System.ComponentModel.DataAnnotations;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Balance;

/// <summary>What designers decide in content/balance/. All that the written tables repeat follows from it.</summary>
internal sealed class Design
{
    private readonly string _folder;
    private readonly Dictionary<object, ContentPlace> _places = [];

    /// <param name="sourceFolder">The folder content/.</param>
    public Design(string sourceFolder)
    {
        _folder = Path.Combine(sourceFolder, "balance");
        Text("Numbers").Values(Numbers);
        Kinds = Rows<Kind>("Kinds");
        Regions = Rows<Region>("Regions");
        Rooms = Rows<Rooms>("Rooms").DistinctBy(static rooms => rooms.Name).ToDictionary(static rooms => rooms.Name);
        Maps = Rows<Map>("Maps");
        Grades = Rows<Grade>("Grades");
        Qualities = Rows<Quality>("Qualities");
        Slots = Rows<Slot>("Slots");
        Attributes = Rows<ExtraAttribute>("Attributes");
        Names = Rows<PieceName>("Names");
        IsWhole = CheckNames();
    }

    /// <summary>Whether all that the tables name is there. If not, each fault was reported, and no table can follow from this design.</summary>
    public bool IsWhole { get; }

    public Numbers Numbers { get; } = new();

    public Kind[] Kinds { get; set; }

    /// <summary>In the order of the way.</summary>
    public Region[] Regions { get; }

    public Dictionary<string, Rooms> Rooms { get; }

    public Map[] Maps { get; }

    public Grade[] Grades { get; }

    public Quality[] Qualities { get; }

    public Slot[] Slots { get; }

    public ExtraAttribute[] Attributes { get; }

    public PieceName[] Names { get; }

    /// <summary>The level for which monsters and equipment of a grade are made.</summary>
    public int LevelOf(int grade) => Grades[grade - 1].Level;

    /// <summary>The attack of an average monster of this grade.</summary>
    public float AttackOf(Grade grade) => Numbers.MonsterAttack(grade.Level) * grade.Danger / 100;

    /// <summary>The name of a piece: its own, or the one that all qualities share.</summary>
    public PieceName? NameOf(Grade grade, Slot slot, Quality quality) =>
        Array.Find(Names, name => name.Grade == grade.Number && name.Slot == slot.Letter && name.Quality == quality.Letter)
        ?? Array.Find(Names, name => name.Grade == grade.Number && name.Slot == slot.Letter && name.Quality == "");

    private bool CheckNames()
    {
        bool isWhole = true;
        foreach ((int i, Region region) in Regions.Index())
        {
            Expect(i < Grades.Length, region, "each region needs a grade, and there are no more.");
            Expect(region.Rooms.Length == Region.Levels, region, $"there are rooms for {region.Rooms.Length} levels, not for {Region.Levels}.");
            ExpectRooms(region, region.Rooms);
        }
        foreach (Rooms rooms in Rooms.Values)
        {
            Expect(rooms.Kinds > 0 && rooms.Affixes >= 0, rooms, "there is at least one kind, and no fewer than 0 affixes.");
        }
        foreach (Map map in Maps)
        {
            Expect(map.Grade >= 1 && map.Grade <= Grades.Length, map, $"there is no grade {map.Grade}.");
            Expect(map.Regions.Length > 0 && Array.TrueForAll(map.Regions, first => Array.Exists(Regions, region => region.First == first)), map, "a region of these is not there, or none is named.");
            ExpectRooms(map, map.Rooms);
        }
        foreach (Grade grade in Grades)
        {
            Expect(grade.Qualities.Length >= 2, grade, "a grade needs two qualities.");
            Expect(Array.Exists(Qualities, quality => quality.Letter == grade.Suit), grade, $"there is no quality '{grade.Suit}'.");
        }
        foreach (Slot slot in Slots)
        {
            Expect(slot.Gifts.Length > 0, slot, "rare pieces need a gift.");
        }
        foreach ((Grade grade, Slot slot, Quality quality) in Equipment.All(this))
        {
            Expect(NameOf(grade, slot, quality) is not null, grade, $"Names.csv has no name for its {slot.Type}.");
        }
        return isWhole;

        void ExpectRooms(object row, params string[] names) => Array.ForEach(names, name => Expect(Rooms.ContainsKey(name), row, $"there are no rooms '{name}'."));

        void Expect(bool holds, object row, string fault)
        {
            if (!holds)
            {
                _places[row].Report(fault);
                isWhole = false;
            }
        }
    }

    private TableText Text(string name) =>
        new("content/balance/" + name, File.ReadAllText(Path.Combine(_folder, name + ".csv"))) { CellRead = (row, _, place) => _places.TryAdd(row, place) };

    private T[] Rows<T>(string name) where T : class, new() => Text(name).Rows<T>();
}

/// <summary>A kind of monster, in percent of an average one and in the words of Monster.csv.</summary>
internal sealed class Kind
{
    [Key]
    public string Name { get; init; } = "";

    public string Title { get; init; } = "";

    public bool Boss { get; init; }

    public int Health { get; init; }

    public int Attack { get; init; }

    public int Defence { get; init; }

    public int Hit { get; init; }

    public int Evasion { get; init; }

    /// <summary>Of gold and experience.</summary>
    public int Worth { get; init; }

    /// <summary>Seconds from one attack to the next.</summary>
    public int Pause { get; init; }

    public int Speed { get; init; }

    public int Critical { get; init; }

    public int Reach { get; init; }

    public int Area { get; init; }

    public int Sight { get; init; }

    public string Tree { get; init; } = "";

    public string Skills { get; init; } = "";

    public string Model { get; init; } = "";
}

/// <summary>Five levels of the way with the company that one meets there. The boss waits in the last one.</summary>
internal sealed class Region
{
    public const int Levels = 5;

    [Key]
    public int First { get; init; }

    public string[] Company { get; init; } = [];

    public string Boss { get; init; } = "";

    /// <summary>Rows of Rooms.csv, one for each level.</summary>
    public string[] Rooms { get; init; } = [];

    public string[] Affixes { get; init; } = [];

    /// <summary>What ordinary monsters leave beside equipment, in thousandths.</summary>
    public SI_KeyValue[] Finds { get; init; } = [];

    /// <summary>The same for bosses and gifts, with weights.</summary>
    public SI_KeyValue[] Treasures { get; init; } = [];
}

/// <summary>How the rooms of a level lie, and who comes there.</summary>
internal sealed class Rooms
{
    [Key]
    public string Name { get; init; } = "";

    public string Walk { get; init; } = "";

    public string Waves { get; init; } = "";

    /// <summary>How many kinds of the region's company come at once.</summary>
    public int Kinds { get; init; }

    public int Affixes { get; init; }
}

/// <summary>A level beside the way, which one enters from the town.</summary>
internal sealed class Map
{
    [Key]
    public int Level { get; init; }

    [EnumDataType(typeof(FightMapType))]
    public int Type { get; init; }

    public int Grade { get; init; }

    /// <summary>The first levels of the regions whose company comes. The last one also sends its boss.</summary>
    public int[] Regions { get; init; } = [];

    public string Rooms { get; init; } = "";

    public string[] Affixes { get; init; } = [];

    /// <summary>Letters of Qualities.csv for equipment of the map's grade, or items with their weights.</summary>
    public string[] Finds { get; init; } = [];

    /// <summary>How many of a thousand monsters leave something.</summary>
    public int Chance { get; init; }

    /// <summary>Its names in both languages.</summary>
    public string English { get; init; } = "";

    public string China { get; init; } = "";
}

/// <summary>A grade of equipment, and of the monsters that are as strong.</summary>
internal sealed class Grade
{
    [Key]
    public int Number { get; init; }

    public int Level { get; init; }

    /// <summary>The attack of its monsters, in percent of what follows from the numbers.</summary>
    public int Danger { get; init; }

    /// <summary>The normal attack of its weapon.</summary>
    public string Weapon { get; init; } = "";

    /// <summary>The letters of the qualities that there are.</summary>
    public string[] Qualities { get; init; } = [];

    /// <summary>The quality that the shop sells as a suit.</summary>
    public string Suit { get; init; } = "";

    /// <summary>The casket in which such a piece may lie.</summary>
    public string Casket { get; init; } = "";
}

internal sealed class Quality
{
    [Key]
    public string Letter { get; init; } = "";

    public int Number { get; init; }

    /// <summary>Of its attributes, in percent of those of the grade.</summary>
    public int Strength { get; init; }

    /// <summary>How many extra attributes it has, with weights.</summary>
    public string Extras { get; init; } = "";

    /// <summary>In percent of the gold that a level brings. Without one no shop has single pieces.</summary>
    public int Price { get; init; }

    /// <summary>Of all six pieces at once, in the same measure.</summary>
    public int SuitPrice { get; init; }

    /// <summary>What the merchants pay, in the same measure.</summary>
    public int Worth { get; init; }

    /// <summary>What becomes of a piece's name.</summary>
    public string English { get; init; } = "";

    public string China { get; init; } = "";
}

/// <summary>A place for equipment.</summary>
internal sealed class Slot
{
    [Key]
    public string Letter { get; init; } = "";

    public EquipType Type => (EquipType)Number;

    public int Number { get; init; }

    /// <summary>Its attributes, each with its share of what all equipment gives, in percent.</summary>
    public SI_KeyValue[] Attributes { get; init; } = [];

    /// <summary>The buff of rare pieces, grade by grade in turn; one of skills begins with SBuff.</summary>
    public string[] Gifts { get; init; } = [];
}

/// <summary>An attribute that pieces may have on top, with its range in the first grade.</summary>
internal sealed class ExtraAttribute
{
    [Key]
    public string Name { get; init; } = "";

    public int Least { get; init; }

    public int Most { get; init; }
}

/// <summary>What a piece is called. Without a quality the name is for all of them; one of its own brings buffs of its own.</summary>
internal sealed class PieceName
{
    [Key]
    public int Grade { get; init; }

    [Key]
    public string Slot { get; init; } = "";

    [Key]
    public string Quality { get; init; } = "";

    public string Buff { get; init; } = "";

    public string SkillBuff { get; init; } = "";

    public string English { get; init; } = "";

    public string EnglishText { get; init; } = "";

    public string China { get; init; } = "";

    public string ChinaText { get; init; } = "";
}
