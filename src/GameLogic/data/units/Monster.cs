using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

public class MonsterInfo : CreatureInfo
{
    /// <summary>0 for ordinary monsters, 1 for bosses.</summary>
    [Range(0, 1)]
    public int enemyType { get; init; }

    public int gold { get; init; }

    public int exp { get; init; }

    /// <summary>How many items it leaves at most. The game server draws them from <see cref="dropPackage"/>.</summary>
    [Range(0, 9)]
    public int dropNum { get; init; }

    [RowOf(typeof(DropPackageInfo))]
    public string dropPackage { get; init; } = "";
}

[SerializerType(typeof(MonsterSerializer), "Monster")]
public class MonsterSerializer : KeySerializer<string, MonsterInfo>
{
    public MonsterInfo? GetMonsterInfoByEnemyId(string enemyId) => Find(enemyId, "MonsterSerializer::GetMonsterInfoByEnemyId not found , enemyId = ");
}
