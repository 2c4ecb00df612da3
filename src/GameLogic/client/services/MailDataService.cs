namespace GameLogic.Client;

/// <summary>The player's mails. New ones come last, until the mail screen sorts the list.</summary>
public class MailDataService : PlayerDataService
{
    public List<MailVo> mailVos { get; set; } = [];

    public void SetReadMark(long uniqueId) => Change(mail => mail.markRead |= mail.uniqueId == uniqueId);

    /// <summary>Notes that the player has taken what was in the mail.</summary>
    public void SetHasGift(long uniqueId) => Change(mail => mail.hasGift &= mail.uniqueId != uniqueId);

    /// <summary>Whether there is a mail that he has not read.</summary>
    public bool HaveNewMail() => mailVos.Exists(static mail => !mail.markRead);

    /// <summary>Reads a mail at the store's cursor.</summary>
    public MailVo CreateMailVo(VarStore varStore) => new()
    {
        uniqueId = varStore.GetInt64(),
        title = varStore.GetString(),
        desc = varStore.GetString(),
        endTime = varStore.GetInt64(),
        hasGift = varStore.GetBool(),
        markRead = varStore.GetBool(),
    };

    protected override void Listen()
    {
        On(NetEventId.CLIENT_SERVER_RECIVED_MAIL, OnReciveSingleMailHandler);
        On(NetEventId.SERVER_CLIENT_GET_ALL_MAIL, OnRecivedMailHandler);
        On(NetEventId.SERVER_CLIENT_DEL_ALL_ITEM_MAIL, OnRecivedDelAllMailHandler);
        On(NetEventId.SERVER_CLIENT_GET_ALL_ITEM_MAIL, OnRecivedGetAllMailHandler);
    }

    protected override void Clear() => mailVos.Clear();

    private void OnReciveSingleMailHandler(VarStore varStore)
    {
        mailVos.Add(CreateMailVo(varStore));
        // One event for all mails of this frame.
        API.Next.Next(OnNextFrameHandler, null);
    }

    private void OnNextFrameHandler(VarStore varStore) => API.GameEvent.Send(GameEventId.MAIL_SINGLE_RECIVED, null);

    private void OnRecivedMailHandler(VarStore varStore)
    {
        mailVos.Clear();
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            mailVos.Add(CreateMailVo(varStore));
        }
        API.GameEvent.Send(GameEventId.MAIL_REFRESH, null);
    }

    private void OnRecivedGetAllMailHandler(VarStore varStore) => Change(static mail => (mail.markRead, mail.hasGift) = (true, false));

    private void OnRecivedDelAllMailHandler(VarStore varStore)
    {
        mailVos.Clear();
        API.GameEvent.Send(GameEventId.MAIL_REFRESH, null);
    }

    private void Change(Action<MailVo> change)
    {
        mailVos.ForEach(change);
        API.GameEvent.Send(GameEventId.MAIL_REFRESH, null);
    }
}
