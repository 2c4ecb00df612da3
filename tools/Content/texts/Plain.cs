namespace Velmora.Content.Texts;

/// <summary>Packages files as they are: texts, templates, scenes, and whatever no other builder takes.</summary>
internal sealed class Plain : Builder
{
    // Scripts are asked for with their ending.
    public override string KeyOf(string source) => Keys.Of(source) + (IsScript(source) ? ".lua" : "");

    public override void Build(Work work)
    {
        foreach (string other in work.Sources.Skip(1))
        {
            work.Report(other, 1, $"Its key '{work.Key}' is that of {work.Sources[0]} already.");
        }
        string source = work.Sources[0];
        work.Write(work.Key + Ending(source), work.Read(source));
    }

    private static string Ending(string source) => Path.GetExtension(source) switch
    {
        ".lua" => ".txt",
        ".xml" when source.StartsWith("pieces/", StringComparison.Ordinal) => ".piece",
        ".xml" when source.StartsWith("scenes/", StringComparison.Ordinal) => ".scene",
        ".xml" when source.StartsWith("trees/", StringComparison.Ordinal) => ".tree",
        // Documents that the launch reads as texts; all other XML describes objects.
        ".xml" when source.StartsWith("local/Config/", StringComparison.Ordinal) => ".txt",
        string same => same,
    };

    private static bool IsScript(string source) => source.EndsWith(".lua", StringComparison.Ordinal);
}
