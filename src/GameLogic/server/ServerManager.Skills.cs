namespace GameLogic.Server;

// The hero's slots and skills, and casts of all units.
public partial class ServerManager
{
    /// <summary>The place of "by hand" in the request for a cast.</summary>
    private const int CAST_BY_HAND = 4;

    private void OnQuestUseSkillHandler(VarStore varStore)
    {
        if (IsHeroAlive(varStore))
        {
            ServerSkillManager.Ins.AddSkill(varStore);
        }
    }

    private void OnQuestUnUseSkillHandler(VarStore varStore)
    {
        if (IsHeroAlive(varStore))
        {
            ServerSkillManager.Ins.RemoveSkill(varStore);
        }
    }

    private void OnQuestSwapSkillHandler(VarStore varStore)
    {
        if (IsHeroAlive(varStore))
        {
            ServerSkillManager.Ins.SwapSkill(varStore);
        }
    }

    private void OnQuestUpdateSkillCooltimeHandler(VarStore varStore)
    {
        if (IsHeroAlive(varStore))
        {
            ServerSkillManager.Ins.UpdateSkillCoolTime(varStore);
        }
    }

    private void OnQuestPlaySkillHandler(VarStore varStore)
    {
        // In the frame in which the hero dies, his own tree may still ask.
        if (IsHeroAlive(varStore, isByHand: varStore.GetBool(CAST_BY_HAND)))
        {
            ServerSkillManager.Ins.Play(varStore);
        }
    }

    private void OnQuestSkillHurtHandler(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        int castId = varStore.GetInt();
        string skillId = varStore.GetString();
        ServerSkillManager.Ins.ExecuteHurt(unitUid, castId, skillId, varStore);
    }

    private void OnQuestMainSkillAllHandler(VarStore varStore) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_REQUEST_ALL_MAIN_SKILL, ServerBagManager.Ins.GetAllSkillItem(SkillItemType.Main));

    private void OnQuestAssistSkillAllHandler(VarStore varStore) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_REQUEST_ALL_ASSIST_SKILL, ServerBagManager.Ins.GetAssistSkillItem(varStore.GetInt64(), varStore.GetInt()));

    private void OnQuestMosaicSkillHandler(VarStore varStore) => ServerSkillManager.Ins.MosaicSkill(varStore);

    private void OnQuestDismantleSkillHandler(VarStore varStore) => ServerSkillManager.Ins.DismantleSkill(varStore);

    /// <summary>While the hero is dead, no unit can cast and no slot can change. Only the player's own requests show a message.</summary>
    private static bool IsHeroAlive(VarStore varStore, bool isByHand = true)
    {
        // He may have left the game in the middle of a cast.
        if (ServerUnitManager.Ins.playerProp is not { } player)
        {
            return false;
        }
        if (player.dead && isByHand && varStore.GetString(0) == player.uniqueId)
        {
            API.CommonUI.ShowFailedUIText("Player_Dead_Tip");
        }
        return !player.dead;
    }
}
