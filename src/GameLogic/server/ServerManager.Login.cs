using GameLogic.Client.Messages;
using GameLogic.Screens;

namespace GameLogic.Server;

// The way into the game: a session with the game server, the account, the gate.
public partial class ServerManager
{
    private const int SAVE_SECONDS = 60;
    private const int WAIT_SECONDS = 10;

    /// <summary>The player's id on the game server; 0 before the first login.</summary>
    private long m_accountUID;

    /// <summary>Counts the logins and the resets. What was begun under an older number has no effect any more.</summary>
    private int m_loginNumber;

    private void OnLoginGameHandler(VarStore varStore)
    {
        string account = varStore.GetString();
        string password = varStore.GetString();
        API.CommonUI.OpenWaitPanel(WAIT_SECONDS, "", null);
        LoginGame(account, password);
    }

    public async void LoginGame(string account, string password)
    {
        int number = ++m_loginNumber;
        try
        {
            // Ends the session of a login that is still under way.
            API.Session.Connect();
            C2R_Login login = new() { Account = account, Password = password, DeviceId = Define.DeviceId, NetCode = Config.LocalNumberVersion };
            if (await API.Session.Call(login) is R2C_Login entry && number == m_loginNumber)
            {
                Check(entry.Error);
                if (await API.Session.Call(new C2G_LoginGate { Key = entry.Key }) is G2C_LoginGate gate && number == m_loginNumber)
                {
                    Check(gate.Error);
                    m_accountUID = gate.AccountUID;
                    SaveManager.Ins.Init(SAVE_SECONDS);
                    API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LOGIN_GAME_SUCCEED, null);
                }
            }
        }
        catch (Exception failure)
        {
            if (number != m_loginNumber)
            {
                return;
            }
            LogUtils.Error("ServerManager::LoginGame ", failure.ToString());
            // Before the message: the end of the session would open a second message box.
            API.Session.Disconnect();
            string reason = failure is SessionException refusal ? ErrorCode.TextOf(refusal.error) : API.Text.GetSysString(failure.Message);
            API.CommonUI.ShowMsgBox(reason, (int)PopWindowType.OK);
        }
        if (number == m_loginNumber)
        {
            API.CommonUI.CloseWaitPanel();
        }
    }

    private static void Check(int error)
    {
        if (error != ErrorCode.ERR_Success)
        {
            throw new SessionException(error);
        }
    }
}
