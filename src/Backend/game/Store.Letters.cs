using GameLogic.Client.Messages;
using Microsoft.Data.Sqlite;

namespace Velmora.Backend;

// Mails and chat lines.
internal sealed partial class Store
{
    private const string Mails =
        "SELECT id, hero, is_official, title, content, gold, is_read, sent_at, EXISTS (SELECT 1 FROM items WHERE mail = mails.id) FROM mails";

    /// <summary>The mails in a hero's box, the newest first.</summary>
    public List<Mail> MailsOf(long hero) => Read($"{Mails} WHERE hero = $1 ORDER BY id DESC", ReadMail, hero);

    public void Save(Mail mail) => Run(
        "INSERT OR REPLACE INTO mails (id, hero, is_official, title, content, gold, is_read, sent_at) VALUES ($1, $2, $3, $4, $5, $6, $7, $8)",
        mail.Id, mail.Hero, mail.IsOfficial, mail.Title, mail.Content, mail.Gold, mail.IsRead, mail.SentAt);

    /// <summary>Removes the mail with all that is in it.</summary>
    public void Remove(Mail mail)
    {
        Run("DELETE FROM items WHERE mail = $1", mail.Id);
        Run("DELETE FROM mails WHERE id = $1", mail.Id);
    }

    /// <summary>Adds a line to the chat, of which only the newest ones are kept.</summary>
    public void Add(ChatCache line, int kept)
    {
        Run("INSERT INTO chat_lines (hero, name, text, sent_at) VALUES ($1, $2, $3, $4)", line.SendUserUid, line.UserName, line.ChatInfo, line.Time);
        Run("DELETE FROM chat_lines WHERE id <= (SELECT max(id) FROM chat_lines) - $1", kept);
    }

    /// <summary>The chat's lines, the oldest first.</summary>
    public List<ChatCache> ChatLines() => Read(
        "SELECT hero, name, text, sent_at FROM chat_lines ORDER BY id",
        static row => new ChatCache { SendUserUid = row.GetInt64(0), UserName = row.GetString(1), ChatInfo = row.GetString(2), Time = row.GetInt64(3) });

    private static Mail ReadMail(SqliteDataReader row) => new()
    {
        Id = row.GetInt64(0),
        Hero = row.GetInt64(1),
        IsOfficial = row.GetBoolean(2),
        Title = row.GetString(3),
        Content = row.GetString(4),
        Gold = row.GetInt64(5),
        IsRead = row.GetBoolean(6),
        SentAt = row.GetInt64(7),
        HasItems = row.GetBoolean(8),
    };
}
