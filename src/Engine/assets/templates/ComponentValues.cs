using System.Collections;

namespace Velmora.Engine;

/// <summary>Sets what a template says about the components of one object.</summary>
internal readonly struct ComponentValues(SceneObject owner, SceneObject root)
{
    /// <summary>Sets a member for each attribute, and adds the parts that stand inside the element.</summary>
    public void SetAll(object target, Element element)
    {
        foreach (ElementAttribute attribute in element.Attributes)
        {
            if (target is Component && element.IsObject && ObjectWords.Has(attribute.Name))
            {
                continue;
            }
            try
            {
                Member member = Member.Find(target.GetType(), attribute) ?? throw new FormatException("there is no such value.");
                member.Set(target, Read(attribute.Value, member.Type));
            }
            catch (Exception failure)
            {
                attribute.Place.Report($"{element.Name}.{attribute.Name}: {failure.Message}");
            }
        }
        if (!element.IsObject)
        {
            foreach (Element child in element.Children)
            {
                AddPart([target], child);
            }
        }
    }

    /// <summary>
    /// Adds an object of a plain class to the first of the owners that has room for it:
    /// a member, or a list, whose class or name is that of the element.
    /// </summary>
    public void AddPart(IEnumerable<object> owners, Element element)
    {
        foreach (object target in owners)
        {
            foreach (Member member in Member.All(target.GetType()))
            {
                Type type = ItemType(member.Type) ?? member.Type;
                if (Copier.IsPart(type) && (type.Name == element.Name || member.Is(element.Name)))
                {
                    try
                    {
                        object part = Activator.CreateInstance(type)!;
                        SetAll(part, element);
                        member.Set(target, type == member.Type ? part : List(member.Type, [.. (member.Get(target) as IList)?.Cast<object?>() ?? [], part]));
                    }
                    catch (Exception failure)
                    {
                        element.Place.Report($"{element.Name} cannot be made: {failure.Message}");
                    }
                    return;
                }
            }
        }
        element.Place.Report($"There is no component, piece or part called '{element.Name}'.");
    }

    private object? Read(string text, Type type)
    {
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            return text == "" ? null : Find(text, type);
        }
        if (ItemType(type) is not { } itemType)
        {
            return ValueText.Parse(text, type);
        }
        if (text == "*" && typeof(Component).IsAssignableFrom(itemType))
        {
            return List(type, [.. owner.GetComponentsInChildren<Component>(includeInactive: true).Where(itemType.IsInstanceOfType)]);
        }
        List<object?> items = [];
        foreach (string item in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            items.Add(Read(item, itemType));
        }
        return List(type, items);
    }

    private EngineObject Find(string text, Type type)
    {
        EngineObject? found = FindObject(text, type);
        if (found == null)
        {
            found = FindAsset(text, type);
        }
        return found != null ? found : throw new FormatException($"there is no {type.Name} '{text}'.");
    }

    /// <summary>An object of this template by its path from here, or from the template's top when it begins with "/".</summary>
    private EngineObject? FindObject(string path, Type type)
    {
        if (type != typeof(SceneObject) && !typeof(Component).IsAssignableFrom(type))
        {
            return null;
        }
        Transform? at = path[0] == '/' ? root.Transform : owner.Transform;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = name == ".." ? at.Parent : name == "." ? at : at.Find(name);
            if (at == null)
            {
                return null;
            }
        }
        return type == typeof(SceneObject) ? at.SceneObject : at.SceneObject.GetComponent(type);
    }

    private static EngineObject? FindAsset(string key, Type type) => type == typeof(Sprite) ? SpriteSheet.FindSprite(key) : Resources.Find(key, type);

    /// <summary>What the items of a list or array are; null for any other type.</summary>
    public static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    /// <summary>The items as a list or array of this type.</summary>
    public static IList List(Type type, IReadOnlyList<object?> items)
    {
        IList list = type.IsArray ? Array.CreateInstance(type.GetElementType()!, items.Count) : (IList)Activator.CreateInstance(type)!;
        for (int i = 0; i < items.Count; i++)
        {
            if (type.IsArray)
            {
                list[i] = items[i];
            }
            else
            {
                list.Add(items[i]);
            }
        }
        return list;
    }
}
