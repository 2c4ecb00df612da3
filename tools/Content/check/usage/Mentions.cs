using System.Text.RegularExpressions;

namespace Velmora.Content.Check;

/// <summary>
/// All words in the content and in the literals of the code. What is not among them, nobody can ask for. The game's texts are
/// left out, for they may speak of anything, and so are comments.
/// </summary>
internal sealed partial class Mentions
{
    private readonly Dictionary<string, int> _content = [];
    private readonly HashSet<string> _code = [];

    public Mentions(string contentFolder)
    {
        foreach (string path in Directory.EnumerateFiles(contentFolder, "*", SearchOption.AllDirectories))
        {
            if (IsCounted(path) && !path.StartsWith(Path.Combine(contentFolder, "balance"), StringComparison.Ordinal))
            {
                foreach (string word in WordsOf(File.ReadAllText(path)))
                {
                    _content[word] = _content.GetValueOrDefault(word) + 1;
                }
            }
        }
        // The builders write templates as well.
        string[] code = [Path.Combine(Project.Root, "src"), Path.Combine(Project.Root, "tools"), contentFolder];
        foreach (string path in code.SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)).Where(static path => Path.GetExtension(path) is ".cs" or ".lua"))
        {
            foreach (Match literal in Literal().Matches(File.ReadAllText(path)))
            {
                // Numbers in C# may be anything, an address or an example; those that name rows are marked.
                _code.UnionWith(WordsOf(Hole().Replace(literal.Value, "0")).Where(word => path.EndsWith(".lua", StringComparison.Ordinal) || !int.TryParse(word, out _)));
            }
        }
        _code.UnionWith(CodeRow.All().Select(static row => row.Key));
    }

    /// <summary>Whether anything mentions the file, apart from itself.</summary>
    public bool KnowFile(string path) => Know(Path.GetFileNameWithoutExtension(path), IsCounted(path) ? File.ReadAllText(path) : "");

    /// <summary>Whether anything mentions the name, apart from the lines that define it.</summary>
    public bool Know(string name, string definition = "") =>
        _content.GetValueOrDefault(name) > WordsOf(definition).Count(word => word == name) || _code.Contains(name) || IsComposed(name);

    /// <summary>Whether the code has the beginning of a name and adds a number or a name that the content has, or fills a number in.</summary>
    private bool IsComposed(string name)
    {
        string anyNumber = Number().Replace(name, "0");
        string beginning = anyNumber.TrimEnd('0');
        return beginning.Length > 0 && (_code.Contains(anyNumber) || _code.Contains(beginning)
            || Enumerable.Range(1, name.Length - 1).Any(i => name[i - 1] == '_' && _code.Contains(name[..i]) && _content.ContainsKey(name[i..])));
    }

    private static bool IsCounted(string path) => Path.GetExtension(path) is ".xml" or ".csv" or ".svg";

    private static IEnumerable<string> WordsOf(string text) => Word().Matches(Comment().Replace(text, "")).Select(static match => match.Value);

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex("<!--.*?-->", RegexOptions.Singleline)]
    private static partial Regex Comment();

    /// <summary>A text on one line, or a number that is long enough to be the key of a row.</summary>
    [GeneratedRegex(@"""(?:[^""\\\n]|\\.)*""|\b\d{5}\b")]
    private static partial Regex Literal();

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Hole();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
