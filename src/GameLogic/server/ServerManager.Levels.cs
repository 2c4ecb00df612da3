using GameLogic.Client.Messages;

namespace GameLogic.Server;

// The hero's way through the levels, and back to life.
public partial class ServerManager
{
    private const float NEXT_LEVEL_SECONDS = 2f;
    private const float RESURRECTION_SECONDS = 0.1f;

    /// <summary>Gives up the monsters, partners and affixes of the level.</summary>
    public void ClearCurrentLevelData() => ServerUnitManager.Ins.Clear();

    private void OnEnterLevelHandler(VarStore varStore)
    {
        int mapType = varStore.GetEnum();
        int gateLevel = varStore.GetInt();
        Hero.SetLocation(gateLevel);
        ServerUnitManager.Ins.BeginLevelNumber();
        ClearCurrentLevelData();
        ServerUnitManager.Ins.RandomLevelBuff(mapType, gateLevel);
    }

    private void OnLeaveLevelHandler(VarStore varStore)
    {
        bool isDead = Hero.dead;
        ServerUnitManager.Ins.BeginLevelNumber();
        ClearCurrentLevelData();
        if (isDead)
        {
            // His event handlers were removed when he died.
            ServerUnitManager.Ins.Listener();
        }
        ServerUnitManager.Ins.ResetPlayer();
        RefreshPlayerPropToClient();
        SendUsedSkillPropChange();
        if (isDead)
        {
            SendResurrection();
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, null);
    }

    /// <summary>Reports the level to the game server. The next one can be loaded a while later, also when the pass is refused.</summary>
    private async void OnEnterNextLevelHandler(VarStore varStore)
    {
        C2G_PassGate request = new() { GateLevel = varStore.GetInt(), FightLoop = varStore.GetBool() };
        (int login, int level) = (m_loginNumber, ServerUnitManager.Ins.levelNumber);
        G2C_PassGate? reply;
        try
        {
            reply = await API.Session.Call(request) as G2C_PassGate;
        }
        catch (SessionException refusal)
        {
            LogUtils.Error("ServerManager::OnEnterNextLevelHandler ", refusal.ToString());
            reply = new G2C_PassGate { Error = refusal.error };
        }
        if (reply is null || login != m_loginNumber || API.Session.isDisposed)
        {
            return;
        }
        ServerPlayerProp player = Hero;
        if (reply.Error != ErrorCode.ERR_Success)
        {
            API.CommonUI.ShowSystemError(reply.Error);
        }
        else if (!request.FightLoop)
        {
            player.SetPassLevel(reply.GateLevel, reply.GiftLevel);
        }
        if (level == ServerUnitManager.Ins.levelNumber)
        {
            player.ResetHp();
            player.ResetMp();
            OnceTime.Get().Once(NEXT_LEVEL_SECONDS, () => OnDelayNextLevelHandler(level));
        }
        RefreshPlayerPropToClient();
    }

    /// <summary>Asks how many gifts wait for the player. With <c>FightLoop</c> the request passes no level, but its reply has their number.</summary>
    private async Task GetGateGifts()
    {
        if (await Ask<G2C_PassGate>(new C2G_PassGate { GateLevel = Hero.passGateLevel, FightLoop = true }) is { Error: ErrorCode.ERR_Success } reply)
        {
            Hero.SetPassLevel(Hero.passGateLevel, reply.GiftLevel);
            RefreshPlayerPropToClient();
        }
    }

    /// <param name="level">The level that was passed. If the player has begun another one or left meanwhile, the next one is not loaded.</param>
    private static void OnDelayNextLevelHandler(int level)
    {
        if (level == ServerUnitManager.Ins.levelNumber)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
        }
    }

    private void OnResurrectionPlayerHandler(VarStore varStore)
    {
        ServerUnitManager.Ins.Listener();
        ServerUnitManager.Ins.ResetPlayer();
        OnceTime.Get().Once(RESURRECTION_SECONDS, () =>
        {
            SendResurrection();
            // While the hero was dead, the client has ignored all changes of his slots.
            SendUsedSkillPropChange();
        });
    }

    private static void SendResurrection()
    {
        if (ServerUnitManager.Ins.playerProp is { } player)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_RESURRECTION_PLAYER, VarStore.CreateVarStore()
                .AddString(player.uniqueId)
                .AddStore(player.ToStore())
                .AddStore(player.dynamicProp.ToStore()));
        }
    }
}
