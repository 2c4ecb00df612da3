using System.Reflection;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// The shaders for one kind of body: its vertex half, like "canvas.vert", goes with every fragment half that a canvas
/// material names. That one's name in capitals and the material's keywords are defined in both halves, and so is what always holds for this set.
/// </summary>
internal sealed class ShaderSet(Gl gl, string body, string ordinary, Action<ShaderProgram>? prepare = null, params string[] always)
{
    private readonly Dictionary<string, ShaderProgram> _programs = [];

    public ShaderProgram For(Material? material) => Get(material == null ? ordinary : material.Variant);

    private ShaderProgram Get(string variant)
    {
        if (!_programs.TryGetValue(variant, out ShaderProgram? program))
        {
            program = Make(variant);
            _programs.Add(variant, program);
        }
        return program;
    }

    private ShaderProgram Make(string variant)
    {
        string[] words = variant.Split('\n');
        try
        {
            string vertex = Read(body + ".vert"), fragment = Read(words[0] + ".frag");
            string[] known = [.. words.Where((word, i) => i == 0 || vertex.Contains(word) || fragment.Contains(word))];
            if (known.Length < words.Length)
            {
                // Materials carry keywords of many shaders; those that mean nothing here need no program of their own.
                return Get(string.Join('\n', known));
            }
            IEnumerable<string> keywords = known.Skip(1).Concat(always).Prepend(words[0].ToUpperInvariant());
            string start = string.Concat(keywords.Select(static keyword => $"#define {keyword}\n").Prepend("#version 330 core\n"));
            ShaderProgram program = new(gl, start + vertex, start + fragment);
            prepare?.Invoke(program);
            return program;
        }
        catch (Exception failure) when (variant != ordinary)
        {
            Log.Error($"The shader '{words[0]}' cannot be used, '{ordinary}' takes its place: {failure.Message}");
            return Get(ordinary);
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
