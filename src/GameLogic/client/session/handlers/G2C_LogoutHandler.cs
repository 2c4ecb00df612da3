using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>The server has thrown the player out.</summary>
public class G2C_LogoutHandler : PushHandler<G2C_Logout>
{
    protected override void Run(Session session, G2C_Logout message)
    {
        string reason = ErrorCode.TextOf(message.Error);
        if (API.Scene.CurSceneType == SceneType.LoginScene)
        {
            // His hero is still on the way, so there is nowhere to go back from.
            Server.ServerManager.Ins.GiveUpRole(reason);
            return;
        }
        // At once: the server may hang up right behind this message, and that would be told as an error.
        API.Session.Disconnect();
        API.Scene.GoBackLogin();
        API.CommonUI.ShowMsgBox(reason, (int)PopWindowType.OK);
    }
}
