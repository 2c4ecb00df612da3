namespace GameLogic.Client;

/// <summary>A question about the unit on the tree's object.</summary>
public abstract class UnitCondition<T> : ConditionTask where T : DynamicUnit
{
    protected T m_dynamicUnit = null!;

    protected abstract bool Holds();

    protected override void OnAwake() => m_dynamicUnit = GetComponent<T>()!;

    protected override TreeStatus OnUpdate() => m_dynamicUnit != null && Holds() ? TreeStatus.Success : TreeStatus.Failure;
}
