using Microsoft.Data.Sqlite;

namespace Velmora.Backend;

internal sealed partial class Store
{
    private const string HeroColumns = "id, name, level, exp, gold, gate_level, gifts, guides, seen_at";

    public Account? FindAccount(string name) => Read(
        "SELECT name, salt, hash, rounds, hero FROM accounts WHERE name = $1",
        static row => new Account(row.GetString(0), row.GetFieldValue<byte[]>(1), row.GetFieldValue<byte[]>(2), row.GetInt32(3), row.GetInt64(4)),
        name).SingleOrDefault();

    public void Add(Account account) =>
        Run("INSERT INTO accounts (name, salt, hash, rounds, hero) VALUES ($1, $2, $3, $4, $5)", account.Name, account.Salt, account.Hash, account.Rounds, account.Hero);

    public Hero? FindHero(long id) => Read($"SELECT {HeroColumns} FROM heroes WHERE id = $1", ReadHero, id).SingleOrDefault();

    /// <summary>
    /// The hero of the only player, if damage to the file took his account: whoever comes next as somebody new gets all that is left of
    /// him, at least the letter about it. Of several players nobody could tell whose he is, so he stays where he is.
    /// </summary>
    public long? FindLostHero() => Read(
        $"SELECT min(hero) FROM ({Owners}) WHERE NOT EXISTS (SELECT * FROM accounts) HAVING count(DISTINCT hero) = 1",
        static row => (long?)row.GetInt64(0)).SingleOrDefault();

    public void Save(Hero hero) => Run(
        $"INSERT OR REPLACE INTO heroes ({HeroColumns}) VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9)",
        hero.Id, hero.Name, hero.Level, hero.Exp, hero.Gold, hero.GateLevel, hero.Gifts, hero.Guides, hero.SeenAt);

    /// <summary>Heroes with a name from a place on, counted from 0, the farthest first.</summary>
    public List<Hero> Rank(int start, int count) => Read(
        $"SELECT {HeroColumns} FROM heroes WHERE name <> '' ORDER BY gate_level DESC, level DESC, exp DESC, id LIMIT $2 OFFSET $1", ReadHero, start, count);

    private static Hero ReadHero(SqliteDataReader row) => new()
    {
        Id = row.GetInt64(0),
        Name = row.GetString(1),
        Level = row.GetInt32(2),
        Exp = row.GetInt32(3),
        Gold = row.GetInt64(4),
        GateLevel = row.GetInt32(5),
        Gifts = row.GetInt32(6),
        Guides = row.GetInt32(7),
        SeenAt = row.GetInt64(8),
    };
}
