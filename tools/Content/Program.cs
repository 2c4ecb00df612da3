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
            default:
                Console.Error.WriteLine("build    makes of content/ what the game loads");
                return 2;
        }
    }
}
