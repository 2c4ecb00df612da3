/*
 * Remembers one monster in m_monster and offers it again while it is alive and UnitManager still
 * knows its id; otherwise it searches anew within sightValue. The memory outlasts single runs and
 * is cleared when the behavior completes.
 */
namespace GameLogic.Client;

/// <summary>Finds the monster that a partner goes for, and keeps to it as long as it lives.</summary>
public class CheckPartnerSeeMonster : UnitCondition<DynamicUnit>
{
    private Monster? m_monster;

    public SharedUnit targetObject { get; set; } = new();

    protected override bool Holds()
    {
        if (m_monster != null && !m_monster.isDead && UnitManager.Ins.GetUnitById(m_monster.unitId) != null)
        {
            targetObject.Value = m_monster;
            return true;
        }
        UnitProp prop = m_dynamicUnit.unitProp;
        if (!UnitManager.Ins.GetNearstEnemy(Transform, prop.sightValue, out m_monster, out float distance))
        {
            targetObject.Value = null;
            return false;
        }
        // Here targetObject keeps its former value, unlike when nothing is in sight.
        if (distance <= prop.attackRangeValue)
        {
            return false;
        }
        targetObject.Value = m_monster;
        return true;
    }

    protected override void OnBehaviorComplete() => m_monster = null;
}
