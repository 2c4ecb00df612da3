namespace Velmora.Content.Check;

/// <summary>Something names each file. Tables and texts are asked for by row, and what operators write by its address.</summary>
internal sealed class FilesAreUsed : UsageRule
{
    private static readonly string[] s_others = ["balance", "local", "server", "tables", "texts"];

    internal override void Check(Findings findings, Mentions mentions)
    {
        foreach (string path in Directory.GetFiles(findings.SourceFolder, "*", SearchOption.AllDirectories))
        {
            string source = Path.GetRelativePath(findings.SourceFolder, path).Replace('\\', '/');
            if (source.Contains('/') && !s_others.Contains(source.Split('/')[0]) && !mentions.KnowFile(path))
            {
                findings.Report(source, 1, "nothing uses this file.");
            }
        }
    }
}
