using System.Text.RegularExpressions;

namespace Velmora.Engine;

/// <summary>
/// A part of templates that is written once. It is used like a component, by an element with its name, and puts its own
/// elements there: "{word}" in them becomes the attribute of that name at the place of use, and a Slot the children from there.
/// An attribute "class" takes the place of its element's name, for names that contain such a word.
/// </summary>
internal sealed partial class Piece(Element root) : EngineObject
{
    private const int DeepestNesting = 32;

    private readonly HashSet<string> _words = [.. WordsIn(root)];

    /// <summary>The element with all pieces in it replaced by what they consist of.</summary>
    public static Element Unfold(Element element, int depth = 0)
    {
        for (Piece? piece = Find(element.Name); piece != null; piece = Find(element.Name))
        {
            if (++depth > DeepestNesting)
            {
                element.Place.Report($"The piece '{element.Name}' contains itself.");
                return element with { Name = "Object", Children = [] };
            }
            element = piece.Fill(element);
        }
        return element with { Children = element.Children.ConvertAll(child => Unfold(child, depth)) };
    }

    /// <summary>The piece alone, without any word or child from a place of use.</summary>
    public SceneObject MakeObject() => TemplateBuilder.Build(new Element(Name, root.Place, [], []));

    private static Piece? Find(string name) =>
        GameClasses.Find<Component>(name) is null ? Resources.Find("pieces/" + name, typeof(Piece)) as Piece : null;

    private Element Fill(Element use)
    {
        Dictionary<string, List<Element>> slots = [];
        List<Element> components = [];
        foreach (Element child in use.Children)
        {
            if (child.Name == "Into")
            {
                slots[child["slot"] ?? ""] = child.Children;
            }
            else if (child.IsObject || Find(child.Name) != null)
            {
                slots.TryAdd("", []);
                slots[""].Add(child);
            }
            else
            {
                components.Add(child);
            }
        }
        Element filled = Copy(root, use, slots).Single();
        Override(filled, use.Attributes.Where(attribute => !_words.Contains(attribute.Name) || ObjectWords.Has(attribute.Name)));
        if (filled["name"] is null)
        {
            filled.Attributes.Add(new ElementAttribute("name", use.Name, use.Place));
        }
        foreach (Element component in components)
        {
            if (filled.Children.Find(own => own.Name == component.Name && !own.IsObject) is { } own)
            {
                Override(own, component.Attributes);
            }
            else
            {
                filled.Children.Add(component);
            }
        }
        foreach ((string slot, List<Element> children) in slots)
        {
            if (slot != "")
            {
                use.Place.Report($"The piece '{use.Name}' has no slot '{slot}'.");
            }
            filled.Children.AddRange(children);
        }
        return filled;
    }

    private static void Override(Element element, IEnumerable<ElementAttribute> attributes)
    {
        foreach (ElementAttribute attribute in attributes)
        {
            element.Attributes.RemoveAll(own => own.Name == attribute.Name);
            element.Attributes.Add(attribute);
        }
    }

    private static IEnumerable<Element> Copy(Element element, Element use, Dictionary<string, List<Element>> slots)
    {
        if (element.Name == "Slot" && slots.Remove(element["name"] ?? "", out List<Element>? children))
        {
            return children;
        }
        List<Element> copies = [.. element.Children.SelectMany(child => Copy(child, use, slots))];
        if (element.Name == "Slot")
        {
            return copies;
        }
        Element copy = element with { Attributes = [.. element.Attributes.SelectMany(attribute => Copy(attribute, use))], Children = copies };
        string name = copy["class"] ?? copy.Name;
        copy.Attributes.RemoveAll(static attribute => attribute.Name == "class");
        return [copy with { Name = name }];
    }

    /// <summary>The attribute with its words filled in; none when one of them is neither given nor has a value of its own.</summary>
    private static IEnumerable<ElementAttribute> Copy(ElementAttribute attribute, Element use)
    {
        bool isWhole = true;
        ContentPlace place = attribute.Place;
        string value = Word().Replace(attribute.Value, match =>
        {
            foreach (ElementAttribute given in use.Attributes)
            {
                if (given.Name == match.Groups["word"].Value)
                {
                    place = given.Place;
                    return given.Value;
                }
            }
            isWhole &= match.Groups["else"].Success;
            return match.Groups["else"].Value;
        });
        return isWhole ? [new ElementAttribute(attribute.Name, value, place)] : [];
    }

    private static IEnumerable<string> WordsIn(Element element) =>
        element.Attributes.SelectMany(attribute => Word().Matches(attribute.Value).Select(match => match.Groups["word"].Value))
            .Concat(element.Children.SelectMany(WordsIn));

    // "{icon}", or "{icon|CommonUI/Gem}" with a value for when none is given.
    [GeneratedRegex(@"\{(?<word>[A-Za-z]\w*)(\|(?<else>[^{}]*))?\}")]
    private static partial Regex Word();
}
