namespace GameLogic.Client;

/// <summary>Finds a monster at which the hero can leap: not within reach of his blows, and with nothing but floor in between.</summary>
public class CheckPlayerTeleport : UnitCondition<Player>
{
    public SharedUnit sharedTargetUnit { get; set; } = new();

    protected override bool Holds()
    {
        PlayerProp prop = (PlayerProp)m_dynamicUnit.unitProp;
        if (!UnitManager.Ins.GetTeleportTarget(Transform.Position, prop.attackRangeValue, prop.teleportValue, out Monster? monster)
            || Navigation.Ray(Transform.Position, monster.Transform.Position, out _))
        {
            return false;
        }
        sharedTargetUnit.Value = monster;
        return true;
    }
}
