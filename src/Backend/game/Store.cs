using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Velmora.Backend;

/// <summary>
/// Keeps accounts, heroes, items, mails and chat lines in one SQLite file. Everything between <see cref="Begin"/> and
/// <see cref="Commit"/> holds as a whole, and what was committed outlives the process and the machine's power. For one thread at a time.
/// </summary>
internal sealed partial class Store : IDisposable
{
    private readonly SqliteConnection _file;
    private readonly Dictionary<string, SqliteCommand> _commands = [];

    private Store(SqliteConnection file) => _file = file;

    public void Begin() => Run("BEGIN");

    public void Commit() => Run("COMMIT");

    /// <summary>Forgets what happened since the beginning.</summary>
    public void Rollback()
    {
        // After some errors, such as a full disk, SQLite has already rolled back by itself.
        if (raw.sqlite3_get_autocommit(_file.Handle) == 0)
        {
            Run("ROLLBACK");
        }
    }

    /// <summary>A number that nothing else in this file has had or will have, above all that the game itself gives to its items.</summary>
    public long NextId() => Read("UPDATE numbers SET last = last + 1 RETURNING last", static row => row.GetInt64(0))[0];

    public void Dispose()
    {
        foreach (SqliteCommand command in _commands.Values)
        {
            command.Dispose();
        }
        _file.Dispose();
    }

    /// <summary>Does what the statement says with $1, $2 and so on, and gives the number of rows that it changed.</summary>
    private int Run(string statement, params ReadOnlySpan<object> values) => Prepare(statement, values).ExecuteNonQuery();

    private List<T> Read<T>(string query, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values)
    {
        List<T> rows = [];
        using SqliteDataReader reader = Prepare(query, values).ExecuteReader();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }
        return rows;
    }

    private SqliteCommand Prepare(string statement, ReadOnlySpan<object> values)
    {
        if (!_commands.TryGetValue(statement, out SqliteCommand? command))
        {
            command = _file.CreateCommand();
            command.CommandText = statement;
            for (int i = 1; i <= values.Length; i++)
            {
                command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            }
            _commands.Add(statement, command);
        }
        for (int i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i];
        }
        return command;
    }
}
