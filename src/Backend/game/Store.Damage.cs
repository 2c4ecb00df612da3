using GameLogic.Client.Messages;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using Velmora.Engine;

namespace Velmora.Backend;

// What the store does about a damaged file.
internal sealed partial class Store
{
    // What SQLite's files are made of, in bytes.
    private const int PageSize = 4096;
    private const int WalHeaderSize = 32;
    private const int FrameSize = 24 + PageSize;

    /// <summary>What is wrong with the file; null when nothing is.</summary>
    private string? FindDamage(string wal)
    {
        string health = Read("PRAGMA integrity_check(1)", static row => row.GetString(0))[0];
        return health != "ok" ? health
            : !Read("SELECT sql FROM sqlite_schema WHERE sql IS NOT NULL", static row => row.GetString(0)).TrueForAll(Tables.Contains) ? "A table is not what it should be."
            : HidesChanges(wal) ? "Finished changes in the \"-wal\" cannot be read."
            : null;
    }

    /// <summary>
    /// Whether finished changes lie behind the first damage in the "-wal". SQLite stops there without a word, since after a crash
    /// there may be an unfinished one.
    /// </summary>
    private bool HidesChanges(string wal)
    {
        if (!File.Exists(wal))
        {
            return false;
        }
        using FileStream file = new(wal, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] log = new byte[file.Length];
        file.ReadExactly(log);
        // A frame is a header and a page. All of a log have the same salt, and the last one of a change the size of the file.
        int good = Read("PRAGMA wal_checkpoint(NOOP)", static row => row.GetInt32(1))[0];
        for (int at = WalHeaderSize + (Math.Max(good, 0) * FrameSize); at + FrameSize <= log.Length; at += FrameSize)
        {
            if (log.AsSpan(at + 8, 8).SequenceEqual(log.AsSpan(16, 8)) && log.AsSpan(at + 4, 4).ContainsAnyExcept((byte)0))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Keeps a copy of a damaged file, and replaces it by a new one with all that can still be read.</summary>
    private static void Renew(string path, string damage)
    {
        int number = 1;
        while (File.Exists($"{path}.damaged-{number}"))
        {
            number++;
        }
        string copy = $"{path}.damaged-{number}", next = path + ".new";
        File.Copy(path, copy);
        if (File.Exists(path + "-wal"))
        {
            File.Copy(path + "-wal", copy + "-wal", overwrite: true);
        }
        File.Delete(next);
        OpenFile(next).Dispose();
        byte[] page = new byte[PageSize];
        using (FileStream file = File.OpenRead(next))
        {
            file.ReadExactly(page);
        }
        // The number of pages: as many as the file has.
        page.AsSpan(28, 4).Clear();
        using (FileStream file = File.OpenWrite(path))
        {
            // The first page tells where the tables are, and is the same in all files. Damage there would hide all the rest, and so
            // would tables behind the end of a file that was cut off.
            file.Write(page);
            file.SetLength(Math.Max(file.Length, new FileInfo(next).Length));
        }
        using (Store old = Connect(path), store = OpenFile(next))
        {
            store.TakeOver(old);
        }
        File.Delete(path + "-wal");
        File.Move(next, path, overwrite: true);
        Log.Error($"The heroes' file was damaged and has been replaced by what could still be read. {Path.GetFileName(copy)} is a copy of it. {damage}");
    }

    private void TakeOver(Store old)
    {
        Begin();
        foreach (string table in (string[])["accounts", "heroes", "items", "mails", "chat_lines"])
        {
            foreach (object[] row in old.Salvage(table))
            {
                try
                {
                    Run($"INSERT OR IGNORE INTO {table} VALUES ({string.Join(", ", row.Select(static (_, index) => $"${index + 1}"))})", row);
                }
                catch (SqliteException failure) when (failure.SqliteErrorCode == raw.SQLITE_CONSTRAINT)
                {
                    // The damage is in this row.
                }
            }
        }
        Commit();
        // Fails unless everything comes into the file itself.
        Read("PRAGMA journal_mode = DELETE", static row => row.GetString(0));
    }

    /// <summary>Says which heroes stay in the file although nobody can enter with them any more.</summary>
    private void ReportLostHeroes()
    {
        List<string> heroes = Read("SELECT id, name FROM heroes WHERE id NOT IN (SELECT hero FROM accounts)", static row => $"{row.GetInt64(0)} '{row.GetString(1)}'");
        if (heroes.Count > 0 && FindLostHero() is null)
        {
            Log.Error($"The accounts of these heroes were lost. They stay in the file, but since there are several players nobody gets them: {string.Join(", ", heroes)}.");
        }
    }

    /// <summary>The rows that can be read of a damaged table, some of them twice.</summary>
    private List<object[]> Salvage(string table)
    {
        List<object[]> rows = [];
        foreach (string order in (string[])["ASC", "DESC"])
        {
            try
            {
                Read($"SELECT * FROM {table} ORDER BY rowid {order}", row =>
                {
                    object[] values = new object[row.FieldCount];
                    rows.Add(values);
                    return row.GetValues(values);
                });
            }
            catch (SqliteException)
            {
                // Damage ends a reading. What lies behind it comes from the other end.
            }
        }
        return rows;
    }

    /// <summary>Removes the items that cannot be read, so that nobody's login fails at one, and lets the counter go on behind all ids.</summary>
    private void Mend()
    {
        foreach (long id in Read("SELECT id, name, type, record FROM items", static row => IsWhole(row) ? default(long?) : row.GetInt64(0)).OfType<long>())
        {
            Log.Error($"The item {id} is damaged and has been removed.");
            Run("DELETE FROM items WHERE id = $1", id);
        }
        Run("UPDATE numbers SET last = highest FROM (SELECT max(id) AS highest FROM (SELECT id FROM items UNION ALL SELECT id FROM mails)) WHERE last < highest");
    }

    private static bool IsWhole(SqliteDataReader row)
    {
        try
        {
            Item item = ReadItem(row);
            // All kinds of item begin with the same fields. With another id in its record, nobody could ever sell it.
            return ProtoPropsInfo.Parser.ParseFrom(item.Record.ToByteArray()).UniqueId == item.Id;
        }
        catch (InvalidProtocolBufferException)
        {
            return false;
        }
    }
}
