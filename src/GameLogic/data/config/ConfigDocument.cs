using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace GameLogic.Data;

/// <summary>Reads the XML documents that operators write. What is wrong in one is logged with its name and the line.</summary>
internal static class ConfigDocument
{
    /// <summary>Runs the steps that read a document. A fault ends them, and what they have stored until then stays.</summary>
    public static void Apply(string operation, string document, Action steps)
    {
        try
        {
            steps();
        }
        catch (Exception fault)
        {
            LogUtils.Error(operation, " --> ", document, ": ", fault.Message);
        }
    }

    /// <summary>The outermost element, or null when it has another name.</summary>
    public static XElement? Read(string text, string root)
    {
        // These settings refuse a document type, through which a document could read files or fill the memory.
        using XmlReader reader = XmlReader.Create(new StringReader(text));
        XElement element = XElement.Load(reader, LoadOptions.SetLineInfo);
        return element.Name == root ? element : null;
    }

    /// <summary>As <see cref="Read"/>, for documents that may have something else in front.</summary>
    public static XElement? ReadFromFirstTag(string text, string root)
    {
        int start = text.IndexOf('<');
        return start < 0 ? throw new InvalidDataException("This is no XML.") : Read(text[start..], root);
    }

    /// <summary>The attribute's text, empty when it is missing.</summary>
    public static string Text(this XElement element, string attribute) => element.Attribute(attribute)?.Value ?? "";

    /// <summary>The text of an attribute that must be there.</summary>
    public static string Need(this XElement element, string attribute) =>
        element.Attribute(attribute)?.Value ?? throw element.Fault($"<{element.Name}> has no {attribute}.");

    public static int NeedNumber(this XElement element, string attribute) =>
        int.TryParse(element.Need(attribute), CultureInfo.InvariantCulture, out int number)
            ? number
            : throw element.Fault($"{attribute}=\"{element.Text(attribute)}\" is no number.");

    public static InvalidDataException Fault(this XElement element, string text) => new($"{text} Line {((IXmlLineInfo)element).LineNumber}.");
}
