namespace GameLogic.Client;

/// <summary>A monster ends, and its figure goes back to the pool.</summary>
public class MonsterDead : DeadBase
{
    protected override void Leave() => UnitManager.Ins.DestroyMonster(GetComponent<MonsterWarp>()!);
}
