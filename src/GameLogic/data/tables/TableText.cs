using System.Reflection;

namespace GameLogic.Data;

/// <summary>
/// A table as it is written: the first line names the columns, each further one is a record. Lists that belong to the records
/// follow under a line "[name]". An empty cell leaves the default of its property; a wrong one is reported with its place and
/// counts as empty.
/// </summary>
internal sealed class TableText(string path, string text)
{
    /// <summary>Called after each cell with its record, the property that it fills and its place, for whoever compares tables.</summary>
    public Action<object, MemberInfo, ContentPlace>? CellRead { get; init; }

    /// <summary>The records of the table itself, or of a list.</summary>
    public TInfo[] Rows<TInfo>(string list = "") where TInfo : class, new()
    {
        List<TInfo> rows = [];
        HashSet<string> keys = [];
        TableColumn<TInfo>?[]? columns = null;
        ContentPlace place = PlaceOf(list);
        foreach (ReadOnlySpan<char> line in Section(list).EnumerateLines())
        {
            place = place with { Line = place.Line + 1 };
            if (columns is null)
            {
                columns = ReadTitles<TInfo>(line, place);
            }
            else if (line.ContainsAnyExcept(',', ' '))
            {
                rows.Add(ReadRow(line, columns, keys, place));
            }
        }
        return [.. rows];
    }

    /// <summary>Fills an object of which each line holds one value, "name,value".</summary>
    public void Values<T>(T target) where T : class
    {
        Dictionary<string, TableColumn<T>> missing = TableColumn<T>.All().ToDictionary(static column => column.Name);
        ContentPlace place = PlaceOf("");
        foreach (ReadOnlySpan<char> line in Section("").EnumerateLines())
        {
            place = place with { Line = place.Line + 1 };
            if (place.Line == 1 || !line.ContainsAnyExcept(',', ' '))
            {
                continue;
            }
            TableLine cells = new(line);
            cells.Next(out ReadOnlySpan<char> name);
            cells.Next(out ReadOnlySpan<char> value);
            if (missing.Remove(name.ToString(), out TableColumn<T>? column))
            {
                Fill(column, target, value, place);
            }
            else
            {
                place.Report($"there is no value '{name}', or it stands above already.");
            }
        }
        if (missing.Count > 0)
        {
            (place with { Line = 1 }).Report($"these values are missing: {string.Join(", ", missing.Keys)}.");
        }
    }

    private static TableColumn<TInfo>?[] ReadTitles<TInfo>(ReadOnlySpan<char> line, ContentPlace place)
    {
        Dictionary<string, TableColumn<TInfo>> missing = TableColumn<TInfo>.All().ToDictionary(static column => column.Name);
        List<TableColumn<TInfo>?> columns = [];
        TableLine cells = new(line);
        while (cells.Next(out ReadOnlySpan<char> cell))
        {
            if (!missing.Remove(cell.ToString(), out TableColumn<TInfo>? column))
            {
                place.Report($"there is no column '{cell}', or it stands here twice.");
            }
            columns.Add(column);
        }
        if (missing.Count > 0)
        {
            place.Report($"these columns are missing: {string.Join(", ", missing.Keys)}.");
        }
        return [.. columns];
    }

    private TInfo ReadRow<TInfo>(ReadOnlySpan<char> line, TableColumn<TInfo>?[] columns, HashSet<string> keys, ContentPlace place) where TInfo : class, new()
    {
        TInfo info = new();
        string key = "";
        int count = 0;
        TableLine cells = new(line);
        for (; cells.Next(out ReadOnlySpan<char> cell); count++)
        {
            if (count < columns.Length && columns[count] is { } column)
            {
                Fill(column, info, cell, place);
                key = column.IsKey ? $"{key}{(key == "" ? "" : ", ")}{cell}" : key;
            }
        }
        if (count != columns.Length)
        {
            place.Report($"the row has {count} cells and not {columns.Length}.");
        }
        if (key != "" && !keys.Add(key))
        {
            place.Report($"there is a row '{key}' already; only the first one counts.");
        }
        return info;
    }

    private void Fill<T>(TableColumn<T> column, T target, ReadOnlySpan<char> cell, ContentPlace place) where T : class
    {
        if (!cell.IsEmpty && !column.Fill(target, cell))
        {
            place.Report($"{column.Name}: '{cell}' should be {column.Form}.");
        }
        CellRead?.Invoke(target, column.Member, place);
    }

    // Each list is a file of its own until the content is built, and that is where its mistakes are looked for.
    private ContentPlace PlaceOf(string list) => new(list == "" ? $"{path}.csv" : $"{path}.{list}.csv", 0);

    private ReadOnlySpan<char> Section(string list)
    {
        ReadOnlySpan<char> section = text;
        if (list != "")
        {
            int title = section.IndexOf($"\n[{list}]");
            section = title < 0 ? default : section[(title + 1)..];
            section = section[(section.IndexOf('\n') + 1)..];
        }
        int next = section.IndexOf("\n[");
        return next < 0 ? section : section[..next];
    }
}
