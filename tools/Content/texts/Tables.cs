using System.Text;

namespace Velmora.Content.Texts;

/// <summary>Packages a table. Lists that its rows hold are files of their own, "Guide.steps.csv", and follow the table's rows under a line "[steps]".</summary>
internal sealed class Tables : Builder
{
    public override string? KeyOf(string source) =>
        source.StartsWith("tables/", StringComparison.Ordinal) && source.EndsWith(".csv", StringComparison.Ordinal) ? Keys.Of(source).Split('.')[0] : null;

    public override void Build(Work work)
    {
        StringBuilder table = new();
        // The table itself has the shortest name. Lists alone make none.
        string[] sources = [.. work.Sources.OrderBy(source => source.Count(letter => letter == '.'))];
        if (ListOf(sources[0]) is not null)
        {
            return;
        }
        foreach (string source in sources)
        {
            if (ListOf(source) is { } list)
            {
                table.Append($"[{list}]\n");
            }
            table.Append(work.ReadText(source).TrimEnd()).Append('\n');
        }
        work.Write(work.Key + ".csv", Encoding.UTF8.GetBytes(table.ToString()));
    }

    private static string? ListOf(string source) => Path.GetFileName(source).Split('.') is [_, string list, _] ? list : null;
}
