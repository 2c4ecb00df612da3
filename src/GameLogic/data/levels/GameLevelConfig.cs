using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>The kinds of fight.</summary>
public enum FightMapType
{
    NormalScene = 1,
    LowEquipScene,
    HighEquipScene,
    LowSkillItemScene,
    HighSkillItemScene,
    ManualScene,
}

/// <summary>A level of one kind of fight.</summary>
public class GameLevelConfigInfo
{
    public int iD { get; init; }

    [Key]
    public int levelID { get; init; }

    [Key, EnumDataType(typeof(FightMapType))]
    public int mapType { get; init; }

    /// <summary>
    /// How many rooms there are, start and end included, how many squares lie from one to the next, and how many squares the start,
    /// the end and the other rooms reach out from their middle.
    /// </summary>
    [Range(1, 100)]
    public int[] mapParams { get; init; } = [];

    /// <summary>The size of the map in squares, and that of a square in the world.</summary>
    [Range(1, 1000)]
    public int[] mapSize { get; init; } = [];

    /// <summary>The walk that the game takes: <see cref="mapParams"/>, or the usual one when something is missing there.</summary>
    public int[] usedParams => mapParams.Length > 4 ? mapParams : [9, 8, 1, 1, 2];

    /// <summary>The sizes that the game takes: <see cref="mapSize"/>, or the usual ones when something is missing there.</summary>
    public int[] usedSize => mapSize.Length > 3 ? mapSize : [140, 140, 6, 6];

    /// <summary>
    /// For each room "left,waves,monsters": the next wave comes when only so many monsters are left; then the number of waves, and of monsters in each.
    /// The last one holds for all further rooms.
    /// </summary>
    public string[] monsterBirth { get; init; } = [];

    /// <summary>The hero's level for which the monsters are made. The game does not read it.</summary>
    public int enemyLv { get; init; }

    /// <summary>Buffs of the monsters with their weights, of which some are drawn.</summary>
    [RowOf(typeof(BuffInfo))]
    public SI_KeyValue[] mapAffix { get; init; } = [];

    public int affixWeight { get; init; }

    /// <summary>The monsters with their weights.</summary>
    [RowOf(typeof(MonsterInfo))]
    public SI_KeyValue[] enemyConfigID { get; init; } = [];

    public int totalWeight { get; init; }

    /// <inheritdoc cref="enemyLv"/>
    public int bossLv { get; init; }

    [RowOf(typeof(MonsterInfo))]
    public string bossConfigID { get; init; } = "";

    /// <summary>The game does not read it.</summary>
    [RowOf(typeof(AttrPackageInfo))]
    public string extraAtrPkg { get; init; } = "";

    /// <summary>The game does not read it.</summary>
    public string rewardBuffList { get; init; } = "";

    /// <summary>What the game server gives for the level: gifts, rewards for the time away and, on item maps, what ordinary monsters leave.</summary>
    [RowOf(typeof(DropPackageInfo))]
    public string rewardList { get; init; } = "";

    /// <summary>The items that the player is shown before he enters.</summary>
    public string[] dropListShow { get; init; } = [];

    public int offlineGold { get; init; }

    public int offlineExp { get; init; }
}

[SerializerType(typeof(GameLevelConfigSerializer), "GameLevelConfig")]
public class GameLevelConfigSerializer : RowSerializer<GameLevelConfigInfo>
{
    private const string NOT_FOUND = "GameLevelConfigSerializer::GetLevelInfo not found , mapType = ";

    private Dictionary<int, Dictionary<int, GameLevelConfigInfo>> m_dictionarys = [];

    public override void Init()
    {
        m_dictionarys = mArrays.GroupBy(static info => info.mapType).ToDictionary(
            static kind => kind.Key,
            static kind => kind.DistinctBy(static info => info.levelID).ToDictionary(static info => info.levelID));
        base.Init();
    }

    public override void Destroy()
    {
        m_dictionarys = [];
        base.Destroy();
    }

    /// <summary>All levels of a kind in the order of the table, by their numbers.</summary>
    public Dictionary<int, GameLevelConfigInfo>? GetTypeLevelInfos(int mapType) => Levels(mapType, "GameLevelConfigSerializer::GetTypeLevelInfos not found , mapType = ");

    /// <summary>The level itself, or null.</summary>
    public GameLevelConfigInfo? GetMatchLevelInfo(int mapType, int level) => Levels(mapType, NOT_FOUND)?.GetValueOrDefault(level);

    /// <summary>The level, or the highest one of its kind when there is none with this number.</summary>
    public GameLevelConfigInfo? GetLevelInfo(int mapType, int level)
    {
        GameLevelConfigInfo? info = GetMatchLevelInfo(mapType, level) ?? m_dictionarys.GetValueOrDefault(mapType)?.Values.MaxBy(static info => info.levelID);
        if (info is null)
        {
            LogUtils.Warning(NOT_FOUND, ((FightMapType)mapType).ToString());
        }
        return info;
    }

    /// <summary>The boss to whom a level leads: its own or that of a later one. Empty when none comes any more.</summary>
    public string GetNextBoss(int mapType, int level) =>
        Levels(mapType, NOT_FOUND)?.Values.Where(info => info.levelID >= level && info.bossConfigID.Length > 0).MinBy(static info => info.levelID)?.bossConfigID ?? "";

    private Dictionary<int, GameLevelConfigInfo>? Levels(int mapType, string warning)
    {
        Dictionary<int, GameLevelConfigInfo>? levels = m_dictionarys.GetValueOrDefault(mapType);
        if (levels is null)
        {
            LogUtils.Warning(warning, ((FightMapType)mapType).ToString());
        }
        return levels;
    }
}
