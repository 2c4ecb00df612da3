namespace GameLogic.Screens;

/// <summary>Something that shows how much gold the hero has, and is told whenever that changes.</summary>
public abstract class GoldWatcher : Component
{
    protected override void OnEnable()
    {
        API.GameEvent.Add(GameEventId.GOLD_REFRESH_FINISHED, OnRefreshGoldHandler);
        if (UnitManager.Ins.playerProp is { } hero)
        {
            Show(hero.gold);
        }
    }

    protected override void OnDisable() => API.GameEvent.Remove(GameEventId.GOLD_REFRESH_FINISHED, OnRefreshGoldHandler);

    protected abstract void Show(long gold);

    private void OnRefreshGoldHandler(VarStore varStore) => Show(varStore.GetInt64());
}
