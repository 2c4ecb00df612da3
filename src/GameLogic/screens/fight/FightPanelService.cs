namespace GameLogic.Screens;

/// <summary>Does what the player asks for on the fight's screen, and runs its clock.</summary>
public class FightPanelService : PanelService<FightPanel>
{
    public override bool Stop()
    {
        // OnHide, which stops the clock as well, does not run on a panel that is still loading.
        m_panel?.StopCountDown();
        return base.Stop();
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<FightPanelService>());
        On(FightPanel.FIGHTPANEL_CLICK_SKILL_ICON, static _ => API.UIService.Open<IdleConfigPanelService>(null));
        On(FightPanel.FIGHTPANEL_PLAY_SKILL, OnClickPlaySkillHandler);
        On(FightPanel.FIGHTPANEL_EXIT_FIGHT_SCENE, OnClickExitHandler);
        On(FightPanel.FIGHTPANEL_CLICK_GIFT, OnClickGiftHandler);
        On(FightPanel.CLICK_HANDBOOK, static _ => HandBookPanelService.Open("FightPanel"));
        On(GameEventId.PLAYER_START_FIGHT, _ => m_panel?.StartCountDown());
        On(GameEventId.PLAYER_END_FIGHT, _ => m_panel?.StopCountDown());
        On(GameEventId.ENTER_NEXT_LEVEL, _ => m_panel?.ResetCountDown());
        On(GameEventId.PLAYER_DEAD_EVENT, _ => m_panel?.ResetCountDown());
    }

    // Who finds these two by himself need not be shown them.
    private static void OnClickExitHandler(VarStore varStore)
    {
        GuidanceManager.Ins.EndGuide((int)GuidanceType.GoHome);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
    }

    private static void OnClickGiftHandler(VarStore varStore)
    {
        GuidanceManager.Ins.EndGuide((int)GuidanceType.OpenGifts);
        API.UIService.Open<GiftTipPanelService>(null);
    }

    private static void OnClickPlaySkillHandler(VarStore varStore)
    {
        Player? player = UnitManager.Ins.player;
        if (player == null || player.skillGroup.GetSkillByIndex(varStore.GetInt()) is not { skillInfo: { } info } skill)
        {
            return;
        }
        if (player.unitProp.mpValue < skill.skillProp.needMP)
        {
            API.CommonUI.ShowFailedUIText("ManaIsEmpty");
            return;
        }
        SkillTargetType type = (SkillTargetType)info.targetType;
        if (type is not (SkillTargetType.Target or SkillTargetType.Self or SkillTargetType.Friendly))
        {
            return;
        }
        DynamicUnit? target = FindTarget(player, type);
        if (target == null)
        {
            API.CommonUI.ShowFailedUIText("AttackHaveNoTarget");
            return;
        }
        SkillManager.Ins.ManualPlay(skill, info, player, target);
    }

    private static DynamicUnit? FindTarget(Player player, SkillTargetType type)
    {
        float range = player.unitProp.attackRangeValue, nearest = float.MaxValue;
        switch (type)
        {
            case SkillTargetType.Target:
                UnitManager.Ins.GetNearstEnemyWithoutBeAttack(player.Transform, range, out Monster? monster, ref nearest);
                return monster;
            case SkillTargetType.Friendly:
                UnitManager.Ins.GetFrendlyLowestHp(player, range, out DynamicUnit? friend);
                return friend;
            default:
                return player;
        }
    }
}
