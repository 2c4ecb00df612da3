using GameLogic.Server;
using Google.Protobuf;
using Microsoft.Data.Sqlite;

namespace Velmora.Backend;

// An item belongs to a hero or to a mail.
internal sealed partial class Store
{
    /// <summary>Gives the hero a new item, or one that lay in a mail.</summary>
    public void Give(Item item, long hero) => Run(
        "INSERT OR REPLACE INTO items (id, hero, type, name, record) VALUES ($1, $2, $3, $4, $5)", item.Id, hero, (int)item.Type, item.Name, item.Record.ToByteArray());

    public void Remove(Item item) => Run("DELETE FROM items WHERE id = $1", item.Id);

    public List<Item> ItemsOf(long hero) => Read("SELECT id, name, type, record FROM items WHERE hero = $1 ORDER BY id", ReadItem, hero);

    public int CountItems(long hero) => Read("SELECT count(*) FROM items WHERE hero = $1", static row => row.GetInt32(0), hero)[0];

    public bool Owns(long hero, string name) => Read("SELECT 1 FROM items WHERE hero = $1 AND name = $2 LIMIT 1", static _ => true, hero, name).Count > 0;

    /// <summary>The item, if it belongs to the hero.</summary>
    public Item? FindItem(long hero, long id) => Read("SELECT id, name, type, record FROM items WHERE id = $1 AND hero = $2", ReadItem, id, hero).SingleOrDefault();

    public List<Item> ItemsIn(Mail mail) => Read("SELECT id, name, type, record FROM items WHERE mail = $1 ORDER BY id", ReadItem, mail.Id);

    public void Enclose(Item item, long mail) => Run("UPDATE items SET hero = NULL, mail = $2 WHERE id = $1", item.Id, mail);

    private static Item ReadItem(SqliteDataReader row) => Item.Read(row.GetInt64(0), row.GetString(1), (ItemType)row.GetInt32(2), row.GetFieldValue<byte[]>(3));
}
