using System.Reflection;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Draws everything that can be looked at. Without arguments all sheets, otherwise those whose names contain one of them.</summary>
public static class Program
{
    private const string Folder = "artifacts/gallery";

    public static int Main(string[] wanted)
    {
        using Studio studio = new();
        int failed = 0;
        foreach ((string name, Sheet page) in Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Sheet)) && !type.IsAbstract && type.GetConstructor([]) is not null).OrderBy(type => type.Name)
            .SelectMany(type => ((Sheet)Activator.CreateInstance(type)!).Pages))
        {
            if (wanted.Length > 0 && !wanted.Any(part => name.Contains(part, StringComparison.OrdinalIgnoreCase)))
            {
                continue;
            }
            string file = $"{Folder}/{name}.png";
            try
            {
                page.Take(studio).Save(file);
                Console.WriteLine(file);
            }
            catch (Exception failure)
            {
                failed++;
                Console.Error.WriteLine($"{file} could not be made: {failure}");
            }
        }
        return failed == 0 ? 0 : 1;
    }
}
