namespace Velmora.Content.Sounds;

/// <summary>Plays each recipe below sounds/ and packages what is heard. The instruments that they share make no sound of their own.</summary>
internal sealed class Sounds : Builder
{
    public const string Instruments = "sounds/instruments/";

    public override string? Format => "sound/SoundFile.cs";

    public override string? KeyOf(string source) =>
        source.StartsWith("sounds/", StringComparison.Ordinal) && source.EndsWith(".xml", StringComparison.Ordinal) ? Keys.Of(source) : null;

    public override void Build(Work work)
    {
        string source = work.Sources[0];
        if (source.StartsWith(Instruments, StringComparison.Ordinal) || Node.Open(source, work) is not { } node)
        {
            return;
        }
        Recipe recipe = new(node, work);
        if (!work.Mistakes.IsEmpty)
        {
            return;
        }
        Tape[] takes = [.. Enumerable.Range(0, recipe.Takes).Select(recipe.Record)];
        if (Array.Exists(takes, static take => take.Length == 0))
        {
            node.Report("It makes no sound.");
            return;
        }
        work.Write(work.Key + ".qoa", [.. takes.SelectMany(SoundWriter.Write)]);
    }
}
