using System.Reflection;
using GameLogic.Data;

namespace Velmora.Backend;

/// <summary>The server's own copies of the tables that it plays with, which any thread may read. The game unloads its own when it does not need them for a while.</summary>
internal sealed class GameTables(GameContent content)
{
    /// <summary>The names of all tables here.</summary>
    public static IEnumerable<string> Files => typeof(GameTables).GetProperties().Where(static table => table.PropertyType.IsSubclassOf(typeof(Serializer))).Select(static table => FileOf(table.PropertyType));

    public GameConfig Config { get; } = Read<GameConfig>(content);

    public HeroSerializer Heroes { get; } = Read<HeroSerializer>(content);

    public MonsterSerializer Monsters { get; } = Read<MonsterSerializer>(content);

    public GameLevelConfigSerializer Levels { get; } = Read<GameLevelConfigSerializer>(content);

    public DropPackageSerializer DropPackages { get; } = Read<DropPackageSerializer>(content);

    public EquipmentSerializer Equipment { get; } = Read<EquipmentSerializer>(content);

    public PropsSerializer Props { get; } = Read<PropsSerializer>(content);

    public SkillItemSerializer SkillItems { get; } = Read<SkillItemSerializer>(content);

    public AssistSkillSerializer AssistSkills { get; } = Read<AssistSkillSerializer>(content);

    public SkillBuffSerializer SkillBuffs { get; } = Read<SkillBuffSerializer>(content);

    public EquipStoreSerializer EquipStore { get; } = Read<EquipStoreSerializer>(content);

    public SItemStoreSerializer SkillStore { get; } = Read<SItemStoreSerializer>(content);

    private static T Read<T>(GameContent content) where T : Serializer, new()
    {
        T table = new();
        table.Read(new TableText(FileOf(typeof(T)), content.Tables[FileOf(typeof(T))]));
        table.Init();
        return table;
    }

    private static string FileOf(Type table) => table.GetCustomAttribute<SerializerTypeAttribute>()!.fileName;
}
