namespace GameLogic.Client;

/// <summary>Whether the monster has been hit since it lost sight of everybody.</summary>
public class CheckBeAttack : UnitCondition<Monster>
{
    protected override bool Holds() => m_dynamicUnit.damageActive;
}
