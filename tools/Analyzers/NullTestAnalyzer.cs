using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Velmora.Analyzers;

/// <summary>
/// Finds null tests that a destroyed engine object passes. Only <c>==</c> and <c>!=</c> know that it is gone;
/// where the bare reference is meant, <c>ReferenceEquals</c> says so.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class NullTestAnalyzer : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor s_rule = new(
        "VEL001",
        "Null test that does not see destroyed objects",
        "'{0}' does not notice that a {1} is destroyed; compare it with == null or != null",
        "Correctness",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics { get; } = [s_rule];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.GetTypeByMetadataName("Velmora.Engine.EngineObject") is { } engineObject)
            {
                start.RegisterOperationAction(
                    operation => Check(operation, engineObject),
                    OperationKind.ConditionalAccess,
                    OperationKind.Coalesce,
                    OperationKind.CoalesceAssignment,
                    OperationKind.ConstantPattern,
                    OperationKind.RecursivePattern,
                    OperationKind.DeclarationPattern,
                    OperationKind.TypePattern);
            }
        });
    }

    private static void Check(OperationAnalysisContext context, INamedTypeSymbol engineObject)
    {
        (string test, ITypeSymbol? tested) = context.Operation switch
        {
            IConditionalAccessOperation access => ("?.", access.Operation.Type),
            ICoalesceOperation coalesce => ("??", coalesce.Value.Type),
            ICoalesceAssignmentOperation assignment => ("??=", assignment.Target.Type),
            IConstantPatternOperation { Value.ConstantValue: { HasValue: true, Value: null } } pattern => ("null pattern", pattern.InputType),
            IRecursivePatternOperation pattern when pattern.PropertySubpatterns.Any(AsksWhetherDestroyed) => ("", null),
            // A pattern that asks for a narrower class is a question about the class, not about null.
            IPatternOperation pattern and not IConstantPatternOperation when Is(pattern.InputType, pattern.NarrowedType) => ("pattern", pattern.InputType),
            _ => ("", null),
        };
        if (Is(tested, engineObject))
        {
            context.ReportDiagnostic(Diagnostic.Create(s_rule, context.Operation.Syntax.GetLocation(), test, tested!.Name));
        }
    }

    private static bool AsksWhetherDestroyed(IPropertySubpatternOperation part) =>
        part.Member is IPropertyReferenceOperation { Property.Name: "IsDestroyed" };

    private static bool Is(ITypeSymbol? type, ITypeSymbol wanted)
    {
        if (type is ITypeParameterSymbol parameter)
        {
            return SymbolEqualityComparer.Default.Equals(type, wanted) || parameter.ConstraintTypes.Any(constraint => Is(constraint, wanted));
        }
        for (; type is not null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, wanted))
            {
                return true;
            }
        }
        return false;
    }
}
