using GameLogic.Client.Messages;

namespace GameLogic.Server;

// What the player says, and what he is called. His own lines come back with those of the others.
public partial class ServerManager
{
    /// <summary>Asks for the latest lines.</summary>
    public void GetChatCacheHandler() => API.Session.Send(new C2G_ChatCache());

    private void OnRecivedChatHandler(VarStore varStore)
    {
        string text = varStore.GetString();
        if (!varStore.GetBool())
        {
            API.Session.Send(new C2G_Chat { ChatInfo = text });
            return;
        }
        FilterTxtJob job = ObjectPoolEx<FilterTxtJob>.Get();
        job.AddEventListener(ThreadJob.THREAD_JOB_COMPLETE, OnChatSendJobCompleteHandler);
        job.Check(text);
    }

    private void OnChatSendJobCompleteHandler(VarStore varStore)
    {
        FilterTxtJob job = (FilterTxtJob)varStore.GetObject();
        // Nothing is left of a line only when the filter has failed.
        if (job.result.Length > 0 || job.text.Length == 0)
        {
            API.Session.Send(new C2G_Chat { ChatInfo = job.result });
        }
        ObjectPoolEx<FilterTxtJob>.Release(job);
    }

    private async void OnRecivedChangeUserNameHandler(VarStore varStore)
    {
        C2G_ChangeUserName request = new() { UniqueId = varStore.GetInt64(), UserName = varStore.GetString() };
        if (await AskOnce<G2C_ChangeUserName>(request) is { } reply && !IsRefused(reply.Error))
        {
            Hero.ReloadUserName(reply);
            RefreshPlayerPropToClient();
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, null);
        }
    }
}
