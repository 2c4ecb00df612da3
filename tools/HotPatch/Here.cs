using Mono.Cecil;
using Mono.Cecil.Rocks;

namespace Velmora.HotPatch;

/// <summary>Members as code inside their own class must name them: in a generic class, those of the present type arguments.</summary>
internal static class HereExtensions
{
    public static MethodReference Here(this MethodDefinition method)
    {
        if (!method.DeclaringType.HasGenericParameters)
        {
            return method;
        }
        MethodReference here = new(method.Name, method.ReturnType, Here(method.DeclaringType)) { HasThis = method.HasThis };
        foreach (ParameterDefinition parameter in method.Parameters)
        {
            here.Parameters.Add(new ParameterDefinition(parameter.ParameterType));
        }
        return here;
    }

    public static FieldReference Here(this FieldDefinition field) =>
        field.DeclaringType.HasGenericParameters ? new FieldReference(field.Name, field.FieldType, Here(field.DeclaringType)) : field;

    private static GenericInstanceType Here(TypeDefinition type) => type.MakeGenericInstanceType([.. type.GenericParameters]);
}
