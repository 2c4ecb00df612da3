using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Velmora.Analyzers;
using Xunit;

namespace Velmora.HotPatch.Tests;

public class NullTestAnalyzerTests
{
    private static readonly MetadataReference[] s_references =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path)),
    ];

    [Theory]
    [InlineData("thing is null", true)]
    [InlineData("thing is not null", true)]
    [InlineData("thing is { }", true)]
    [InlineData("thing is { ActiveSelf: true }", true)]
    [InlineData("thing is SceneObject same", true)]
    [InlineData("thing?.Name", true)]
    [InlineData("thing ?? other", true)]
    [InlineData("thing ??= other", true)]
    [InlineData("part is null", true)]
    [InlineData("thing switch { null => 1, _ => 2 }", true)]
    [InlineData("thing == null", false)]
    [InlineData("thing is { IsDestroyed: true }", false)]
    [InlineData("ReferenceEquals(thing, null)", false)]
    [InlineData("any is Transform { ChildCount: 2 }", false)]
    [InlineData("thing.Name ?? text", false)]
    [InlineData("text?.Length", false)]
    public async Task Only_null_tests_that_miss_destroyed_objects_are_reported(string expression, bool isReported)
    {
        string source = $$"""
            using Velmora.Engine;
            class Sample<T> where T : Component
            {
                object Try(SceneObject thing, SceneObject other, T part, Component any, string text) => {{expression}};
            }
            """;
        CSharpCompilation compilation = CSharpCompilation.Create("Sample", [CSharpSyntaxTree.ParseText(source)], s_references, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(compilation.GetDiagnostics(), diagnostic => diagnostic.Severity == DiagnosticSeverity.Error);
        var found = await compilation.WithAnalyzers([new NullTestAnalyzer()]).GetAnalyzerDiagnosticsAsync();
        Assert.Equal(isReported, found.Any(diagnostic => diagnostic.Id == "VEL001"));
    }
}
