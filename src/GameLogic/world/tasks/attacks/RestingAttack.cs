namespace GameLogic.Client;

/// <summary>An attack after which the unit has to rest. Fails until it has.</summary>
public abstract class RestingAttack : PlayerAttack
{
    protected override void OnStart()
    {
        if (CDManager.Ins.CheckCD(m_dynamicUnit, animationName))
        {
            return;
        }
        if (!m_dynamicUnit.IsPlaying(animationName))
        {
            Begin(attackObject.Value as DynamicUnit);
            m_dynamicUnit.PlayAnimation(animationName);
        }
        base.OnStart();
        CDManager.Ins.Clear(m_dynamicUnit);
    }

    protected override TreeStatus OnUpdate()
    {
        TreeStatus status = base.OnUpdate();
        if (status == TreeStatus.Success)
        {
            // Those who act by themselves have their pauses, in seconds, where the hero has the length of his blow.
            CDManager.Ins.StartCD(m_dynamicUnit, animationName, m_dynamicUnit.unitProp.attackSpdValue);
        }
        return status;
    }
}
