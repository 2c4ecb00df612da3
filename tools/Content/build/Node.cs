using System.Xml;
using System.Xml.Linq;
using Velmora.Engine;

namespace Velmora.Content;

/// <summary>An element of a description in XML. What is wrong with it is reported at its place, and the rest goes on without.</summary>
internal sealed class Node
{
    private readonly XElement _element;
    private readonly string _source;
    private readonly Work _work;
    private readonly HashSet<string> _read = [];

    private Node(XElement element, string source, Work work)
    {
        (_element, _source, _work) = (element, source, work);
        Children = [.. element.Elements().Select(child => new Node(child, source, work))];
    }

    public string Name => _element.Name.LocalName;

    public IReadOnlyList<Node> Children { get; }

    /// <summary>The attributes that nobody has read yet.</summary>
    public IEnumerable<string> Unread => _element.Attributes().Select(attribute => attribute.Name.LocalName).Where(name => !_read.Contains(name));

    /// <summary>The outermost element of a source, or null with a report.</summary>
    public static Node? Open(string source, Work work)
    {
        try
        {
            return new Node(XDocument.Parse(work.ReadText(source), LoadOptions.SetLineInfo).Root!, source, work);
        }
        catch (XmlException failure)
        {
            work.Report(source, failure.LineNumber, failure.Message);
            return null;
        }
    }

    public bool Has(string attribute) => _element.Attribute(attribute) is not null;

    /// <summary>The attribute's value, in the notation of templates.</summary>
    public T Read<T>(string attribute, T otherwise)
    {
        _read.Add(attribute);
        if (_element.Attribute(attribute) is not { } given)
        {
            return otherwise;
        }
        try
        {
            return (T)ValueText.Parse(given.Value, typeof(T));
        }
        catch (FormatException failure)
        {
            Report($"{attribute}: {failure.Message}", given);
            return otherwise;
        }
    }

    /// <summary>Several values with spaces between them.</summary>
    public T[] ReadAll<T>(string attribute)
    {
        _read.Add(attribute);
        List<T> values = [];
        foreach (string text in (_element.Attribute(attribute)?.Value ?? "").Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            try
            {
                values.Add((T)ValueText.Parse(text, typeof(T)));
            }
            catch (FormatException failure)
            {
                Report($"{attribute}: {failure.Message}", _element.Attribute(attribute)!);
            }
        }
        return [.. values];
    }

    public void Report(string text) => Report(text, _element);

    /// <summary>Leaves all attributes aside, because the whole element was reported.</summary>
    public void Ignore() => _read.UnionWith(Unread.ToArray());

    /// <summary>Reports the attributes that nobody has asked for: misspelt ones, as a rule.</summary>
    public void ReportUnread()
    {
        foreach (string name in Unread)
        {
            Report($"'{Name}' has no '{name}'.", _element.Attribute(name)!);
        }
    }

    private void Report(string text, IXmlLineInfo place) => _work.Report(_source, place.LineNumber, text);
}
