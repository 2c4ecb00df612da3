using System.Numerics;

namespace GameLogic.Server;

// Those whom the hero has called.
public partial class ServerUnitManager
{
    public ServerPartnerProp? CreatePartner(string modelId, Vector3 position)
    {
        if (API.Serializer.GetSerializer<PartnerSerializer>()!.GetInfoById(modelId) is not { } info)
        {
            return null;
        }
        ServerPartnerProp partner = ObjectPoolEx<ServerPartnerProp>.Get();
        partner.Init(info, position);
        Listen(partner, OnPartnerPropRefreshHandler, OnPartnerPropDeadHandler);
        m_partnerPorps.Add(partner);
        Add(partner);
        return partner;
    }

    public bool RemovePartner(string uniqueId)
    {
        if (Get(uniqueId) is ServerPartnerProp partner && m_partnerPorps.Remove(partner))
        {
            GiveUp(partner);
        }
        return true;
    }

    private void OnPartnerPropRefreshHandler(VarStore varStore) => ServerManager.Ins.RefreshPartnerPropToClient(varStore.GetString());

    private void OnPartnerPropDeadHandler(VarStore varStore)
    {
        if (varStore.GetObject() is not ServerProp partner)
        {
            LogUtils.Warning("ServerUnitManager::OnPartnerPropDeadHandler prop is null!");
            return;
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DEAD, VarStore.CreateVarStore().AddString(partner.uniqueId));
        RemovePartner(partner.uniqueId);
    }
}
