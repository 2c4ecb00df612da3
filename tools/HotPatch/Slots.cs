using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;

namespace Velmora.HotPatch;

/// <summary>
/// Gives every method a slot and a first look at it. While the slot is empty that is all; else the method packs its
/// arguments, hands them to the patch and returns what came back. The slots lie in one class without a static
/// constructor, so that looking at them needs no check whether the class is set up.
/// </summary>
internal sealed class Slots
{
    private readonly ModuleDefinition _module;
    private readonly TypeDefinition _slots;
    private readonly TypeReference _patch;
    private readonly MethodReference _answer;
    private readonly MethodReference _passes;

    private Slots(ModuleDefinition module)
    {
        _module = module;
        TypeReference @object = module.TypeSystem.Object;
        _slots = new TypeDefinition("", "HotPatchSlots", TypeAttributes.Abstract | TypeAttributes.Sealed | TypeAttributes.BeforeFieldInit, @object);
        module.Types.Add(_slots);
        _patch = module.EngineType("HotPatch");
        _answer = Static("Answer", _patch, new ArrayType(@object), module.CoreType("RuntimeMethodHandle", isValue: true), module.CoreType("RuntimeTypeHandle", isValue: true));
        _passes = Static("Passes", _patch);
    }

    public static void Weave(ModuleDefinition module)
    {
        CustomAttribute? wanted = module.Assembly.Attribute("HotPatchAttribute");
        if (wanted is null)
        {
            return;
        }
        HashSet<string> only = [.. Values(wanted)];
        string[] exempt = [.. Values(module.Assembly.Attribute("NoHotPatchAttribute"))];
        List<TypeDefinition> types =
        [
            .. module.GetAllTypes().Where(type => WithOuter(type).All(at => at.Attribute("NoHotPatchAttribute") is null && at.Attribute(Names.CompilerGenerated) is null)
                && (only.Count == 0 || WithOuter(type).Any(at => only.Contains(at.FullName)))
                && !exempt.Any(name => $"{WithOuter(type).Last().Namespace}.".StartsWith($"{name}.", StringComparison.Ordinal))),
        ];
        Slots slots = new(module);
        foreach (TypeDefinition type in types)
        {
            for (int i = 0; i < type.Methods.Count; i++)
            {
                if (IsOpen(type.Methods[i]))
                {
                    slots.Weave(type.Methods[i], i);
                }
            }
        }
    }

    private static IEnumerable<string> Values(CustomAttribute? attribute) =>
        attribute is null ? [] : ((CustomAttributeArgument[])attribute.ConstructorArguments[0].Value).Select(argument => argument.Value is TypeReference type ? type.FullName : (string)argument.Value);

    private static IEnumerable<TypeDefinition> WithOuter(TypeDefinition? type)
    {
        for (; type is not null; type = type.DeclaringType)
        {
            yield return type;
        }
    }

    // Names of the compiler's own methods begin with "<". Values that may not leave the stack cannot go to a script.
    private static bool IsOpen(MethodDefinition method) =>
        method.HasBody && !method.Name.StartsWith('<') && !(method.IsConstructor && method.IsStatic)
        && method.Attribute("NoHotPatchAttribute") is null
        && CanBeBoxed(method.ReturnType) && method.Parameters.All(parameter => CanBeBoxed(Plain(parameter.ParameterType, out _)))
        && (method.IsStatic || CanBeBoxed(method.DeclaringType));

    private static bool CanBeBoxed(TypeReference type) => type.Stripped() switch
    {
        ByReferenceType or PointerType or FunctionPointerType => false,
        GenericParameter or ArrayType => true,
        { IsValueType: true } value => value.Resolve()?.Attribute("System.Runtime.CompilerServices.IsByRefLikeAttribute") is null,
        _ => true,
    };

    private void Weave(MethodDefinition method, int index)
    {
        FieldDefinition slot = new($"{method.DeclaringType.FullName.Replace('/', '+')}#{index}", FieldAttributes.Public | FieldAttributes.Static, _patch);
        _slots.Fields.Add(slot);
        MethodBody body = method.Body;
        Instruction start = body.Instructions[0];
        Instruction? made = method.IsConstructor && !method.DeclaringType.IsValueType ? BaseConstructorCall(method) : null;
        Instruction own = made?.Next ?? start;

        List<Instruction> cold = [];
        if (made is not null)
        {
            InsertLook(body, start, slot, cold, [Of(OpCodes.Ldsfld, slot), Of(OpCodes.Call, _passes), Of(OpCodes.Brtrue, own), Of(OpCodes.Br, start)]);
        }
        InsertLook(body, own, slot, cold, [.. HandOver(method, slot, own)]);
        Append(method, cold);
    }

    private static void InsertLook(MethodBody body, Instruction before, FieldDefinition slot, List<Instruction> cold, List<Instruction> whenPatched)
    {
        ILProcessor il = body.GetILProcessor();
        il.InsertBefore(before, Of(OpCodes.Ldsfld, slot));
        il.InsertBefore(before, Of(OpCodes.Brtrue, whenPatched[0]));
        cold.AddRange(whenPatched);
    }

    // What a method does when its slot is not empty.
    private IEnumerable<Instruction> HandOver(MethodDefinition method, FieldDefinition slot, Instruction own)
    {
        TypeReference @object = _module.TypeSystem.Object;
        VariableDefinition frame = new(new ArrayType(@object));
        method.Body.Variables.Add(frame);
        method.Body.InitLocals = true;
        List<(ParameterDefinition Parameter, TypeReference Type, bool IsReference)> arguments = [];
        if (method.HasThis)
        {
            arguments.Add((method.Body.ThisParameter, method.DeclaringType.Here(), method.DeclaringType.IsValueType));
        }
        foreach (ParameterDefinition parameter in method.Parameters)
        {
            arguments.Add((parameter, Plain(parameter.ParameterType, out bool isReference), isReference));
        }

        yield return Of(OpCodes.Ldc_I4, arguments.Count + 1);
        yield return Of(OpCodes.Newarr, @object);
        yield return Of(OpCodes.Stloc, frame);
        for (int i = 0; i < arguments.Count; i++)
        {
            (ParameterDefinition parameter, TypeReference type, bool isReference) = arguments[i];
            if (isReference && parameter.IsOut)
            {
                continue;
            }
            yield return Of(OpCodes.Ldloc, frame);
            yield return Of(OpCodes.Ldc_I4, i + 1);
            yield return Of(OpCodes.Ldarg, parameter);
            if (isReference)
            {
                yield return Of(OpCodes.Ldobj, type);
            }
            yield return Of(OpCodes.Box, type);
            yield return Of(OpCodes.Stelem_Ref);
        }

        yield return Of(OpCodes.Ldsfld, slot);
        yield return Of(OpCodes.Ldloc, frame);
        yield return Of(OpCodes.Ldtoken, method.Here());
        yield return Of(OpCodes.Ldtoken, method.DeclaringType.Here());
        yield return Of(OpCodes.Call, _answer);
        yield return Of(OpCodes.Brfalse, own);

        for (int i = 0; i < arguments.Count; i++)
        {
            (ParameterDefinition parameter, TypeReference type, bool isReference) = arguments[i];
            if (isReference && !parameter.IsIn)
            {
                yield return Of(OpCodes.Ldarg, parameter);
                yield return Of(OpCodes.Ldloc, frame);
                yield return Of(OpCodes.Ldc_I4, i + 1);
                yield return Of(OpCodes.Ldelem_Ref);
                yield return Of(OpCodes.Unbox_Any, type);
                yield return Of(OpCodes.Stobj, type);
            }
        }
        if (method.ReturnType.Stripped() is { MetadataType: not MetadataType.Void } result)
        {
            yield return Of(OpCodes.Ldloc, frame);
            yield return Of(OpCodes.Ldc_I4_0);
            yield return Of(OpCodes.Ldelem_Ref);
            yield return Of(OpCodes.Unbox_Any, result);
        }
        yield return Of(OpCodes.Ret);
    }

    private static void Append(MethodDefinition method, List<Instruction> cold)
    {
        foreach (ExceptionHandler handler in method.Body.ExceptionHandlers)
        {
            // None means "up to the end", which is elsewhere now.
            handler.HandlerEnd ??= cold[0];
        }
        foreach (Instruction instruction in cold)
        {
            method.Body.Instructions.Add(instruction);
        }
        // What fails in a patch is shown at the method's first line.
        if (method.DebugInformation.SequencePoints is [{ } first, ..] points)
        {
            points.Add(new SequencePoint(cold[0], first.Document) { StartLine = first.StartLine, StartColumn = first.StartColumn, EndLine = first.EndLine, EndColumn = first.EndColumn });
        }
    }

    // Field initialisers stand before this call.
    private static Instruction? BaseConstructorCall(MethodDefinition constructor) => constructor.Body.Instructions.FirstOrDefault(instruction =>
        instruction.OpCode == OpCodes.Call && instruction.Operand is MethodReference { Name: ".ctor", DeclaringType: { } owner }
        && (Same(owner, constructor.DeclaringType) || Same(owner, constructor.DeclaringType.BaseType)));

    private static bool Same(TypeReference a, TypeReference b) => a.GetElementType().FullName == b.GetElementType().FullName;

    private static TypeReference Plain(TypeReference type, out bool isReference)
    {
        TypeReference plain = type.Stripped();
        isReference = plain is ByReferenceType;
        return isReference ? ((ByReferenceType)plain).ElementType.Stripped() : plain;
    }

    private MethodReference Static(string name, params TypeReference[] parameters)
    {
        MethodReference method = new(name, _module.TypeSystem.Boolean, _patch);
        foreach (TypeReference parameter in parameters)
        {
            method.Parameters.Add(new ParameterDefinition(parameter));
        }
        return method;
    }

    private static Instruction Of(OpCode code) => Instruction.Create(code);
    private static Instruction Of(OpCode code, int value) => Instruction.Create(code, value);
    private static Instruction Of(OpCode code, FieldReference field) => Instruction.Create(code, field);
    private static Instruction Of(OpCode code, Instruction target) => Instruction.Create(code, target);
    private static Instruction Of(OpCode code, MethodReference method) => Instruction.Create(code, method);
    private static Instruction Of(OpCode code, TypeReference type) => Instruction.Create(code, type);
    private static Instruction Of(OpCode code, VariableDefinition variable) => Instruction.Create(code, variable);
    private static Instruction Of(OpCode code, ParameterDefinition parameter) => Instruction.Create(code, parameter);
}
