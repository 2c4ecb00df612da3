namespace GameLogic.Client;

/// <summary>Finds whom the monster hunts: the nearest of the hero's side in sight, unless it can strike him from here.</summary>
public class CheckMonsterSeePlayer : UnitCondition<Monster>
{
    public SharedUnit targetObject { get; set; } = new();

    protected override bool Holds()
    {
        UnitProp prop = m_dynamicUnit.unitProp;
        if (!UnitManager.Ins.GetMonsterAttackTargetNearest(Transform, prop.sightValue, out Unit? unit, out float distance))
        {
            m_dynamicUnit.damageActive = false;
            targetObject.Value = null;
            return false;
        }
        if (distance <= prop.attackRangeValue)
        {
            return false;
        }
        targetObject.Value = unit;
        return true;
    }
}
