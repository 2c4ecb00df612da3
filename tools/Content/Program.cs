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
                return new ContentBuild(Project.Content, Project.Packaged, Builders.All).Run(Console.Out) ? 0 : 1;
            case ["check"]:
                return ContentCheck.Run(Console.Out) ? 0 : 1;
            case ["publish", string number] when int.TryParse(number, out int version):
                Publication.Write(Project.Packaged, version, Project.Published);
                return 0;
            default:
                Console.Error.WriteLine("""
                    build    makes of content/ what the game loads
                    check    reads all of that as the game does and lists what is wrong
                    publish NUMBER    packs all of that into artifacts/update/bundles/, as that version of the resource list
                    """);
                return 2;
        }
    }
}
