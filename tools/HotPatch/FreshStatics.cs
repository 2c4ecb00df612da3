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
    private const string Engine = "Velmora.Engine";

    public static void Weave(ModuleDefinition module)
    {
        MethodReference report = FindReport(module);
        MethodReference newAction = NewAction(module);
        foreach (TypeDefinition type in module.GetAllTypes())
        {
            if (!type.IsEnum && !Has(type, "System.Runtime.CompilerServices.CompilerGeneratedAttribute") && !Has(type, $"{Engine}.SetUpOnceAttribute"))
            {
                Weave(type, report, newAction);
            }
        }
    }

    private static void Weave(TypeDefinition type, MethodReference report, MethodReference newAction)
    {
        MethodDefinition? setUp = type.GetStaticConstructor();
        List<FieldDefinition> fields = [.. type.Fields.Where(field => field.IsStatic && !field.IsLiteral && !Has(field, "System.ThreadStaticAttribute"))];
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
        MethodDefinition? clear = fields.Count > 0 ? NewClear(type, fields) : null;
        AddStaticConstructor(type, clear, setUp, report, newAction);
    }

    private static MethodDefinition NewClear(TypeDefinition type, List<FieldDefinition> fields)
    {
        MethodDefinition clear = AddStaticMethod(type, "<Clear>");
        ILProcessor il = clear.Body.GetILProcessor();
        foreach (FieldDefinition field in fields)
        {
            // The runtime takes a field that still says readonly for a constant once it has seen its value.
            field.IsInitOnly = false;
            TypeReference fieldType = field.FieldType;
            while (fieldType is IModifierType modified)
            {
                fieldType = modified.ElementType;
            }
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

    private static void AddStaticConstructor(TypeDefinition type, MethodDefinition? clear, MethodDefinition? setUp, MethodReference report, MethodReference newAction)
    {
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

    private static MethodDefinition AddStaticMethod(TypeDefinition type, string name)
    {
        MethodDefinition method = new(name, MethodAttributes.Private | MethodAttributes.Static | MethodAttributes.HideBySig, type.Module.TypeSystem.Void);
        type.Methods.Add(method);
        return method;
    }

    private static MethodReference FindReport(ModuleDefinition module)
    {
        TypeReference action = CoreType(module, "Action");
        if (module.Assembly.Name.Name == Engine)
        {
            return module.GetType($"{Engine}.StaticState").Methods.Single(method => method.Name == "Report");
        }
        AssemblyNameReference? engine = module.AssemblyReferences.FirstOrDefault(reference => reference.Name == Engine);
        if (engine is null)
        {
            module.AssemblyReferences.Add(engine = new AssemblyNameReference(Engine, new Version(1, 0, 0, 0)));
        }
        return new MethodReference("Report", module.TypeSystem.Void, new TypeReference(Engine, "StaticState", module, engine))
        {
            Parameters = { new ParameterDefinition(action), new ParameterDefinition(action) },
        };
    }

    private static MethodReference NewAction(ModuleDefinition module) => new(".ctor", module.TypeSystem.Void, CoreType(module, "Action"))
    {
        HasThis = true,
        Parameters = { new ParameterDefinition(module.TypeSystem.Object), new ParameterDefinition(module.TypeSystem.IntPtr) },
    };

    private static TypeReference CoreType(ModuleDefinition module, string name) => new("System", name, module, module.TypeSystem.CoreLibrary);

    private static bool Has(ICustomAttributeProvider owner, string attribute) =>
        owner.HasCustomAttributes && owner.CustomAttributes.Any(candidate => candidate.AttributeType.FullName == attribute);
}
