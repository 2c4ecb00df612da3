using System.Numerics;

namespace GameLogic.Client;

// As long as nobody lays out levels, a fight is a single square, on which the hero stands.
public partial class FightSceneService
{
    private const int SIZE = 6;

    private static readonly Vector3 s_middle = new(SIZE / 2f - 0.5f, 0f, SIZE / 2f - 0.5f);

    /// <summary>Begins the fight.</summary>
    protected static void StartFight()
    {
        UnitManager.Ins.SetBehavior(true);
        API.GameEvent.Send(GameEventId.PLAYER_START_FIGHT, null);
    }

    private void LayStage()
    {
        TileManager tiles = TileManager.Ins;
        Vector2Int size = new(SIZE, SIZE);
        tiles.PreLoad(SceneObject.Find("[Generator2D]")!.Transform, size, size);
        tiles.Build(CellType.Start, Vector3.Zero, default, 0, size);
        tiles.UpdateShowTile(s_middle);
        SceneObject.FindComponent<NavigationSurface>()!.Build();
        UnitManager.Ins.SetOperator(m_useManualMode);
        UnitManager.Ins.SetPosition(s_middle);
        FightSceneAssemblyFinished();
    }

    private static void ResetStage()
    {
        UnitManager.Ins.SetPosition(s_middle);
        StartFight();
    }
}
