namespace GameLogic.Client;

/// <summary>A monster strikes whoever of the hero's side is nearest.</summary>
public class MonsterAttack : CooldownAttack
{
    protected override void GetUnits(List<DynamicUnit> units)
    {
        if (UnitManager.Ins.GetMonsterAttackTargetNearest(Transform, hitRange.distance, out Unit? unit))
        {
            units.Add((DynamicUnit)unit);
        }
    }
}
