using System.ComponentModel.DataAnnotations;
using System.Reflection;
using GameLogic.Data;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>All design tables, read as the game reads them, and the place of each of their cells.</summary>
internal sealed class TableBook
{
    private const string Folder = "Config/Xml/";

    private readonly Dictionary<Type, List<object>> _rows = [];
    private readonly Dictionary<Type, HashSet<string>> _keys = [];
    private readonly Dictionary<(object Row, string Column), ContentPlace> _places = [];

    public TableBook(Findings findings)
    {
        Findings = findings;
        Assets = [.. findings.Keys];
        Unknown = [.. Assets.Where(key => key.StartsWith(Folder, StringComparison.Ordinal)).Select(key => key[Folder.Length..])];
        foreach (SerializerTypeAttribute table in AllocUtils.GetAttribute<SerializerTypeAttribute>(typeof(Serializer), typeof(Serializer).Assembly))
        {
            string path = Folder + table.fileName;
            if (!Unknown.Remove(table.fileName))
            {
                Missing.Add(table.fileName);
                continue;
            }
            Serializer serializer = (Serializer)AllocUtils.CreateVar(table.type);
            serializer.Read(new TableText(path, Resources.Load<TextAsset>(path)!.Text) { CellRead = Note });
            serializer.Init();
        }
    }

    /// <summary>A cell with what it holds: one thing, or several of a list.</summary>
    public readonly record struct Cell(object Row, MemberInfo Column, ContentPlace Place)
    {
        public object?[] Values => (Column is PropertyInfo property ? property.GetValue(Row) : ((FieldInfo)Column).GetValue(Row)) is var value && value is Array list ? [.. list] : [value];

        public void Report(string text) => Place.Report($"{Column.Name}: {text}");
    }

    public Findings Findings { get; }

    public List<Cell> Cells { get; } = [];

    /// <summary>The keys of all packaged assets.</summary>
    public HashSet<string> Assets { get; }

    /// <summary>The names of the tables that nobody has written.</summary>
    public HashSet<string> Missing { get; } = [];

    /// <summary>The names of the tables that the game does not ask for.</summary>
    public HashSet<string> Unknown { get; }

    /// <summary>All rows of this class; none when the table is not there.</summary>
    public IEnumerable<T> Rows<T>() => _rows.GetValueOrDefault(typeof(T), []).Cast<T>();

    /// <summary>Whether a table of this class has a row with the key.</summary>
    public bool Has(Type row, string key) => _keys.TryGetValue(row, out HashSet<string>? keys) && keys.Contains(key);

    public bool Has<T>(string key) => Has(typeof(T), key);

    /// <summary>Says what is wrong in a column of a row.</summary>
    public void Report(object row, string column, string text)
    {
        // Without the column, the row itself has to do.
        ContentPlace place = _places.TryGetValue((row, column), out ContentPlace cell) ? cell : Cells.Find(cell => cell.Row == row).Place;
        place.Report($"{column}: {text}");
    }

    private void Note(object row, MemberInfo column, ContentPlace place)
    {
        Cell cell = new(row, column, place);
        Cells.Add(cell);
        // Several columns may fill one member.
        _places.TryAdd((row, column.Name), place);
        if (!_rows.TryGetValue(row.GetType(), out List<object>? rows))
        {
            _rows.Add(row.GetType(), rows = []);
            _keys.Add(row.GetType(), []);
        }
        if (rows.Count == 0 || rows[^1] != row)
        {
            rows.Add(row);
        }
        if (column.IsDefined(typeof(KeyAttribute)))
        {
            _keys[row.GetType()].Add(cell.Values[0]!.ToString()!);
        }
    }
}
