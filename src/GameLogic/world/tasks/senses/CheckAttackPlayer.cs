namespace GameLogic.Client;

/// <summary>Finds the nearest of the hero's side whom the monster can strike from where it stands.</summary>
public class CheckAttackPlayer : UnitCondition<DynamicUnit>
{
    public SharedUnit attackObject { get; set; } = new();

    protected override bool Holds()
    {
        if (!UnitManager.Ins.GetMonsterAttackTargetNearest(Transform, m_dynamicUnit.unitProp.attackRangeValue, out Unit? unit))
        {
            return false;
        }
        attackObject.Value = unit;
        return true;
    }
}
