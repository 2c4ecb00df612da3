namespace Velmora.Content.Texts;

/// <summary>Packages files as they are: texts, templates, scenes, and whatever no other builder takes.</summary>
internal sealed class Plain : Builder
{
    // What XML files describe, where it is not a template.
    private static readonly (string Folder, string Ending)[] s_xmlKinds =
    [
        ("local/Config/", ".txt"),
        ("materials/", ".material"),
        ("pieces/", ".piece"),
        ("scenes/", ".scene"),
        ("server/", ".txt"),
        ("shaders/", ".variants"),
        ("trees/", ".tree"),
    ];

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

    private static string Ending(string source)
    {
        string ending = Path.GetExtension(source);
        return IsScript(source) ? ".txt"
            : ending == ".xml" ? Array.Find(s_xmlKinds, kind => source.StartsWith(kind.Folder, StringComparison.Ordinal)).Ending ?? ending
            : ending;
    }

    private static bool IsScript(string source) => source.EndsWith(".lua", StringComparison.Ordinal);
}
