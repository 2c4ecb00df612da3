using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Velmora.Engine;

/// <summary>Finds the classes that content can name: those of the engine, the game and whatever else comes with the program.</summary>
[SetUpOnce]
public static class GameClasses
{
    private static readonly Lazy<AssemblyClasses[]> s_all = new(() => [.. GameAssemblies().Select(static assembly => new AssemblyClasses(assembly))]);
    private static readonly ConcurrentDictionary<(Type Kind, string Name), Type?> s_found = [];

    /// <summary>The class of this kind with this full or simple name; null when there is none, or several share the simple name.</summary>
    public static Type? Find<TKind>(string name) => s_found.GetOrAdd((typeof(TKind), name), Search);

    private static Type? Search((Type Kind, string Name) wanted)
    {
        string simple = wanted.Name[(wanted.Name.LastIndexOfAny(['.', '+']) + 1)..];
        Type[] found = [.. s_all.Value.SelectMany(classes => classes.Named(simple)).Where(type => type.IsSubclassOf(wanted.Kind) && !type.IsAbstract && !type.IsGenericType)];
        return Array.Find(found, type => type.FullName == wanted.Name) ?? (found.Length == 1 && simple == wanted.Name ? found[0] : null);
    }

    // Assemblies load when their code first runs, but a scene may name a class before that: so look at the files.
    private static IEnumerable<Assembly> GameAssemblies()
    {
        string engine = typeof(Component).Assembly.GetName().Name!;
        return Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll")
            .Where(file => Path.GetFileNameWithoutExtension(file) == engine || Names(file, engine))
            .Select(file => Assembly.Load(Path.GetFileNameWithoutExtension(file)));
    }

    private static bool Names(string file, string assembly)
    {
        using PEReader image = new(File.OpenRead(file));
        if (!image.HasMetadata)
        {
            return false;
        }
        MetadataReader metadata = image.GetMetadataReader();
        return metadata.AssemblyReferences.Any(reference => metadata.StringComparer.Equals(metadata.GetAssemblyReference(reference).Name, assembly));
    }
}
