namespace GameLogic.Client;

/// <summary>An attack with a cooldown. Fails while that is under way.</summary>
public abstract class CooldownAttack : PlayerAttack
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
        CDManager.Ins.Clear(m_dynamicUnit);
    }

    protected override TreeStatus OnUpdate()
    {
        TreeStatus status = base.OnUpdate();
        if (status == TreeStatus.Success)
        {
            // The tables give the hero the length of his blow here, and all others the seconds from one attack to the next.
            CDManager.Ins.StartCD(m_dynamicUnit, animationName, m_dynamicUnit.unitProp.attackSpdValue);
        }
        return status;
    }
}
