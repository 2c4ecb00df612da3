namespace GameLogic.Client;

/// <summary>Finds the nearest item on the ground that the hero can pick up.</summary>
public class CheckPickDropItem : ConditionTask
{
    public SharedVector3 pickPosktion { get; set; } = new();

    protected override TreeStatus OnUpdate()
    {
        if (!DropItemManager.Ins.GetNearestDropItem(Transform.Position, out DropItem? item, out _))
        {
            return TreeStatus.Failure;
        }
        pickPosktion.Value = item.endPos;
        return TreeStatus.Success;
    }
}
