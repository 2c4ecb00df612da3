using System.Reflection;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// The shaders for one kind of body: its vertex half, like "canvas.vert", goes with every fragment half that a canvas
/// material names. A material's keywords are defined in both halves.
/// </summary>
internal sealed class ShaderSet(Gl gl, string body, string ordinary, Action<ShaderProgram>? prepare = null)
{
    private readonly Dictionary<string, ShaderProgram> _programs = [];

    public ShaderProgram For(Material? material)
    {
        string variant = material == null ? ordinary : material.Variant;
        if (!_programs.TryGetValue(variant, out ShaderProgram? program))
        {
            program = Make(variant);
            _programs.Add(variant, program);
        }
        return program;
    }

    private ShaderProgram Make(string variant)
    {
        string[] parts = variant.Split('\n');
        try
        {
            StringBuilder keywords = new("#version 330 core\n");
            foreach (string keyword in parts.Skip(1))
            {
                keywords.Append("#define ").Append(keyword).Append('\n');
            }
            ShaderProgram program = new(gl, keywords + Read(body + ".vert"), keywords + Read(parts[0] + ".frag"));
            prepare?.Invoke(program);
            return program;
        }
        catch (Exception failure) when (variant != ordinary)
        {
            Log.Error($"The shader '{parts[0]}' cannot be used, '{ordinary}' takes its place: {failure.Message}");
            return For(null);
        }
    }

    private static string Read(string file)
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(file) ?? throw new FileNotFoundException($"There is no '{file}'.");
        StringBuilder code = new();
        foreach (string line in new StreamReader(stream).ReadToEnd().Split('\n'))
        {
            code.Append(line.StartsWith("#include ", StringComparison.Ordinal) ? Read(line.Split('"')[1]) : line).Append('\n');
        }
        return code.ToString();
    }
}
