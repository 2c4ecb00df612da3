using Google.Protobuf;

namespace GameLogic.Server;

/// <summary>
/// The server inside the game. It answers what is asked over <see cref="NetEvent"/>, by itself or after a question to the
/// game server. A handler reads its whole payload before it waits for anything: the payload goes when the handler returns.
/// </summary>
public partial class ServerManager : Singler<ServerManager>, ISingler
{
    private readonly HashSet<string> m_waiting = [];

    /// <summary>The player's hero. A request that comes before there is one fails, with a line in the log.</summary>
    private static ServerPlayerProp Hero => ServerUnitManager.Ins.playerProp ?? throw new InvalidOperationException("There is no hero yet.");

    public virtual void OnInit()
    {
    }

    /// <summary>Learns the kinds of buffs and skills, and takes all requests from now on.</summary>
    public void Load()
    {
        ServerBuffFactory.Ins.Init();
        ServerSkillManager.Ins.Load();
        NetEvent requests = API.NetEvent;
        requests.Add(NetEventId.CLIENT_SERVER_LOGIN_GAME, OnLoginGameHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CREATE_ROLE, OnReciveCreatePlayerHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CREATE_MONSTER, OnCreateMonsterHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CREATE_BOSS, OnCreateBossHandler);
        requests.Add(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER, OnResurrectionPlayerHandler);
        requests.Add(NetEventId.CLIENT_SERVER_ENTER_LEVEL, OnEnterLevelHandler);
        requests.Add(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, OnLeaveLevelHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_GATE_GIFT, OnRequestGateGiftHandler);
        requests.Add(NetEventId.CLIENT_SERVER_UPDATE_UNIT_INFO, OnUpdateUnitInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_ATTACK, OnAttackHandler);
        requests.Add(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, OnEnterNextLevelHandler);
        requests.Add(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, OnQuestBagDataHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_ITEM_INFO, OnQuestItemInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_USE_ITEM, OnQuestUseItemInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_UN_USE_ITEM, OnQuestUnUseItemInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_EQUIP_INFO, OnQuestEquipInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_BAG_EQUIP_INFO, OnQuestBagEquipInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_EQUIPPED_EQUIP_INFO, OnQuestEquippedEquipHandler);
        requests.Add(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, OnQuestUseSkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, OnQuestUnUseSkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_UPDATE_SKILL_INFO, OnQuestUpdateSkillCooltimeHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CREATE_PARTNER, OnCreatePartnerHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SWAP_SKILL_INFO, OnQuestSwapSkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_PLAY_SKILL, OnQuestPlaySkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SKILL_HURT, OnQuestSkillHurtHandler);
        requests.Add(NetEventId.CLIENT_SERVER_PICK_DROP_ITEM_SUCCEED, OnPickDropItemSucceedHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_ALL_MAIN_SKILL, OnQuestMainSkillAllHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REQUEST_ALL_ASSIST_SKILL, OnQuestAssistSkillAllHandler);
        requests.Add(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, OnQuestMosaicSkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_DISMANTLE_SKILL, OnQuestDismantleSkillHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SELL_BAG_ITEMS, OnQuestSellBagItemsHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, OnQuestSellBagSingleItemHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CHAT_INFO, OnRecivedChatHandler);
        requests.Add(NetEventId.CLIENT_SERVER_CHANGE_USER_NAME, OnRecivedChangeUserNameHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SEND_MAIL, OnRecivedSendMailHandler);
        requests.Add(NetEventId.CLIENT_SERVER_SEND_SYSTEM_MAIL, OnRecivedSendSystemMailHandler);
        requests.Add(NetEventId.CLIENT_SERVER_GET_MAIL_DETAILS, OnRecivedMailDetailsHandler);
        requests.Add(NetEventId.CLIENT_SERVER_ACCEPT_MAIL, OnRecivedMailAcceptItemHandler);
        requests.Add(NetEventId.CLIENT_SERVER_GET_ALL_ITEM_MAIL, OnRecivedGetAllItemMailHandler);
        requests.Add(NetEventId.CLIENT_SERVER_DEL_ALL_ITEM_MAIL, OnRecivedDelAllItemMailHandler);
        requests.Add(NetEventId.CLIENT_SERVER_GET_RANK_INFO, OnRecivedGetRankInfoHandler);
        requests.Add(NetEventId.CLIENT_SERVER_ONREADY, OnRecivedOnReadyHandler);
        requests.Add(NetEventId.CLIENT_SERVER_ENTER_FIGHT_SCENE, OnRecivedEnterFightSceneHandler);
        requests.Add(NetEventId.CLIENT_SERVER_GET_OTHER_EQUIP_INFO, OnRecivedGetOtherEquipHandler);
        requests.Add(NetEventId.CLIENT_SERVER_STORE_BUY_EQUIP, OnRecivedStoreBuyEquipHandler);
        requests.Add(NetEventId.CLIENT_SERVER_STORE_BUY_SITEM, OnRecivedStoreBuySItemHandler);
        requests.Add(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, OnRecivedGuidanceHandler);
    }

    /// <summary>Saves what belongs to the player and forgets it. The handlers stay for the next one.</summary>
    public void Reset()
    {
        // As long as there is a hero for whom it can be done.
        API.NetEvent.TakeLeave();
        // What was asked for him has no effect any more.
        m_loginNumber++;
        Steps.TakeAll(
            // First, while the storages still hold what is to be saved.
            SaveManager.Ins.ResetSave,
            ServerUnitManager.Ins.Reset,
            ServerSkillManager.Ins.Reset,
            ServerBagManager.Ins.Reset,
            ServerAssistManager.Ins.Reset,
            ServerLocatManager.Ins.Reset,
            PingManager.Ins.Stop,
            ServerEquipManager.Ins.Reset,
            API.NetEvent.DropAnswers);
    }

    /// <summary>Has the client show the text of an error.</summary>
    public void SendSystemError(int code) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_SYSTEM_MESSAGE, VarStore.CreateVarStore().AddInt(code));

    /// <summary>
    /// Asks the game server. Null when there is no reply for this player: the session has ended, he has left, or the call
    /// failed, which is in the log.
    /// </summary>
    internal async Task<T?> Ask<T>(IMessage request) where T : class, IMessage
    {
        int number = m_loginNumber;
        try
        {
            return await API.Session.Call(request) is T reply && number == m_loginNumber ? reply : null;
        }
        catch (Exception failure)
        {
            LogUtils.Error("ServerManager::Ask ", request.Descriptor.Name, " ", failure.ToString());
            return null;
        }
    }

    /// <summary>Like <see cref="Ask"/>, and null, too, while the same request waits for its reply: on a slow line, the player taps again.</summary>
    private async Task<T?> AskOnce<T>(IMessage request) where T : class, IMessage
    {
        string question = $"{request.Descriptor.Name} {request}";
        if (!m_waiting.Add(question))
        {
            return null;
        }
        try
        {
            return await Ask<T>(request);
        }
        finally
        {
            m_waiting.Remove(question);
        }
    }

    /// <summary>Whether a reply is a refusal. The player is told then.</summary>
    internal static bool IsRefused(int error)
    {
        if (error <= ErrorCode.ERR_Success)
        {
            return false;
        }
        API.CommonUI.ShowSystemError(error);
        return true;
    }
}
