using System.Globalization;
using GameLogic.Client;
using GameLogic.Client.Messages;

namespace Velmora.Backend;

/// <summary>The mailbox, and letters from one hero to another.</summary>
internal static class Mails
{
    /// <summary>How much of the content stands in the list.</summary>
    private const int SummaryLength = 80;

    /// <summary>The game takes so much off the time in the details before it shows it.</summary>
    private static readonly TimeSpan s_shownLater = TimeSpan.FromDays(3);

    public static G2C_MailList MailList(Turn turn, C2G_MailList request) => new() { Mails = { Box(turn).Select(mail => Head(turn, mail)) } };

    public static G2C_MailDetails MailDetails(Turn turn, C2G_MailDetails request)
    {
        Mail mail = Find(turn, request.MailUid);
        turn.Store.Save(mail with { IsRead = true });
        return new G2C_MailDetails
        {
            MailUid = mail.Id,
            Title = TextOf(turn, mail, mail.Title),
            Content = TextOf(turn, mail, mail.Content),
            Gold = mail.Gold,
            Time = mail.SentAt + (long)s_shownLater.TotalMilliseconds,
            HasGift = mail.HasGift,
            Package = mail.HasItems ? Item.Pack(turn.Store.ItemsIn(mail)) : null,
        };
    }

    public static G2C_MailAcceptItem MailAcceptItem(Turn turn, C2G_MailAcceptItem request)
    {
        Mail mail = Find(turn, request.MailUid);
        return mail.HasGift ? new G2C_MailAcceptItem { Gold = Empty(turn, [mail]) } : throw new SessionException(ErrorCode.ERR_Gone);
    }

    public static G2C_GetAllMailItem GetAllMailItem(Turn turn, C2G_GetAllMailItem request) => new() { Gold = Empty(turn, Box(turn)) };

    public static G2C_DeleteAllMailItem DeleteAllMailItem(Turn turn, C2G_DeleteAllMailItem request)
    {
        Box(turn).FindAll(static mail => !mail.HasGift).ForEach(turn.Store.Remove);
        return new G2C_DeleteAllMailItem();
    }

    /// <summary>Sends a letter. What it brings leaves the sender at once.</summary>
    public static G2C_Mail Mail(Turn turn, C2G_Mail request)
    {
        if (request.Gold < 0 || request.Diamond != 0 || request.Title.Length > Rules.TitleLength || request.Content.Length > Rules.LetterLength
            || turn.Store.FindHero(request.RecivedUid) is null)
        {
            throw new SessionException(ErrorCode.ERR_RpcFail);
        }
        if (request.Gold > turn.Hero.Gold)
        {
            throw new SessionException(ErrorCode.ERR_TooExpensive);
        }
        MakeRoom(turn, request.RecivedUid);
        Mail mail = new()
        {
            Id = turn.Store.NextId(),
            Hero = request.RecivedUid,
            Title = request.Title,
            Content = request.Content,
            Gold = request.Gold,
            HasItems = request.ItemList.Count > 0,
            SentAt = turn.Now,
        };
        turn.Store.Save(mail);
        turn.Hero.Gold -= request.Gold;
        foreach (string item in request.ItemList)
        {
            turn.Enclose(turn.Find(long.TryParse(item, NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : 0), mail.Id);
        }
        turn.Push(mail.Hero, new G2C_RecivedMail { Mail = Head(turn, mail) });
        return new G2C_Mail();
    }

    /// <summary>The hero's mails whose time is not over. The others stay where they are: the clock may be wrong.</summary>
    private static List<Mail> Box(Turn turn) => turn.Store.MailsOf(turn.Hero.Id).FindAll(mail => EndOf(mail) > turn.Now);

    private static Mail Find(Turn turn, long id) => Box(turn).Find(mail => mail.Id == id) ?? throw new SessionException(ErrorCode.ERR_Gone);

    /// <summary>Gives the hero what is in the mails, all or nothing. Returns the gold.</summary>
    private static long Empty(Turn turn, List<Mail> mails)
    {
        long gold = mails.Sum(static mail => mail.Gold);
        turn.Give(mails.FindAll(static mail => mail.HasItems).SelectMany(turn.Store.ItemsIn).ToList());
        turn.Hero.Gold += gold;
        mails.ForEach(mail => turn.Store.Save(mail with { Gold = 0, IsRead = true }));
        return gold;
    }

    /// <summary>
    /// When the box is full, lets the oldest mail go whose time is over, or else the oldest one without a gift. When there is neither,
    /// no letter can be sent.
    /// </summary>
    private static void MakeRoom(Turn turn, long hero)
    {
        List<Mail> mails = turn.Store.MailsOf(hero);
        if (mails.Count >= Rules.MailCount)
        {
            turn.Store.Remove(mails.FindLast(mail => EndOf(mail) <= turn.Now) ?? mails.FindLast(static mail => !mail.HasGift) ?? throw new SessionException(ErrorCode.ERR_BagFull));
        }
    }

    private static ProtoMail Head(Turn turn, Mail mail)
    {
        string content = TextOf(turn, mail, mail.Content);
        return new ProtoMail
        {
            MailUid = mail.Id,
            Title = TextOf(turn, mail, mail.Title),
            Desc = content.Length <= SummaryLength ? content : content[..(char.IsHighSurrogate(content[SummaryLength - 1]) ? SummaryLength - 1 : SummaryLength)],
            EndTime = EndOf(mail),
            HasGift = mail.HasGift,
            MarkRead = mail.IsRead,
        };
    }

    private static long EndOf(Mail mail) => mail.SentAt + (long)Rules.MailLife.TotalMilliseconds;

    private static string TextOf(Turn turn, Mail mail, string text) => mail.IsOfficial ? turn.Content.TextOf(text) : text;
}
