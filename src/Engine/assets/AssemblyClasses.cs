using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Velmora.Engine;

/// <summary>The classes of an assembly, looked up in its metadata: loading all of them takes megabytes, and the game begins with few.</summary>
public sealed unsafe class AssemblyClasses
{
    private const byte GenericInstance = 0x15;

    private readonly Assembly _assembly;
    private readonly MetadataReader _tables;
    private readonly Lazy<ILookup<string, TypeDefinitionHandle>> _byName;

    public AssemblyClasses(Assembly assembly)
    {
        _assembly = assembly;
        _tables = assembly.TryGetRawMetadata(out byte* start, out int length)
            ? new MetadataReader(start, length)
            : throw new ArgumentException($"'{assembly}' was made at run time and has no tables.", nameof(assembly));
        // What the compiler made has names that nobody can write.
        _byName = new(() => _tables.TypeDefinitions.Where(type => !_tables.StringComparer.StartsWith(_tables.GetTypeDefinition(type).Name, "<")).ToLookup(type => _tables.GetString(_tables.GetTypeDefinition(type).Name)));
    }

    public IEnumerable<string> Namespaces =>
        _tables.TypeDefinitions.Select(type => _tables.GetTypeDefinition(type).Namespace).Distinct().Select(_tables.GetString);

    /// <summary>The classes with this name, without the namespace.</summary>
    public IEnumerable<Type> Named(string name) => _byName.Value[name].Select(type => Load(type));

    /// <summary>The classes below this one, in the order of the assembly.</summary>
    public List<Type> Below(Type kind)
    {
        Type open = Open(kind);
        Dictionary<EntityHandle, bool> known = [];
        return [.. _tables.TypeDefinitions.Where(type => Reaches(_tables.GetTypeDefinition(type).BaseType)).Select(type => Load(type)).Where(type => type.IsSubclassOf(kind))];

        bool Reaches(EntityHandle type)
        {
            if (type.IsNil)
            {
                return false;
            }
            if (!known.TryGetValue(type, out bool isBelow))
            {
                known[type] = isBelow = type.Kind switch
                {
                    HandleKind.TypeDefinition => (kind.Module == _assembly.ManifestModule && kind.MetadataToken == MetadataTokens.GetToken(type))
                        || Reaches(_tables.GetTypeDefinition((TypeDefinitionHandle)type).BaseType),
                    HandleKind.TypeSpecification => Reaches(Definition((TypeSpecificationHandle)type)),
                    _ => IsOrIsBelow(Load(type), open),
                };
            }
            return isBelow;
        }
    }

    private static bool IsOrIsBelow(Type? type, Type open)
    {
        while (type is not null && Open(type) != open)
        {
            type = type.BaseType;
        }
        return type is not null;
    }

    private static Type Open(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;

    /// <summary>The generic class that was given type arguments here.</summary>
    private EntityHandle Definition(TypeSpecificationHandle type)
    {
        BlobReader signature = _tables.GetBlobReader(_tables.GetTypeSpecification(type).Signature);
        if (signature.ReadByte() != GenericInstance)
        {
            return default;
        }
        // The next byte only tells classes from structures.
        signature.ReadByte();
        return signature.ReadTypeHandle();
    }

    private Type Load(EntityHandle type) => _assembly.ManifestModule.ResolveType(MetadataTokens.GetToken(type));
}
