using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Reads all of the content as the game does and lists every mistake, in one run.</summary>
public static class ContentCheck
{
    /// <summary>Every mistake in the built content, each a line that begins with file and line.</summary>
    public static IReadOnlyCollection<string> Run(string sourceFolder, string packagedFolder)
    {
        Findings findings = new(sourceFolder, packagedFolder);
        foreach (Type type in typeof(Rule).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Rule)) && !type.IsAbstract))
        {
            using HeadlessHost host = new();
            Resources.Folder = packagedFolder;
            Log.Written += findings.Hear;
            ((Rule)Activator.CreateInstance(type)!).Check(findings);
            Log.Written -= findings.Hear;
        }
        return findings.Mistakes;
    }

    /// <summary>Checks the project's own content and prints what it finds.</summary>
    public static bool Run(TextWriter output)
    {
        // The engine's log would say everything a second time.
        (TextWriter console, TextWriter errors) = (Console.Out, Console.Error);
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        IReadOnlyCollection<string> mistakes;
        try
        {
            mistakes = Run(Project.Content, Project.Packaged);
        }
        finally
        {
            Console.SetOut(console);
            Console.SetError(errors);
        }
        foreach (string mistake in mistakes)
        {
            output.WriteLine(mistake);
        }
        output.WriteLine(mistakes.Count == 0 ? "The content is in order." : $"{mistakes.Count} mistakes in the content.");
        return mistakes.Count == 0;
    }
}
