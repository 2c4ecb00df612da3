namespace GameLogic.Server;

/// <summary>
/// The server inside the game. It answers what is asked over <see cref="NetEvent"/>, by itself or after a question to the
/// game server. A handler reads its whole payload before it waits for anything: the payload goes when the handler returns.
/// </summary>
public partial class ServerManager : Singler<ServerManager>, ISingler
{
    public virtual void OnInit()
    {
    }

    public void Load()
    {
        ServerSkillManager.Ins.Load();
        ServerBuffFactory.Ins.Init();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_LOGIN_GAME, OnLoginGameHandler);
    }

    /// <summary>Saves what belongs to the player and forgets it. The handlers stay for the next one.</summary>
    public void Reset()
    {
        SaveManager.Ins.ResetSave();
        ServerUnitManager.Ins.Reset();
    }

    /// <summary>Has the client show the text of an error.</summary>
    public void SendSystemError(int code) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_SYSTEM_MESSAGE, VarStore.CreateVarStore().AddInt(code));
}
