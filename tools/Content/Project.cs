namespace Velmora.Content;

/// <summary>Where the project lies in which this tool was built.</summary>
public static class Project
{
    public static string Root { get; } = FindRoot();

    public static string Content => Path.Combine(Root, "content");

    public static string Packaged => Path.Combine(Root, "artifacts", "content");

    /// <summary>What the update server offers.</summary>
    public static string Published => Path.Combine(Root, "artifacts", "update");

    /// <summary>Signs what is published. Whoever else publishes for the same programs needs a copy.</summary>
    public static string SigningKey => Path.Combine(Root, "artifacts", "keys", "update.pem");

    private static string FindRoot()
    {
        for (DirectoryInfo? at = new(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            if (File.Exists(Path.Combine(at.FullName, "Velmora.slnx")))
            {
                return at.FullName;
            }
        }
        throw new DirectoryNotFoundException("This tool works only inside the project.");
    }
}
