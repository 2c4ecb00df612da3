using Velmora.Content.Balance;
using Velmora.Content.Check;
using Velmora.Content.Publish;

namespace Velmora.Content;

/// <summary>The tool for all that is not code.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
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
        bool isGood = new ContentBuild(Project.Content, Project.Packaged, Builders.All).Run(Console.Out);
        using SigningKey key = new(Project.SigningKey);
        ProgramVersion.Package(Project.Packaged, key);
        return isGood;
    }

    private static bool Publish()
    {
        if (!Build())
        {
            return false;
        }
        using SigningKey key = new(Project.SigningKey);
        try
        {
            Version? version = new PublishedVersions(Project.Published, key).Publish(Project.Packaged);
            Console.WriteLine(version is null ? "Nothing has changed since the last version." : $"Version {version} is published.");
            return true;
        }
        catch (InvalidDataException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return false;
        }
    }
}
