using System.Globalization;
using GameLogic.Data;

namespace Velmora.Content.Balance;

/// <summary>A table as plain cells.</summary>
internal sealed class Sheet(params string[] titles)
{
    public List<string[]> Rows { get; } = [];

    public string[] Titles { get; } = titles;

    /// <summary>Reads a table, be it one in which two versions still stand beside each other after a merge.</summary>
    public static Sheet Read(string path)
    {
        string[] lines = [.. File.ReadLines(path).Where(static line => !line.StartsWith("<<<<<<<", StringComparison.Ordinal) && !line.StartsWith("=======", StringComparison.Ordinal) && !line.StartsWith(">>>>>>>", StringComparison.Ordinal))];
        Sheet sheet = new(Split(lines[0]));
        sheet.Rows.AddRange(lines.Skip(1).Where(static line => line.Length > 0).Select(Split));
        return sheet;
    }

    public string Cell(string[] row, string title) => row[Array.IndexOf(Titles, title)];

    /// <summary>Adds a row. Numbers are rounded, lists get ";" between their values.</summary>
    public void Add(params object[] cells) => Rows.Add([.. cells.Select(Write)]);

    public override string ToString() => string.Concat(Rows.Prepend(Titles).Select(static row => string.Join(',', row.Select(Quote)) + "\n"));

    private static string Write(object cell) => cell switch
    {
        float number => MathF.Round(number, MidpointRounding.AwayFromZero).ToString(CultureInfo.InvariantCulture),
        IEnumerable<string> list => string.Join(';', list),
        _ => Convert.ToString(cell, CultureInfo.InvariantCulture)!,
    };

    private static string Quote(string cell) => cell.AsSpan().ContainsAny(',', '"') ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;

    private static string[] Split(string line)
    {
        List<string> cells = [];
        TableLine rest = new(line);
        while (rest.Next(out ReadOnlySpan<char> cell))
        {
            cells.Add(cell.ToString());
        }
        return [.. cells];
    }
}
