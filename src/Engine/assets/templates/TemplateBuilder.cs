namespace Velmora.Engine;

/// <summary>
/// Makes objects outside any scene out of a template's elements. All objects are there before the first value is set,
/// so values can refer to any of them. A mistake is reported with its place, and the rest is made all the same.
/// </summary>
internal sealed class TemplateBuilder
{
    private readonly List<Action> _settings = [];
    private readonly SceneObject _root;

    private TemplateBuilder(Element element)
    {
        _root = MakeObject(element, parent: null);
        _settings.ForEach(static set => set());
    }

    /// <summary>The template's object, or, for a scene, an object that holds all of the scene's.</summary>
    public static SceneObject Build(Element element)
    {
        Element root = Piece.Unfold(element);
        if (!root.IsObject)
        {
            // The outermost element is an object, whatever it says; its file gives it a name.
            root.Attributes.Add(new ElementAttribute("name", "", root.Place));
        }
        return new TemplateBuilder(root)._root;
    }

    private SceneObject MakeObject(Element element, SceneObject? parent)
    {
        SceneObject made = ObjectWords.Make(element, parent);
        bool isBare = element.Name is "Object" or "Scene";
        if (!isBare)
        {
            MakeComponent(made, element);
        }
        else if (element.Attributes.Find(static attribute => !ObjectWords.Has(attribute.Name)) is { Name: not null } stray)
        {
            stray.Place.Report($"An object has no '{stray.Name}'.");
        }
        foreach (Element child in element.Children)
        {
            if (child.IsObject)
            {
                MakeObject(child, made);
            }
            else if (GameClasses.Find<Component>(child.Name) is not null)
            {
                MakeComponent(made, child);
            }
            else
            {
                _settings.Add(() => new ComponentValues(made, _root).AddPart(made.Components, child));
            }
        }
        return made;
    }

    private void MakeComponent(SceneObject owner, Element element)
    {
        if (GameClasses.Find<Component>(element.Name) is not { } type)
        {
            element.Place.Report($"There is no component or piece called '{element.Name}'.");
            return;
        }
        try
        {
            Component component = owner.Attach(type);
            _settings.Add(() => new ComponentValues(owner, _root).SetAll(component, element));
        }
        catch (Exception failure)
        {
            element.Place.Report($"{element.Name} cannot be made: {failure.Message}");
        }
    }
}
