namespace GameLogic.Client;

/// <summary>Finds the nearest monster in sight, unless it can be struck from here.</summary>
public class CheckSeeMonster : UnitCondition<DynamicUnit>
{
    public SharedUnit targetObjects { get; set; } = new();

    protected override bool Holds()
    {
        UnitProp prop = m_dynamicUnit.unitProp;
        if (!UnitManager.Ins.GetNearstEnemy(Transform, prop.sightValue, out Monster? monster, out float distance) || distance <= prop.attackRangeValue)
        {
            return false;
        }
        targetObjects.Value = monster;
        return true;
    }
}
