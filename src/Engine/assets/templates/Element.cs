using System.Xml;

namespace Velmora.Engine;

internal readonly record struct ElementAttribute(string Name, string Value, ContentPlace Place);

/// <summary>An element of a template file as it is written, with the place where it stands.</summary>
internal sealed record Element(string Name, ContentPlace Place, List<ElementAttribute> Attributes, List<Element> Children)
{
    /// <summary>Whether the element is an object of its own: it has a name or a place. Else it is a component of the object around it.</summary>
    public bool IsObject => Name == "Object" || Attributes.Exists(static attribute => attribute.Name is "name" or "rect" or "position");

    public string? this[string attribute]
    {
        get
        {
            int index = Attributes.FindIndex(candidate => candidate.Name == attribute);
            return index < 0 ? null : Attributes[index].Value;
        }
    }

    public static Element Read(AssetFile file)
    {
        using XmlReader reader = XmlReader.Create(new MemoryStream(file.Bytes), new XmlReaderSettings { IgnoreComments = true, IgnoreWhitespace = true });
        IXmlLineInfo line = (IXmlLineInfo)reader;
        reader.MoveToContent();
        return ReadElement();

        ContentPlace Here() => file.At(line.LineNumber);

        Element ReadElement()
        {
            Element element = new(reader.Name, Here(), [], []);
            bool isEmpty = reader.IsEmptyElement;
            while (reader.MoveToNextAttribute())
            {
                element.Attributes.Add(new ElementAttribute(reader.Name, reader.Value, Here()));
            }
            while (!isEmpty && reader.Read() && reader.NodeType != XmlNodeType.EndElement)
            {
                if (reader.NodeType == XmlNodeType.Element)
                {
                    element.Children.Add(ReadElement());
                }
                else
                {
                    Here().Report($"'{reader.Value.Trim()}' stands outside any attribute.");
                }
            }
            return element;
        }
    }
}
