namespace GameLogic.Client;

/// <summary>Whether the stick moves the unit, and it can walk now.</summary>
public class CheckRun : UnitCondition<DynamicUnit>
{
    public SharedBool moving { get; set; } = new();

    protected override bool Holds() => moving.Value && m_dynamicUnit.isCanMove;
}
