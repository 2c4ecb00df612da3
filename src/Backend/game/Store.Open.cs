using Microsoft.Data.Sqlite;
using SQLitePCL;
using Velmora.Engine;

namespace Velmora.Backend;

internal sealed partial class Store
{
    private const int Version = 1;

    private const string Tables = """
        CREATE TABLE numbers (last INTEGER NOT NULL) STRICT;
        INSERT INTO numbers VALUES (4294967296);
        CREATE TABLE accounts (name TEXT PRIMARY KEY, salt BLOB NOT NULL, hash BLOB NOT NULL, rounds INTEGER NOT NULL, hero INTEGER NOT NULL) STRICT;
        CREATE TABLE heroes (
            id INTEGER PRIMARY KEY, name TEXT NOT NULL, level INTEGER NOT NULL, exp INTEGER NOT NULL, gold INTEGER NOT NULL,
            gate_level INTEGER NOT NULL, gifts INTEGER NOT NULL, guides INTEGER NOT NULL, seen_at INTEGER NOT NULL) STRICT;
        CREATE INDEX heroes_by_rank ON heroes (gate_level DESC, level DESC, exp DESC, id) WHERE name <> '';
        CREATE TABLE items (id INTEGER PRIMARY KEY, hero INTEGER, mail INTEGER, type INTEGER NOT NULL, name TEXT NOT NULL, record BLOB NOT NULL) STRICT;
        CREATE INDEX items_by_hero ON items (hero) WHERE hero IS NOT NULL;
        CREATE INDEX items_by_mail ON items (mail) WHERE mail IS NOT NULL;
        CREATE TABLE mails (
            id INTEGER PRIMARY KEY, hero INTEGER NOT NULL, is_official INTEGER NOT NULL, title TEXT NOT NULL, content TEXT NOT NULL,
            gold INTEGER NOT NULL, is_read INTEGER NOT NULL, sent_at INTEGER NOT NULL) STRICT;
        CREATE INDEX mails_by_hero ON mails (hero);
        CREATE TABLE chat_lines (id INTEGER PRIMARY KEY, hero INTEGER NOT NULL, name TEXT NOT NULL, text TEXT NOT NULL, sent_at INTEGER NOT NULL) STRICT;
        """;

    /// <summary>
    /// Opens the file, which nobody else can then use, or makes it. One that SQLite cannot read is put aside first. Null, with an
    /// error in the log, when the file has to stay as it is.
    /// </summary>
    public static Store? Open(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            try
            {
                return OpenFile(path);
            }
            catch (SqliteException failure) when (failure.SqliteErrorCode is raw.SQLITE_NOTADB or raw.SQLITE_CORRUPT)
            {
                string aside = PutAside(path);
                Log.Error($"The game server cannot read its file and begins a new one. The old one is now {Path.GetFileName(aside)}: {failure.Message}");
                return OpenFile(path);
            }
        }
        catch (Exception failure) when (failure is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Error(failure is SqliteException { SqliteErrorCode: raw.SQLITE_BUSY }
                ? "The game server stays closed: another process is using its file."
                : $"The game server stays closed: {failure.Message}");
            return null;
        }
    }

    private static Store? OpenFile(string path)
    {
        // A pool would keep the file open. The timeout is for a process that is just ending.
        SqliteConnection file = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 2 }.ToString());
        Store store = new(file);
        try
        {
            file.Open();
            store.Run("PRAGMA locking_mode = EXCLUSIVE");
            long version = store.Read("PRAGMA user_version", static row => row.GetInt64(0))[0];
            if (version > Version)
            {
                Log.Error("The game server stays closed: its file comes from a newer version of this program.");
                store.Dispose();
                return null;
            }
            string health = store.Read("PRAGMA quick_check(1)", static row => row.GetString(0))[0];
            if (health != "ok")
            {
                throw new SqliteException(health, raw.SQLITE_CORRUPT);
            }
            store.Read("PRAGMA journal_mode = WAL", static row => row.GetString(0));
            store.Run("PRAGMA synchronous = FULL");
            store.Run("BEGIN IMMEDIATE");
            if (version == 0)
            {
                store.Run($"{Tables} PRAGMA user_version = {Version};");
            }
            store.Commit();
            return store;
        }
        catch
        {
            store.Dispose();
            throw;
        }
    }

    private static string PutAside(string path)
    {
        int number = 1;
        while (File.Exists($"{path}.damaged-{number}"))
        {
            number++;
        }
        string aside = $"{path}.damaged-{number}";
        File.Move(path, aside);
        // Changes that had not reached the file itself. A new file must not find them.
        if (File.Exists(path + "-wal"))
        {
            File.Move(path + "-wal", aside + "-wal");
        }
        return aside;
    }
}
