using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

public class MonsterInfo
{
    public int iD { get; init; }

    [Key]
    public string enemyID { get; init; } = "";

    public string enemyName { get; init; } = "";

    /// <summary>0 for ordinary monsters, 1 for bosses.</summary>
    [Range(0, 1)]
    public int enemyType { get; init; }

    /// <summary>The behaviour tree.</summary>
    [RowOf(typeof(AssetsInfo))]
    public string activeType { get; init; } = "";

    public int level { get; init; }

    [RowOf(typeof(SkillitemInfo))]
    public string[] normalSkill { get; init; } = [];

    [Range(1, int.MaxValue)]
    public int baseHP { get; init; }

    [Range(1, int.MaxValue)]
    public int baseAtk { get; init; }

    /// <summary>The time of an attack in hundredths of a second.</summary>
    [Range(1, 1000)]
    public int baseAtkSpd { get; init; }

    public int baseDef { get; init; }

    [Range(1, int.MaxValue)]
    public int baseHit { get; init; }

    public int baseEvd { get; init; }

    /// <summary>World units a second.</summary>
    [Range(1, 30)]
    public int baseSpd { get; init; }

    public int baseCrt { get; init; }

    public int baseCrtDmg { get; init; }

    public int extraBuff { get; init; }

    public int atkRadius { get; init; }

    [RowOf(typeof(RadiusTypeInfo)), Range(1, int.MaxValue)]
    public int radiusType { get; init; }

    public int sight { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string model { get; init; } = "";

    public int gold { get; init; }

    public int exp { get; init; }

    /// <summary>How many items it leaves at most. The game server draws them from <see cref="dropPackage"/>.</summary>
    public int dropNum { get; init; }

    [RowOf(typeof(DropPackageInfo))]
    public string dropPackage { get; init; } = "";
}

[SerializerType(typeof(MonsterSerializer), "Monster")]
public class MonsterSerializer : KeySerializer<string, MonsterInfo>
{
    public MonsterInfo? GetMonsterInfoByEnemyId(string enemyId) => Find(enemyId, "MonsterSerializer::GetMonsterInfoByEnemyId not found , enemyId = ");
}
