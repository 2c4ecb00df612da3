using Mono.Cecil;
using Mono.Cecil.Rocks;

namespace Velmora.HotPatch;

/// <summary>How woven code names what it uses.</summary>
internal static class Names
{
    public const string Engine = "Velmora.Engine";
    public const string CompilerGenerated = "System.Runtime.CompilerServices.CompilerGeneratedAttribute";

    /// <summary>The attribute with this full name; those of the engine need only their own.</summary>
    public static CustomAttribute? Attribute(this ICustomAttributeProvider owner, string name) => !owner.HasCustomAttributes
        ? null
        : owner.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType.FullName == (name.Contains('.') ? name : $"{Engine}.{name}"));

    public static TypeReference CoreType(this ModuleDefinition module, string name, bool isValue = false) =>
        new("System", name, module, module.TypeSystem.CoreLibrary) { IsValueType = isValue };

    public static TypeReference EngineType(this ModuleDefinition module, string name)
    {
        if (module.Assembly.Name.Name == Engine)
        {
            return module.GetType($"{Engine}.{name}");
        }
        AssemblyNameReference? engine = module.AssemblyReferences.FirstOrDefault(reference => reference.Name == Engine);
        if (engine is null)
        {
            module.AssemblyReferences.Add(engine = new AssemblyNameReference(Engine, new Version(1, 0, 0, 0)));
        }
        return new TypeReference(Engine, name, module, engine);
    }

    /// <summary>A class as its own code names it: a generic one with its present type arguments.</summary>
    public static TypeReference Here(this TypeDefinition type) =>
        type.HasGenericParameters ? type.MakeGenericInstanceType([.. type.GenericParameters]) : type;

    public static FieldReference Here(this FieldDefinition field) =>
        field.DeclaringType.HasGenericParameters ? new FieldReference(field.Name, field.FieldType, field.DeclaringType.Here()) : field;

    public static MethodReference Here(this MethodDefinition method)
    {
        MethodReference here = method;
        if (method.DeclaringType.HasGenericParameters)
        {
            here = new MethodReference(method.Name, method.ReturnType, method.DeclaringType.Here()) { HasThis = method.HasThis };
            foreach (GenericParameter parameter in method.GenericParameters)
            {
                here.GenericParameters.Add(new GenericParameter(parameter.Name, here));
            }
            foreach (ParameterDefinition parameter in method.Parameters)
            {
                here.Parameters.Add(new ParameterDefinition(parameter.ParameterType));
            }
        }
        if (method.HasGenericParameters)
        {
            GenericInstanceMethod instance = new(here);
            foreach (GenericParameter parameter in method.GenericParameters)
            {
                instance.GenericArguments.Add(parameter);
            }
            here = instance;
        }
        return here;
    }

    /// <summary>The type without marks such as "volatile".</summary>
    public static TypeReference Stripped(this TypeReference type)
    {
        while (type is IModifierType modified)
        {
            type = modified.ElementType;
        }
        return type;
    }
}
