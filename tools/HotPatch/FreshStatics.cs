using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;

namespace Velmora.HotPatch;

/// <summary>
/// Makes every class able to run its static set-up again. What the compiler wrote as static constructor becomes an
/// ordinary method; the new static constructor runs it and reports it, with a method that empties the static fields.
/// </summary>
internal static class FreshStatics
{
    public static void Weave(ModuleDefinition module)
    {
        TypeReference action = module.CoreType("Action");
        MethodReference newAction = new(".ctor", module.TypeSystem.Void, action)
        {
            HasThis = true,
            Parameters = { new ParameterDefinition(module.TypeSystem.Object), new ParameterDefinition(module.TypeSystem.IntPtr) },
        };
        MethodReference report = new("Report", module.TypeSystem.Void, module.EngineType("StaticState"))
        {
            Parameters = { new ParameterDefinition(action), new ParameterDefinition(action) },
        };
        foreach (TypeDefinition type in module.GetAllTypes())
        {
            if (!type.IsEnum && type.Attribute(Names.CompilerGenerated) is null && type.Attribute("SetUpOnceAttribute") is null)
            {
                Weave(type, newAction, report);
            }
        }
    }

    private static void Weave(TypeDefinition type, MethodReference newAction, MethodReference report)
    {
        MethodDefinition? setUp = type.GetStaticConstructor();
        List<FieldDefinition> fields = [.. type.Fields.Where(field => field.IsStatic && !field.IsLiteral && field.Attribute("System.ThreadStaticAttribute") is null)];
        if (setUp is null && fields.Count == 0)
        {
            return;
        }
        if (setUp is not null)
        {
            // The method keeps its body and symbols and only loses what made it special.
            setUp.Name = "<SetUp>";
            setUp.IsSpecialName = setUp.IsRuntimeSpecialName = false;
        }
        MethodDefinition? clear = fields.Count > 0 ? AddClear(type, fields) : null;

        MethodDefinition constructor = AddStaticMethod(type, ".cctor");
        constructor.IsSpecialName = constructor.IsRuntimeSpecialName = true;
        ILProcessor il = constructor.Body.GetILProcessor();
        if (setUp is not null)
        {
            il.Emit(OpCodes.Call, setUp.Here());
        }
        foreach (MethodDefinition? method in new[] { clear, setUp })
        {
            il.Emit(OpCodes.Ldnull);
            if (method is not null)
            {
                il.Emit(OpCodes.Ldftn, method.Here());
                il.Emit(OpCodes.Newobj, newAction);
            }
        }
        il.Emit(OpCodes.Call, report);
        il.Emit(OpCodes.Ret);
    }

    private static MethodDefinition AddClear(TypeDefinition type, List<FieldDefinition> fields)
    {
        MethodDefinition clear = AddStaticMethod(type, "<Clear>");
        ILProcessor il = clear.Body.GetILProcessor();
        foreach (FieldDefinition field in fields)
        {
            // The runtime takes a field that still says readonly for a constant once it has seen its value.
            field.IsInitOnly = false;
            TypeReference fieldType = field.FieldType.Stripped();
            if (fieldType.IsPointer || fieldType.IsFunctionPointer)
            {
                il.Emit(OpCodes.Ldc_I4_0);
                il.Emit(OpCodes.Conv_U);
                il.Emit(OpCodes.Stsfld, field.Here());
            }
            else
            {
                il.Emit(OpCodes.Ldsflda, field.Here());
                il.Emit(OpCodes.Initobj, fieldType);
            }
        }
        il.Emit(OpCodes.Ret);
        return clear;
    }

    private static MethodDefinition AddStaticMethod(TypeDefinition type, string name)
    {
        MethodDefinition method = new(name, MethodAttributes.Private | MethodAttributes.Static | MethodAttributes.HideBySig, type.Module.TypeSystem.Void);
        type.Methods.Add(method);
        return method;
    }
}
