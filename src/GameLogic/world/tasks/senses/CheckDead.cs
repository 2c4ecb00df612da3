namespace GameLogic.Client;

/// <summary>Whether the server has said that the unit is dead.</summary>
public class CheckDead : UnitCondition<DynamicUnit>
{
    protected override bool Holds() => m_dynamicUnit.isDead;
}
