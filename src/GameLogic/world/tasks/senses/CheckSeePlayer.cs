/*
 * Asks UnitManager for the nearest target within checkDistance and stores it in targetObject; when
 * there is none it fails and leaves the former target there.
 */
namespace GameLogic.Client;

/// <summary>Finds the nearest of the hero's side.</summary>
public class CheckSeePlayer : ConditionTask
{
    public float checkDistance { get; set; }

    public SharedUnit targetObject { get; set; } = new();

    protected override TreeStatus OnUpdate()
    {
        if (!UnitManager.Ins.GetMonsterAttackTargetNearest(Transform, checkDistance, out Unit? unit))
        {
            return TreeStatus.Failure;
        }
        targetObject.Value = unit;
        return TreeStatus.Success;
    }
}
