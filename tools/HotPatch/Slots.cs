using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;

namespace Velmora.HotPatch;

/// <summary>
/// Gives every method a slot and a first look at it. While the slot is empty that is all; else the method hands its
/// arguments to the patch and returns what comes back. The slots lie in one class without a static constructor, so
/// that looking at them needs no check whether the class is set up.
/// </summary>
internal sealed class Slots
{
    private readonly TypeDefinition _slots;
    private readonly TypeReference _patch;
    private readonly MethodReference _passes;
    private readonly Packers _packers;

    private Slots(ModuleDefinition module)
    {
        _slots = new TypeDefinition("", "HotPatchSlots", TypeAttributes.Abstract | TypeAttributes.Sealed | TypeAttributes.BeforeFieldInit, module.TypeSystem.Object);
        module.Types.Add(_slots);
        _patch = module.EngineType("HotPatch");
        _passes = new MethodReference("Passes", module.TypeSystem.Boolean, _patch) { Parameters = { new ParameterDefinition(_patch) } };
        _packers = new Packers(module, _patch);
    }

    public static void Weave(ModuleDefinition module)
    {
        if (module.Assembly.Attribute("HotPatchAttribute") is not { } wanted)
        {
            return;
        }
        string[] only = Values(wanted);
        string[] exempt = Values(module.Assembly.Attribute("NoHotPatchAttribute"));
        TypeDefinition[] open = [.. module.GetAllTypes().Where(IsChosen)];
        Slots slots = new(module);
        foreach (TypeDefinition type in open)
        {
            // What is added meanwhile stands behind the methods that the compiler made.
            int count = type.Methods.Count;
            for (int i = 0; i < count; i++)
            {
                if (IsOpen(type.Methods[i]))
                {
                    slots.Weave(type.Methods[i], i);
                }
            }
        }

        bool IsChosen(TypeDefinition type)
        {
            TypeDefinition[] withOuter = [.. WithOuter(type)];
            return !withOuter.Any(static at => IsExempt(at) || at.Attribute(Names.CompilerGenerated) is not null)
                && (only.Length == 0 || withOuter.Any(at => only.Contains(at.FullName)))
                && !exempt.Any(name => $"{withOuter[^1].Namespace}.".StartsWith($"{name}.", StringComparison.Ordinal));
        }
    }

    private static string[] Values(CustomAttribute? attribute) => attribute is null
        ? []
        : [.. ((CustomAttributeArgument[])attribute.ConstructorArguments[0].Value).Select(static argument => argument.Value is TypeReference type ? type.FullName : (string)argument.Value)];

    private static bool IsExempt(TypeDefinition? type) => type is not null && (type.Attribute("NoHotPatchAttribute") is not null || IsExempt(type.BaseType?.Resolve()));

    private static IEnumerable<TypeDefinition> WithOuter(TypeDefinition? type)
    {
        for (; type is not null; type = type.DeclaringType)
        {
            yield return type;
        }
    }

    // The compiler's own methods have names that begin with "<".
    private static bool IsOpen(MethodDefinition method) =>
        method.HasBody && !method.Name.StartsWith('<') && !(method.IsConstructor && method.IsStatic)
        && method.Attribute("NoHotPatchAttribute") is null && Packers.CanPack(method);

    private void Weave(MethodDefinition method, int index)
    {
        FieldDefinition slot = new($"{method.DeclaringType.FullName.Replace('/', '+')}#{index}", FieldAttributes.Public | FieldAttributes.Static, _patch);
        _slots.Fields.Add(slot);
        Instruction start = method.Body.Instructions[0];
        Instruction? made = method.IsConstructor && !method.DeclaringType.IsValueType ? BaseConstructorCall(method) : null;
        Instruction own = made?.Next ?? start;

        // What runs when the slot is not empty stands at the end, out of the way.
        List<Instruction> patched = [];
        if (made is not null)
        {
            Instruction ask = Instruction.Create(OpCodes.Ldsfld, slot);
            InsertLook(method.Body, start, slot, ask);
            patched.AddRange([ask, Instruction.Create(OpCodes.Call, _passes), Instruction.Create(OpCodes.Brtrue, own), Instruction.Create(OpCodes.Br, start)]);
        }
        List<Instruction> handOver = [.. HandOver(method, _packers.Add(method, slot), own)];
        InsertLook(method.Body, own, slot, handOver[0]);
        patched.AddRange(handOver);
        Append(method, patched);
        // The runtime goes by the length of the code when it decides what to inline.
        method.Body.OptimizeMacros();
    }

    private static void InsertLook(MethodBody body, Instruction before, FieldDefinition slot, Instruction whenPatched)
    {
        ILProcessor il = body.GetILProcessor();
        il.InsertBefore(before, Instruction.Create(OpCodes.Ldsfld, slot));
        il.InsertBefore(before, Instruction.Create(OpCodes.Brtrue, whenPatched));
    }

    // object[] frame = packer(all arguments); if (frame == null) goto own; return frame[0];
    private static IEnumerable<Instruction> HandOver(MethodDefinition method, MethodDefinition packer, Instruction own)
    {
        if (method.HasThis)
        {
            yield return Instruction.Create(OpCodes.Ldarg, method.Body.ThisParameter);
        }
        foreach (ParameterDefinition parameter in method.Parameters)
        {
            yield return Instruction.Create(OpCodes.Ldarg, parameter);
        }
        Instruction answered = Instruction.Create(OpCodes.Ldc_I4_0);
        yield return Instruction.Create(OpCodes.Call, packer.Here());
        yield return Instruction.Create(OpCodes.Dup);
        yield return Instruction.Create(OpCodes.Brtrue, answered);
        yield return Instruction.Create(OpCodes.Pop);
        yield return Instruction.Create(OpCodes.Br, own);
        yield return answered;
        yield return Instruction.Create(OpCodes.Ldelem_Ref);
        TypeReference result = method.ReturnType.Stripped();
        yield return result.MetadataType == MetadataType.Void ? Instruction.Create(OpCodes.Pop) : Instruction.Create(OpCodes.Unbox_Any, result);
        yield return Instruction.Create(OpCodes.Ret);
    }

    private static void Append(MethodDefinition method, List<Instruction> patched)
    {
        foreach (ExceptionHandler handler in method.Body.ExceptionHandlers)
        {
            // None means "up to the end", which is elsewhere now.
            handler.HandlerEnd ??= patched[0];
        }
        foreach (Instruction instruction in patched)
        {
            method.Body.Instructions.Add(instruction);
        }
        // What fails in a patch is shown at the method's first line.
        if (method.DebugInformation.SequencePoints is [{ } first, ..] points)
        {
            points.Add(new SequencePoint(patched[0], first.Document) { StartLine = first.StartLine, StartColumn = first.StartColumn, EndLine = first.EndLine, EndColumn = first.EndColumn });
        }
    }

    // The field initialisers stand before it.
    private static Instruction? BaseConstructorCall(MethodDefinition constructor) => constructor.Body.Instructions.FirstOrDefault(instruction =>
        instruction.OpCode == OpCodes.Call && instruction.Operand is MethodReference { Name: ".ctor", DeclaringType: { } owner }
        && (IsSame(owner, constructor.DeclaringType) || IsSame(owner, constructor.DeclaringType.BaseType)));

    private static bool IsSame(TypeReference a, TypeReference b) => a.GetElementType().FullName == b.GetElementType().FullName;
}
