using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Velmora.HotPatch;

/// <summary>
/// Makes the methods that bring a replaced method's arguments to its patch and the answer back. Each has the shape of
/// its method, which thus stays short: what is never patched costs neither compile time nor inlining.
/// </summary>
internal sealed class Packers(ModuleDefinition module, TypeReference patch)
{
    private readonly ArrayType _frame = new(module.TypeSystem.Object);

    // static bool Answer(HotPatch patch, object[] frame, RuntimeMethodHandle method, RuntimeTypeHandle type)
    private readonly MethodReference _answer = new("Answer", module.TypeSystem.Boolean, patch)
    {
        Parameters =
        {
            new ParameterDefinition(patch),
            new ParameterDefinition(new ArrayType(module.TypeSystem.Object)),
            new ParameterDefinition(module.CoreType("RuntimeMethodHandle", isValue: true)),
            new ParameterDefinition(module.CoreType("RuntimeTypeHandle", isValue: true)),
        },
    };

    /// <summary>Whether all that the method takes and gives can leave the stack, on which a script cannot reach it.</summary>
    public static bool CanPack(MethodDefinition method) =>
        CanBox(method.ReturnType) && method.Parameters.All(static parameter => CanBox(Plain(parameter.ParameterType, out _))) && (method.IsStatic || CanBox(method.DeclaringType));

    /// <summary>Adds the packer for a method. It returns the frame with the answer, or null when the method must run its own body.</summary>
    public MethodDefinition Add(MethodDefinition method, FieldDefinition slot)
    {
        MethodDefinition packer = AddTwin(method);
        ILProcessor il = packer.Body.GetILProcessor();
        VariableDefinition frame = new(_frame);
        packer.Body.Variables.Add(frame);
        packer.Body.InitLocals = true;
        List<Argument> arguments = [.. Arguments(packer)];

        il.Emit(OpCodes.Ldc_I4, arguments.Count + 1);
        il.Emit(OpCodes.Newarr, module.TypeSystem.Object);
        il.Emit(OpCodes.Stloc, frame);
        for (int i = 0; i < arguments.Count; i++)
        {
            if (!arguments[i].Parameter.IsOut)
            {
                il.Emit(OpCodes.Ldloc, frame);
                il.Emit(OpCodes.Ldc_I4, i + 1);
                il.Emit(OpCodes.Ldarg, arguments[i].Parameter);
                if (arguments[i].IsReference)
                {
                    il.Emit(OpCodes.Ldobj, arguments[i].Type);
                }
                il.Emit(OpCodes.Box, arguments[i].Type);
                il.Emit(OpCodes.Stelem_Ref);
            }
        }

        Instruction answered = il.Create(OpCodes.Nop);
        il.Emit(OpCodes.Ldsfld, slot);
        il.Emit(OpCodes.Ldloc, frame);
        il.Emit(OpCodes.Ldtoken, method.Here());
        il.Emit(OpCodes.Ldtoken, method.DeclaringType.Here());
        il.Emit(OpCodes.Call, _answer);
        il.Emit(OpCodes.Brtrue, answered);
        il.Emit(OpCodes.Ldnull);
        il.Emit(OpCodes.Ret);

        il.Append(answered);
        for (int i = 0; i < arguments.Count; i++)
        {
            if (arguments[i] is { IsReference: true, Parameter.IsIn: false })
            {
                il.Emit(OpCodes.Ldarg, arguments[i].Parameter);
                il.Emit(OpCodes.Ldloc, frame);
                il.Emit(OpCodes.Ldc_I4, i + 1);
                il.Emit(OpCodes.Ldelem_Ref);
                il.Emit(OpCodes.Unbox_Any, arguments[i].Type);
                il.Emit(OpCodes.Stobj, arguments[i].Type);
            }
        }
        il.Emit(OpCodes.Ldloc, frame);
        il.Emit(OpCodes.Ret);
        return packer;
    }

    private static bool CanBox(TypeReference type) => type.Stripped() switch
    {
        ByReferenceType or PointerType or FunctionPointerType => false,
        GenericParameter or ArrayType => true,
        { IsValueType: true } value => value.Resolve()?.Attribute("System.Runtime.CompilerServices.IsByRefLikeAttribute") is null,
        _ => true,
    };

    private static TypeReference Plain(TypeReference type, out bool isReference)
    {
        TypeReference plain = type.Stripped();
        isReference = plain is ByReferenceType;
        return isReference ? ((ByReferenceType)plain).ElementType.Stripped() : plain;
    }

    private static IEnumerable<Argument> Arguments(MethodDefinition packer)
    {
        if (packer.HasThis)
        {
            yield return new Argument(packer.Body.ThisParameter, packer.DeclaringType.Here(), packer.DeclaringType.IsValueType);
        }
        foreach (ParameterDefinition parameter in packer.Parameters)
        {
            TypeReference type = Plain(parameter.ParameterType, out bool isReference);
            yield return new Argument(parameter, type, isReference);
        }
    }

    private MethodDefinition AddTwin(MethodDefinition method)
    {
        MethodDefinition twin = new($"<Patched>{method.Name}", MethodAttributes.Private | MethodAttributes.HideBySig | (method.Attributes & MethodAttributes.Static), _frame) { HasThis = method.HasThis };
        method.DeclaringType.Methods.Add(twin);
        foreach (GenericParameter parameter in method.GenericParameters)
        {
            GenericParameter same = new(parameter.Name, twin) { Attributes = parameter.Attributes };
            twin.GenericParameters.Add(same);
            foreach (GenericParameterConstraint constraint in parameter.Constraints)
            {
                same.Constraints.Add(new GenericParameterConstraint(constraint.ConstraintType));
            }
        }
        foreach (ParameterDefinition parameter in method.Parameters)
        {
            // "Out" on anything but a reference is a remark for other languages.
            ParameterAttributes direction = parameter.ParameterType.Stripped() is ByReferenceType ? parameter.Attributes & (ParameterAttributes.In | ParameterAttributes.Out) : 0;
            twin.Parameters.Add(new ParameterDefinition(parameter.Name, direction, parameter.ParameterType));
        }
        return twin;
    }

    private readonly record struct Argument(ParameterDefinition Parameter, TypeReference Type, bool IsReference);
}
