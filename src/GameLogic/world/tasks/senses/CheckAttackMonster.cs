namespace GameLogic.Client;

/// <summary>Finds the nearest monster that the unit can strike from where it stands.</summary>
public class CheckAttackMonster : UnitCondition<DynamicUnit>
{
    public SharedUnit attackObject { get; set; } = new();

    protected override bool Holds()
    {
        int reach = m_dynamicUnit.unitProp.attackRangeValue;
        float distance = float.MaxValue;
        if (!UnitManager.Ins.GetNearstEnemyWithoutBeAttack(Transform, reach, out Monster? monster, ref distance) || distance >= reach)
        {
            return false;
        }
        attackObject.Value = monster;
        return true;
    }
}
