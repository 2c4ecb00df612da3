namespace GameLogic.Client;

/// <summary>Somebody whom a tree has chosen.</summary>
public sealed class SharedUnit : SharedVariable<Unit>
{
    /// <summary>The unit, unless it is dead or its figure waits in its pool.</summary>
    public DynamicUnit? living => Value != null && Value is DynamicUnit { isDead: false, unitId.Length: > 0 } unit ? unit : null;

    public static implicit operator SharedUnit(Unit? value) => new() { Value = value };
}
