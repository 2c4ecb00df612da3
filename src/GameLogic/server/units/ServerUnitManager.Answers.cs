namespace GameLogic.Server;

// What happens to a unit, told to the client.
public partial class ServerUnitManager
{
    private void Listen(ServerProp unit, OnBubbleEventHandler refresh, OnBubbleEventHandler dead)
    {
        unit.AddEventListener(ServerProp.PROP_ADD_NORMAL_BUFF, OnPropAddBuffHandler);
        unit.AddEventListener(ServerProp.PROP_REMOVE_NORMAL_BUFF, OnPropRemoveBuffHandler);
        unit.AddEventListener(ServerProp.PROP_ADD_TRIGGER_BUFF, OnPropAddTriggerBuffHandler);
        unit.AddEventListener(ServerProp.PROP_REMOVE_TRIGGER_BUFF, OnPropTriggerRemoveBuffHandler);
        unit.AddEventListener(ServerProp.PROP_CLEAR_ALL_BUFF, OnPropClearAllBuffHandler);
        unit.AddEventListener(ServerProp.PROP_ADD_HP, OnPropAddHpHandler);
        unit.AddEventListener(ServerProp.PROP_REDUCE_HP, OnPropReduceHpHandler);
        unit.AddEventListener(ServerProp.PROP_ADD_MP, OnPropAddMpHandler);
        unit.AddEventListener(ServerProp.PROP_REDUCE_MP, OnPropReduceMpHandler);
        unit.AddEventListener(ServerProp.PROP_REFRESH, refresh);
        unit.AddEventListener(ServerProp.PROP_DEAD, dead);
    }

    private void OnPropAddBuffHandler(VarStore varStore) => AnswerBuff(NetEventId.SERVER_CLIENT_ADD_NORMAL_BUFF, varStore, hasInstance: true);

    private void OnPropRemoveBuffHandler(VarStore varStore) => AnswerBuff(NetEventId.SERVER_CLIENT_REMOVE_NORMAL_BUFF, varStore, hasInstance: true);

    private void OnPropAddTriggerBuffHandler(VarStore varStore) => AnswerBuff(NetEventId.SERVER_CLIENT_ADD_TRIGGER_BUFF, varStore, hasInstance: false);

    private void OnPropTriggerRemoveBuffHandler(VarStore varStore) => AnswerBuff(NetEventId.SERVER_CLIENT_REMOVE_TRIGGER_BUFF, varStore, hasInstance: false);

    private void OnPropClearAllBuffHandler(VarStore varStore)
    {
        string uniqueId = varStore.GetString();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CLEAR_ALL_BUFF, VarStore.CreateVarStore().AddString(uniqueId).AddBool(IsPlayer(uniqueId)));
    }

    // These events have the format of the answers. Clone the payload: it is destroyed after the event.
    private void OnPropAddHpHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_ADD_HP, varStore.Clone());

    private void OnPropReduceHpHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_REDUCE_HP, varStore.Clone());

    private void OnPropAddMpHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_ADD_MP, varStore.Clone());

    private void OnPropReduceMpHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_REDUCE_MP, varStore.Clone());

    private void AnswerBuff(NetEventId answer, VarStore varStore, bool hasInstance)
    {
        string uniqueId = varStore.GetString();
        if (varStore.GetObject() is not ServerBaseBuff buff)
        {
            return;
        }
        VarStore payload = VarStore.CreateVarStore().AddString(uniqueId);
        if (hasInstance)
        {
            payload.AddInt(buff.uniqueId);
        }
        API.NetEvent.SendAsync(answer, payload.AddString(buff.buffInfo!.BuffID).AddBool(IsPlayer(uniqueId)));
    }

    private bool IsPlayer(string uniqueId) => playerProp?.uniqueId == uniqueId;
}
