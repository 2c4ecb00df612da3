namespace GameLogic.Client;

/// <summary>Whether the unit is in a state.</summary>
public class CheckUnitState : UnitCondition<DynamicUnit>
{
    public UnitState state { get; set; }

    protected override bool Holds() => m_dynamicUnit.state == state;
}
