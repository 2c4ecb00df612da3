namespace GameLogic.Server;

// Numbers that have changed go to the client once a frame, however often they change.
public partial class ServerManager
{
    public void RefreshPlayerPropToClient() => throw new NotImplementedException();

    public void RefreshMonsterPropToClient(string uniqueId) => throw new NotImplementedException();

    public void RefreshPartnerPropToClient(string uniqueId) => throw new NotImplementedException();

    /// <summary>Sends a unit's records at once, and with them gives them up.</summary>
    public void RefreshPropToClient(string uniqueId, VarStore prop, VarStore dyProp) => throw new NotImplementedException();
}
