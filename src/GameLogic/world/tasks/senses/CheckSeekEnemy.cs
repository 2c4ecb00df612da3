namespace GameLogic.Client;

/// <summary>Finds where the hero goes by himself: to the nearest monster in sight, or to an item that lies nearer.</summary>
public class CheckSeekEnemy : UnitCondition<DynamicUnit>
{
    public SharedVector3 targetPosition { get; set; } = new();

    public SharedBool sharedIsDropItem { get; set; } = new();

    protected override bool Holds()
    {
        if (!m_dynamicUnit.isCanMove)
        {
            return false;
        }
        bool seesMonster = UnitManager.Ins.GetNearstEnemy(Transform, m_dynamicUnit.unitProp.sightValue, out Monster? monster, out float distance);
        if (DropItemManager.Ins.GetNearestDropItem(Transform.Position, out DropItem? item, out float squared) && (!seesMonster || MathF.Sqrt(squared) < distance))
        {
            (targetPosition.Value, sharedIsDropItem.Value) = (item.endPos, true);
            return true;
        }
        if (seesMonster)
        {
            (targetPosition.Value, sharedIsDropItem.Value) = (monster!.Transform.Position, false);
        }
        return seesMonster;
    }
}
