/*
 * Succeeds while the hero exists and is closer than distance, measured with Distance2D; exactly at
 * that distance it fails.
 */
namespace GameLogic.Client;

/// <summary>Whether the hero is near.</summary>
public class CheckDistancePlayer : ConditionTask
{
    public float distance { get; set; }

    protected override TreeStatus OnUpdate()
    {
        Player? hero = UnitManager.Ins.player;
        return hero != null && MathUtils.Distance2D(hero.Transform.Position, Transform.Position) < distance ? TreeStatus.Success : TreeStatus.Failure;
    }
}
