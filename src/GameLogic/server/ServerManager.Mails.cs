using GameLogic.Client.Messages;
using GameLogic.Screens;

namespace GameLogic.Server;

// Mails, which the game server keeps.
public partial class ServerManager
{
    /// <summary>Fetches the list of all mails.</summary>
    public async Task GetAllMailHandler()
    {
        if (await Ask<G2C_MailList>(new C2G_MailList()) is not { } reply || IsRefused(reply.Error))
        {
            return;
        }
        VarStore answer = VarStore.CreateVarStore().AddInt(reply.Mails.Count);
        foreach (ProtoMail mail in reply.Mails)
        {
            AppendMail(answer, mail);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_ALL_MAIL, answer);
    }

    private async void OnRecivedMailDetailsHandler(VarStore varStore)
    {
        if (await Ask<G2C_MailDetails>(new C2G_MailDetails { MailUid = varStore.GetInt64() }) is not { } reply)
        {
            return;
        }
        // Answer after a refusal, too: the screen waits for it.
        IsRefused(reply.Error);
        VarStore answer = VarStore.CreateVarStore()
            .AddInt64(reply.MailUid).AddString(reply.Title).AddString(reply.Content).AddInt64(reply.Gold).AddInt64(reply.Diamond).AddInt64(reply.Time).AddBool(reply.HasGift);
        if (reply.Package is not null)
        {
            AppendPackage(answer, reply.Package);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_MAIL_DETAILS, answer);
    }

    private async void OnRecivedMailAcceptItemHandler(VarStore varStore)
    {
        if (await AskOnce<G2C_MailAcceptItem>(new C2G_MailAcceptItem { MailUid = varStore.GetInt64() }) is { } reply && !IsRefused(reply.Error))
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ACCEPT_MAIL, null);
        }
    }

    private async void OnRecivedGetAllItemMailHandler(VarStore varStore)
    {
        if (await AskOnce<G2C_GetAllMailItem>(new C2G_GetAllMailItem()) is { } reply && !IsRefused(reply.Error))
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ACCEPT_MAIL, null);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_ALL_ITEM_MAIL, null);
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MainPanel_GetSucceed"), LuaColorEnum.Null);
        }
    }

    private async void OnRecivedDelAllItemMailHandler(VarStore varStore)
    {
        if (await AskOnce<G2C_DeleteAllMailItem>(new C2G_DeleteAllMailItem()) is { } reply && !IsRefused(reply.Error))
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DEL_ALL_ITEM_MAIL, null);
            API.CommonUI.ShowSystemText(API.Text.GetUIString("MainPanel_DelSucceed"), LuaColorEnum.Null);
        }
    }

    private async void OnRecivedSendMailHandler(VarStore varStore)
    {
        C2G_Mail mail = new()
        {
            RecivedUid = varStore.GetInt64(),
            Title = varStore.GetString(),
            Content = varStore.GetString(),
            Gold = varStore.GetInt64(),
            Diamond = varStore.GetInt64(),
            ItemList = { GetStrings(varStore) },
        };
        LogSent((await Ask<G2C_Mail>(mail))?.Error);
    }

    private async void OnRecivedSendSystemMailHandler(VarStore varStore)
    {
        C2G_SystemMail mail = new()
        {
            RecivedUid = varStore.GetInt64(),
            Title = varStore.GetString(),
            Content = varStore.GetString(),
            Gold = varStore.GetInt64(),
            Diamond = varStore.GetInt64(),
            ItemList = { GetStrings(varStore) },
        };
        LogSent((await Ask<G2C_SystemMail>(mail))?.Error);
    }

    private static void LogSent(int? error)
    {
        if (error > ErrorCode.ERR_Success)
        {
            LogUtils.Error("ErrorCode", StringUtils.ToStringNonAlloc(error.Value));
        }
        else if (error is not null)
        {
            LogUtils.Warning("Send Mail Finished.");
        }
    }

    private static string[] GetStrings(VarStore varStore)
    {
        string[] strings = new string[Math.Clamp(varStore.GetInt(), 0, varStore.GetCount())];
        for (int i = 0; i < strings.Length; i++)
        {
            strings[i] = varStore.GetString();
        }
        return strings;
    }

    /// <summary>Appends what the list of mails shows of one.</summary>
    internal static VarStore AppendMail(VarStore store, ProtoMail mail) => store
        .AddInt64(mail.MailUid).AddString(mail.Title).AddString(mail.Desc).AddInt64(mail.EndTime).AddBool(mail.HasGift).AddBool(mail.MarkRead);

    /// <summary>Appends the number of items in a package and what each item's store begins with. They are only shown, nobody gets them.</summary>
    internal static void AppendPackage(VarStore store, ProtoPropsPackage? package)
    {
        List<ServerItemInfo> items = [];
        ServerItemManager.Ins.ResolvePackage(package, items);
        store.AddInt(items.Count);
        items.ForEach(item => Append(store, item.ToMiniStore()));
    }
}
