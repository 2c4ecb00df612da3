using System.Text;

namespace Velmora.Content.Texts;

/// <summary>
/// Packages the texts that players read. The game splits them at CR LF only, so that is how their lines end, whatever the editor wrote.
/// A table may have more of its texts in another file, "UiString.grades.txt".
/// </summary>
internal sealed class StringTables : Builder
{
    public override string? KeyOf(string source) => !source.EndsWith(".txt", StringComparison.Ordinal) ? null : source.Split('/')[0] switch
    {
        "texts" => Keys.Of(source).Split('.')[0],
        "local" => Keys.Of(source),
        _ => null,
    };

    public override void Build(Work work)
    {
        IEnumerable<string> texts = work.Sources.OrderBy(static source => source.Length).Select(source => work.ReadText(source).ReplaceLineEndings("\r\n"));
        work.Write(work.Key + ".txt", Encoding.UTF8.GetBytes(string.Join("\r\n", texts)));
    }
}
