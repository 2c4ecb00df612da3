/*
 * Reads the unit's state afresh at each update and answers at once with Success or Failure, never
 * Running.
 */
namespace GameLogic.Client;

/// <summary>Whether the unit is in a state.</summary>
public class CheckUnitState : ConditionTask
{
    private DynamicUnit m_dynamicUnit = null!;

    public UnitState state { get; set; }

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>()!;

    protected override TreeStatus OnUpdate() => m_dynamicUnit.state == state ? TreeStatus.Success : TreeStatus.Failure;
}
