namespace GameLogic.Screens;

/// <summary>Shows on the text beside it how much gold the hero has.</summary>
public class GoldText : Component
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

    private void OnRefreshGoldHandler(VarStore varStore) => Show(varStore.GetInt64());

    private void Show(long gold) => SkillTexts.Write(GetComponent<CText>(), StringUtils.ToStringNonAlloc(gold));
}
