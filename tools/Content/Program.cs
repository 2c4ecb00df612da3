using Velmora.Content.Balance;
using Velmora.Content.Check;
using Velmora.Content.Publish;

namespace Velmora.Content;

/// <summary>The tool for all that is not code.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        try
        {
            return Run(arguments);
        }
        catch (Exception failure)
        {
            Exception cause = failure is AggregateException { InnerException: { } first } ? first : failure;
            if (cause is not (IOException or UnauthorizedAccessException or InvalidDataException))
            {
                throw;
            }
            // A full disk or a damaged key: the message says it, and no line of the code is to blame.
            Console.Error.WriteLine($"Content : error CONTENT: {cause.Message}");
            return 1;
        }
    }

    private static int Run(string[] arguments)
    {
        switch (arguments)
        {
            case ["build"]:
                return Build() ? 0 : 1;
            case ["check"]:
                return ContentCheck.Run(Console.Out) ? 0 : 1;
            case ["balance"]:
                return new BalancedTables(Project.Content).Write(Console.Out) ? 0 : 1;
            case ["publish"]:
                return Publish() ? 0 : 1;
            default:
                Console.Error.WriteLine("""
                    build    makes of content/ what the game loads
                    check    reads all of that as the game does and lists what is wrong
                    balance  writes the tables that follow from content/balance/
                    publish  makes all of that the next version, which installations get when they start again
                    """);
                return 2;
        }
    }

    private static bool Build()
    {
        if (!new ContentBuild(Project.Content, Project.Packaged, Builders.All).Run(Console.Out))
        {
            return false;
        }
        using SigningKey key = new(Project.SigningKey, Project.Published);
        ProgramVersion.Package(Project.Packaged, key);
        return true;
    }

    private static bool Publish()
    {
        if (!Build() || !ContentCheck.Run(Console.Out))
        {
            Console.Error.WriteLine("Nothing is published.");
            return false;
        }
        using SigningKey key = new(Project.SigningKey, Project.Published);
        PublishedVersions versions = new(Project.Published, key);
        bool isFirst = versions.IsEmpty;
        Version? version = versions.Publish(Project.Packaged);
        Console.WriteLine(version is null ? "Nothing has changed since the last version." : $"Version {version} is published.");
        if (isFirst)
        {
            Console.WriteLine($"It is the first one from here. Players who have a newer one do not take it: then delete {Project.Published}, make the number of theirs the first part of content/local/Config/Version.txt, and publish again.");
        }
        return true;
    }
}
