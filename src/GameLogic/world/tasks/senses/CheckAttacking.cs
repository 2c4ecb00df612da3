namespace GameLogic.Client;

/// <summary>Whether the unit plays one of these clips.</summary>
public class CheckAttacking : UnitCondition<DynamicUnit>
{
    public List<string> attackAnims { get; set; } = [];

    protected override bool Holds() => attackAnims.Contains(m_dynamicUnit.animationName);
}
