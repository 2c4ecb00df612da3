namespace Velmora.Engine;

/// <summary>
/// Reads behaviour trees: elements are tasks, attributes their values, and "$Name" stands for a variable of the tree.
/// A mistake is reported with its place and the rest is used all the same; a task that does not exist always fails.
/// </summary>
internal sealed class TreeReader
{
    private readonly Dictionary<string, Type> _variables = [];

    public static TreeAsset Read(AssetFile file) => new TreeReader().ReadTree(Element.Read(file));

    private TreeAsset ReadTree(Element tree)
    {
        List<(string, ValuePlan)> variables = [];
        List<TaskPlan> tasks = [];
        foreach (Element child in tree.Children)
        {
            if (child.Name == "Variables")
            {
                variables.AddRange(child.Children.Select(ReadVariable).Where(static variable => variable.Name != ""));
            }
            else
            {
                tasks.Add(ReadTask(child));
            }
        }
        if (tasks.Count != 1)
        {
            tree.Place.Report($"A tree begins with one task, not with {tasks.Count}.");
        }
        return new TreeAsset(variables, tasks.FirstOrDefault(Missing()));
    }

    private (string Name, ValuePlan Value) ReadVariable(Element element)
    {
        if (GameClasses.Find<SharedVariable>(element.Name) is not { } type || element["name"] is not { } name)
        {
            element.Place.Report($"'{element.Name}' is no kind of variable, or lacks its name.");
            return ("", static _ => null);
        }
        _variables[name] = type;
        return (name, OwnVariable(type, element["value"], element.Place));
    }

    private TaskPlan ReadTask(Element element)
    {
        if (GameClasses.Find<TreeTask>(element.Name) is not { } type)
        {
            element.Place.Report($"There is no task '{element.Name}'.");
            return Missing();
        }
        if (!type.IsSubclassOf(typeof(Branch)))
        {
            return new TaskPlan(ReadObject(type, element), []);
        }
        if (type == typeof(Repeat) || type == typeof(Invert) ? element.Children.Count != 1 : element.Children.Count == 0)
        {
            element.Place.Report($"{element.Name} has {element.Children.Count} tasks inside.");
            return Missing();
        }
        return new TaskPlan(ReadObject(type, element with { Children = [] }), element.Children.ConvertAll(ReadTask));
    }

    /// <summary>Plans a task, or a part of one: its attributes are values, the elements inside it are parts.</summary>
    private ObjectPlan ReadObject(Type type, Element element)
    {
        List<(Member, ValuePlan)> values = [];
        foreach (ElementAttribute attribute in element.Attributes)
        {
            Plan(Member.Find(type, attribute), attribute.Name, attribute.Place, member => ReadValue(attribute.Value, member.Type, attribute.Place));
        }
        foreach (Element child in element.Children)
        {
            Plan(Member.Find(type, child.Name), child.Name, child.Place, member => ReadPart(member.Type, child));
        }
        return new ObjectPlan(type, values);

        void Plan(Member? member, string name, ContentPlace place, Func<Member, ValuePlan> read)
        {
            if (member is null)
            {
                place.Report($"{element.Name} has no '{name}'.");
                return;
            }
            try
            {
                values.Add((member, read(member)));
            }
            catch (FormatException failure)
            {
                place.Report($"{element.Name}.{name}: {failure.Message}");
            }
        }
    }

    private ValuePlan ReadPart(Type type, Element element)
    {
        ObjectPlan plan = ReadObject(type, element);
        return variables =>
        {
            object part = plan.Make();
            plan.SetValues(part, variables);
            return part;
        };
    }

    private ValuePlan ReadValue(string text, Type type, ContentPlace place)
    {
        if (type.IsSubclassOf(typeof(SharedVariable)))
        {
            return text.StartsWith('$') ? TreeVariable(text[1..], type) : OwnVariable(type, text, place);
        }
        if (ComponentValues.ItemType(type) is { } itemType)
        {
            object?[] items = [.. text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(item => ValueText.Parse(item, itemType))];
            return _ => ComponentValues.List(type, items);
        }
        object value = ValueText.Parse(text, type);
        return _ => value;
    }

    private ValuePlan TreeVariable(string name, Type type)
    {
        if (!_variables.TryGetValue(name, out Type? kind))
        {
            throw new FormatException($"the tree has no variable '{name}'.");
        }
        return type.IsAssignableFrom(kind) ? variables => variables[name] : throw new FormatException($"the variable '{name}' is a {kind.Name}, not a {type.Name}.");
    }

    private static ValuePlan OwnVariable(Type type, string? text, ContentPlace place)
    {
        object? value = null;
        if (text is not null)
        {
            try
            {
                value = ValueText.Parse(text, Make().ValueType);
            }
            catch (FormatException failure)
            {
                place.Report($"{type.Name}: {failure.Message}");
            }
        }
        return _ =>
        {
            SharedVariable variable = Make();
            if (value is not null)
            {
                variable.Set(value);
            }
            return variable;
        };

        SharedVariable Make() => (SharedVariable)Activator.CreateInstance(type, nonPublic: true)!;
    }

    private static TaskPlan Missing() => new(new ObjectPlan(typeof(MissingTask), []), []);

    /// <summary>Stands where a tree names a task that does not exist.</summary>
    private sealed class MissingTask : ActionTask
    {
        protected override TreeStatus OnUpdate() => TreeStatus.Failure;
    }
}
