using System.Globalization;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

// The hero's life.
public partial class ServerUnitManager
{
    public ServerPlayerProp CreatePlayer(G2C_GetUserInfo userInfo)
    {
        playerProp = ObjectPoolEx<ServerPlayerProp>.Get();
        playerProp.Load(userInfo);
        playerProp.Init(RowOf(playerProp.level));
        PlayerLoadBuff();
        Add(playerProp);
        return playerProp;
    }

    /// <summary>Gives the hero the buffs of his level.</summary>
    public void PlayerLoadBuff()
    {
        foreach (string buffId in playerProp!.heroInfo.defaultBuff)
        {
            if (ServerBuffFactory.Ins.Get(buffId, playerProp.uniqueId) is { } buff)
            {
                playerProp.AddDefaultBuff(buff);
            }
        }
    }

    /// <summary>Brings the hero back to life and to full health, with nothing but the buffs of his level and his equipment.</summary>
    public void ResetPlayer()
    {
        if (playerProp is null)
        {
            return;
        }
        playerProp.ClearBuff();
        playerProp.Reset();
        if (ServerSkillManager.Ins.GetSkillLogic(playerProp.uniqueId) is { } skillLogic)
        {
            skillLogic.Reset();
            ServerEquipManager.Ins.ResetPlayer(playerProp, skillLogic);
        }
        PlayerLoadBuff();
        playerProp.ResetHp();
        playerProp.ResetMp();
    }

    /// <summary>Answers what happens to the hero, until his death.</summary>
    public void Listener()
    {
        if (playerProp is not null)
        {
            playerProp.RemoveEventListeners();
            Listen(playerProp, OnPlayerPropRefreshHandler, OnPlayerPropDeadHandler);
        }
    }

    /// <summary>Takes over what the game server says of the hero.</summary>
    public void LoadProtoBaseProp(G2C_RefreshBaseProp message)
    {
        if (playerProp is null)
        {
            return;
        }
        int level = playerProp.level;
        playerProp.LoadProtoBaseProp(message);
        if (playerProp.level <= level)
        {
            return;
        }
        playerProp.ClearDefaultBuff();
        playerProp.ReLoad(RowOf(playerProp.level));
        PlayerLoadBuff();
        playerProp.ResetHp();
        playerProp.ResetMp();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_LEVEL_UP, VarStore.CreateVarStore().AddString(playerProp.uniqueId).AddInt(playerProp.level));
    }

    private void OnPlayerPropRefreshHandler(VarStore varStore) => ServerManager.Ins.RefreshPlayerPropToClient();

    private void OnPlayerPropDeadHandler(VarStore varStore)
    {
        if (varStore.GetObject() is not ServerPlayerProp player)
        {
            return;
        }
        player.RemoveEventListeners();
        // Not at once: the hit that killed him may have more targets.
        API.Next.Next(OnNextFrameClearHandler, null);
        ServerSkillManager.Ins.GetSkillLogic(player.uniqueId)?.Reset();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PLAYER_DEAD, VarStore.CreateVarStore().AddString(player.uniqueId));
        API.Session.Send(new C2G_PlayerDead { GateLevel = player.location });
        API.Sdk.Umeng.CollectRoleDead(player.location.ToString(CultureInfo.InvariantCulture));
    }

    private void OnNextFrameClearHandler(VarStore varStore) => Clear();

    private static HeroInfo RowOf(int level) => API.Serializer.GetSerializer<HeroSerializer>()!.GetHeroInfo(level);
}
