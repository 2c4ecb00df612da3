using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>Tells units which buffs come and go, and keeps the hero's for the screens.</summary>
public class BuffDataService : PlayerDataService
{
    private readonly List<string> m_playerBuffIds = [];

    /// <summary>In the order in which they came; one that lies on him twice is there twice.</summary>
    public List<string> GetPlayerBuffIds() => m_playerBuffIds;

    public void AddBuff(string buffId)
    {
        m_playerBuffIds.Add(buffId);
        API.GameEvent.Send(GameEventId.PLAYER_BUFF_ADD, VarStore.CreateVarStore().AddString(buffId));
    }

    public void RemoveBuff(string buffId)
    {
        if (m_playerBuffIds.Remove(buffId))
        {
            API.GameEvent.Send(GameEventId.PLAYER_BUFF_REMOVE, VarStore.CreateVarStore().AddString(buffId));
        }
    }

    public void ClearBuff(string unitId)
    {
        m_playerBuffIds.Clear();
        API.GameEvent.Send(GameEventId.PLAYER_BUFF_CLEAR_ALL, VarStore.CreateVarStore().AddString(unitId));
    }

    /// <summary>Names a buff over its unit. Buffs without an icon go unnoticed.</summary>
    public void ShowBuffText(DynamicUnit unit, string buffId)
    {
        if (API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo(buffId) is { iconName: not "" } info)
        {
            unit.ShowText<UnitBuffText>(API.Text.GetUIString("EffTips_" + info.iconName));
        }
    }

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_ADD_NORMAL_BUFF, OnReciveAddNormalBuffHandler);
        On(NetEventId.SERVER_CLIENT_REMOVE_NORMAL_BUFF, OnReciveRemoveNormalBuffHandler);
        On(NetEventId.SERVER_CLIENT_ADD_TRIGGER_BUFF, OnReciveAddTriggerBuffHandler);
        On(NetEventId.SERVER_CLIENT_REMOVE_TRIGGER_BUFF, OnReciveRemoveTriggerBuffHandler);
        On(NetEventId.SERVER_CLIENT_CLEAR_ALL_BUFF, OnReciveClearAllBuffHandler);
        On(NetEventId.SERVER_CLIENT_REFRESH_BUFF, OnReciveRereshBuffHandler);
    }

    protected override void Clear() => m_playerBuffIds.Clear();

    private void OnReciveAddNormalBuffHandler(VarStore varStore)
    {
        string unitId = varStore.GetString();
        int buffUid = varStore.GetInt();
        string buffId = varStore.GetString();
        if (varStore.GetBool())
        {
            AddBuff(buffId);
        }
        if (ClientManager.TryGetUnit(unitId, out DynamicUnit? unit))
        {
            unit.OnPropAddBuffHandler(buffId);
            unit.AddBuffEffect(buffUid, buffId);
            ShowBuffText(unit, buffId);
        }
    }

    private void OnReciveRemoveNormalBuffHandler(VarStore varStore)
    {
        string unitId = varStore.GetString();
        int buffUid = varStore.GetInt();
        string buffId = varStore.GetString();
        if (varStore.GetBool())
        {
            RemoveBuff(buffId);
        }
        if (ClientManager.TryGetUnit(unitId, out DynamicUnit? unit))
        {
            unit.OnPropRemoveBuffHandler(buffId);
            unit.RemoveBuffEffect(buffUid, buffId);
        }
    }

    private void OnReciveAddTriggerBuffHandler(VarStore varStore)
    {
        string unitId = varStore.GetString(), buffId = varStore.GetString();
        if (varStore.GetBool())
        {
            AddBuff(buffId);
        }
        if (ClientManager.TryGetUnit(unitId, out DynamicUnit? unit))
        {
            unit.OnPropAddTriggerBuffHandler(buffId);
            ShowBuffText(unit, buffId);
        }
    }

    private void OnReciveRemoveTriggerBuffHandler(VarStore varStore)
    {
        string unitId = varStore.GetString(), buffId = varStore.GetString();
        if (varStore.GetBool())
        {
            RemoveBuff(buffId);
        }
        if (ClientManager.TryGetUnit(unitId, out DynamicUnit? unit))
        {
            unit.OnPropRemoveTriggerBuffHandler(buffId);
        }
    }

    private void OnReciveClearAllBuffHandler(VarStore varStore)
    {
        string unitId = varStore.GetString();
        if (varStore.GetBool())
        {
            ClearBuff(unitId);
        }
        if (ClientManager.TryGetUnit(unitId, out DynamicUnit? unit))
        {
            unit.OnPropClearBuffHandler();
            unit.ClearAllBuffEffect();
        }
    }

    /// <summary>Raises no event: the hero has just been created, and no screen shows him yet.</summary>
    private void OnReciveRereshBuffHandler(VarStore varStore)
    {
        m_playerBuffIds.Clear();
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            m_playerBuffIds.Add(varStore.GetString());
        }
    }
}
