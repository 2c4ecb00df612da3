/*
 * Succeeds while the unit's current state equals the configured one.
 */
namespace GameLogic.Client;

public class CheckUnitState : UnitCondition<DynamicUnit>
{
    public UnitState state { get; set; }

    protected override bool Holds() => m_dynamicUnit.state == state;
}
