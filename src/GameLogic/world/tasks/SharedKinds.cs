/*
 * Gives task trees typed variables for units, lists and the map type. Each implicit conversion
 * wraps a plain value in a new variable, so assigning one to such a property replaces the variable
 * held there.
 */
namespace GameLogic.Client;

public sealed class SharedMonster : SharedVariable<Monster>
{
    /// <summary>
    /// Null gives a variable whose Value is null, not a null variable.
    /// </summary>
    public static implicit operator SharedMonster(Monster? value) => new() { Value = value };
}

public sealed class SharedPlayer : SharedVariable<Player>
{
    public static implicit operator SharedPlayer(Player? value) => new() { Value = value };
}

public sealed class SharedMonsterList : SharedVariable<List<Monster>>
{
    public static implicit operator SharedMonsterList(List<Monster>? value) => new() { Value = value };
}

public sealed class SharedMonsterWarpList : SharedVariable<List<MonsterWarp>>
{
    public static implicit operator SharedMonsterWarpList(List<MonsterWarp>? value) => new() { Value = value };
}

public sealed class SharedFightMapType : SharedVariable<FightMapType>
{
    public static implicit operator SharedFightMapType(FightMapType value) => new() { Value = value };
}
