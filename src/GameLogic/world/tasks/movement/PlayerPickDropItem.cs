using System.Numerics;

namespace GameLogic.Client;

/// <summary>The hero walks from item to item until none is left that he can pick up; he does that by walking over them.</summary>
public class PlayerPickDropItem : SeekBase
{
    public string animationName { get; set; } = "";

    protected override Vector3 Target() => DropItemManager.Ins.GetNearestDropItem(Transform.Position, out DropItem? item, out _) ? item.endPos : Transform.Position;

    protected override void OnStart()
    {
        base.OnStart();
        m_dynamicUnit.PlayAnimation(animationName);
    }

    protected override TreeStatus OnUpdate()
    {
        if (!m_dynamicUnit.isCanMove || !DropItemManager.Ins.GetNearestDropItem(Transform.Position, out DropItem? item, out _))
        {
            return TreeStatus.Failure;
        }
        SetDestination(item.endPos);
        return TreeStatus.Running;
    }
}
