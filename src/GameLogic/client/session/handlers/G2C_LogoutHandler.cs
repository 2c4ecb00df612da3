using GameLogic.Client.Messages;
using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>The server has thrown the player out.</summary>
public class G2C_LogoutHandler : PushHandler<G2C_Logout>
{
    protected override void Run(Session session, G2C_Logout message)
    {
        API.Session.Close(ErrorCode.ERR_Success);
        API.Scene.GoBackLogin();
        API.CommonUI.ShowMsgBox(API.Text.GetSysString($"ErrorCode{message.Error}"), (int)PopWindowType.OK);
    }
}
