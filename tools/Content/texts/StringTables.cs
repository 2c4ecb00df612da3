using System.Text;

namespace Velmora.Content.Texts;

/// <summary>Packages the texts that players read. The game splits them at CR LF only, so that is how their lines end, whatever the editor wrote.</summary>
internal sealed class StringTables : Builder
{
    public override string? KeyOf(string source) =>
        source.EndsWith(".txt", StringComparison.Ordinal) && source.Split('/')[0] is "texts" or "local" ? Keys.Of(source) : null;

    public override void Build(Work work) => work.Write(work.Key + ".txt", Encoding.UTF8.GetBytes(work.ReadText(work.Sources[0]).ReplaceLineEndings("\r\n")));
}
