namespace GameLogic.Client;

/// <summary>The unit strikes at whom earlier tasks have chosen. Fails when the clip of the last blow is still playing.</summary>
public class PlayerAttack : AttackBase
{
    public SharedUnit attackObject { get; set; } = new();

    protected override void OnStart()
    {
        if (!m_dynamicUnit.IsPlaying(animationName))
        {
            Begin(attackObject.Value as DynamicUnit);
            PlayAtOwnSpeed();
            base.OnStart();
        }
    }

    protected override TreeStatus OnUpdate()
    {
        if (!m_isPlayAnim)
        {
            return TreeStatus.Failure;
        }
        PlayEffect(effectName);
        MoveToward();
        if (!m_isPlayHud)
        {
            List<DynamicUnit> units = ListPool<DynamicUnit>.Get();
            GetUnits(units);
            SendAllEvent(units);
            ListPool<DynamicUnit>.Release(units);
        }
        return m_dynamicUnit.IsPlaying(animationName) ? TreeStatus.Running : TreeStatus.Success;
    }

    /// <summary>Adds those whom the attack hits.</summary>
    protected virtual void GetUnits(List<DynamicUnit> units) => UnitManager.Ins.GetHitUnitsOnlyBeAttack<Monster>(Transform, hitRange, ref units);
}
