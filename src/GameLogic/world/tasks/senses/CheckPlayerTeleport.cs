namespace GameLogic.Client;

/// <summary>
/// Finds a monster at which the hero can leap: not within reach of his blows, with nothing but floor in between, and far enough
/// away that the leap brings him nearer.
/// </summary>
public class CheckPlayerTeleport : UnitCondition<Player>
{
    private const float MIN_LEAP = 0.5f;

    public SharedUnit sharedTargetUnit { get; set; } = new();

    protected override bool Holds()
    {
        PlayerProp prop = (PlayerProp)m_dynamicUnit.unitProp;
        if (!UnitManager.Ins.GetTeleportTarget(Transform.Position, prop.attackRangeValue, prop.teleportValue, out Monster? monster)
            || Navigation.Ray(Transform.Position, monster.Transform.Position, out _)
            || MathUtils.Distance2D(Transform.Position, monster.Transform.Position) < PlayerTeleport.GetStopDistance(m_dynamicUnit, monster) + MIN_LEAP)
        {
            return false;
        }
        sharedTargetUnit.Value = monster;
        return true;
    }
}
