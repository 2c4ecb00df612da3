using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Velmora.Engine;

/// <summary>Finds the classes that content can name: those of the engine, the game and whatever else comes with the program.</summary>
[SetUpOnce]
public static class GameClasses
{
    private static readonly Lazy<Type[]> s_all = new(() => [.. GameAssemblies().SelectMany(assembly => assembly.GetTypes())]);
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Type?>> s_byKind = [];

    /// <summary>The class of this kind with this full or simple name; null when there is none, or several share the simple name.</summary>
    public static Type? Find<TKind>(string name) => s_byKind.GetOrAdd(typeof(TKind), Collect).GetValueOrDefault(name);

    private static Dictionary<string, Type?> Collect(Type kind)
    {
        Dictionary<string, Type?> byName = [];
        foreach (Type type in s_all.Value)
        {
            if (type.IsSubclassOf(kind) && !type.IsAbstract && !type.IsGenericType)
            {
                byName[type.FullName!] = type;
                byName[type.Name] = byName.TryGetValue(type.Name, out Type? other) && other != type ? null : type;
            }
        }
        return byName;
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
