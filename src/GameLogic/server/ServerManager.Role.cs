using GameLogic.Client.Messages;
using GameLogic.Screens;

namespace GameLogic.Server;

// The player's hero, with all that he owns, as the game server knows him.
public partial class ServerManager
{
    private void OnReciveCreatePlayerHandler(VarStore varStore) => RequestUserInfo();

    /// <summary>Fetches the player's record and makes his hero of it. When that fails he is back at the login.</summary>
    public async void RequestUserInfo()
    {
        int number = m_loginNumber;
        try
        {
            G2C_GetUserInfo? userInfo = await API.Session.Call(new C2G_GetUserInfo { AccountUID = m_accountUID }) as G2C_GetUserInfo;
            // The request may have been sent twice, and the first reply has made the hero.
            if (number != m_loginNumber || ServerUnitManager.Ins.playerProp is not null)
            {
                return;
            }
            Check(userInfo?.Error ?? throw new InvalidOperationException("The session was closed before the hero came."));
            CreateRole(userInfo);
        }
        catch (Exception failure)
        {
            if (number == m_loginNumber)
            {
                LogUtils.Error("ServerManager::RequestUserInfo ", failure.ToString());
                GiveUpRole(failure is SessionException refusal ? ErrorCode.TextOf(refusal.error) : null);
            }
            return;
        }
        // The client has its hero by now, so what fails from here on is only logged.
        SendRoleBuffIfo(Hero);
        RefreshBagDataToClient();
        PingManager.Ins.Start();
        CollectRole();
    }

    /// <summary>Takes a player whose hero does not come back to the login, where he can try again.</summary>
    /// <param name="reason">What he is told; null when the cause is unknown.</param>
    public void GiveUpRole(string? reason) => Steps.TakeAll(
        // Before the message: the end of the session would open a second message box.
        API.Session.Disconnect,
        API.Scene.ResetGame,
        static () => API.SceneService.Open<LoginSceneService>(null),
        () => API.CommonUI.ShowMsgBox(reason ?? API.Text.GetUIString("LoginPanel_NoRole"), (int)PopWindowType.OK));

    /// <summary>Tells the client what it needs to make the hero.</summary>
    public void SendCreateRoleInfo(ServerPlayerProp prop, ServerSkillLogic skillLogic) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CREATE_ROLE, VarStore.CreateVarStore()
            .AddStore(prop.ToStore())
            .AddStore(prop.dynamicProp.ToStore())
            .AddStore(skillLogic.skillGroup.ToStore()));

    /// <summary>Tells the client which buffs the hero has.</summary>
    public void SendRoleBuffIfo(ServerPlayerProp prop)
    {
        List<string> ids = [];
        prop.GetBuffIds(ids);
        VarStore answer = VarStore.CreateVarStore().AddInt(ids.Count);
        ids.ForEach(id => answer.AddString(id));
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_REFRESH_BUFF, answer);
    }

    private void CreateRole(G2C_GetUserInfo userInfo)
    {
        LogUtils.Log("ServerManager::OnReciveCreatePlayerHandler");
        ServerItemManager.Ins.Load(userInfo);
        ServerPlayerProp player = ServerUnitManager.Ins.CreatePlayer(userInfo);
        ServerSkillLogic skillLogic = ServerSkillManager.Ins.GetPlayerSkillLogic(player);
        if (skillLogic.skillGroup.GetByIndex(ServerUsedSkillGroupStorage.NORMAL_ATTACK) is { } saved)
        {
            skillLogic.RemoveSkill(saved.mainSkillUid, out _);
        }
        if (ServerItemManager.Ins.CreateHiddenSkillItem(API.Config!.equip_default_skill) is { } attack)
        {
            skillLogic.AddSkill(attack, ServerUsedSkillGroupStorage.NORMAL_ATTACK, 0f, out _);
        }
        ServerUnitManager.Ins.Listener();
        // Replaces the default attack by that of a worn weapon.
        ServerEquipManager.Ins.InitPlayer(player, skillLogic);
        SendCreateRoleInfo(player, skillLogic);
    }

    private static void CollectRole()
    {
        ServerPlayerProp player = Hero;
        string[] skills = [.. ServerSkillManager.Ins.GetPlayerSkillLogic(player).skillGroup.skillList.Select(static skill => skill?.skillId ?? "")];
        API.Sdk.Umeng.CollectSkillGroup(skills[0], skills[1], skills[2], skills[3], skills[ServerUsedSkillGroupStorage.NORMAL_ATTACK]);
        API.Bugly.OutputGameData("UserName", player.userName);
    }
}
