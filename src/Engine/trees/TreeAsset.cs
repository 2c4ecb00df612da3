using System.Text;

namespace Velmora.Engine;

/// <summary>Makes a value for a field of a task, with the variables of the tree it stands in.</summary>
internal delegate object? ValuePlan(Dictionary<string, SharedVariable> variables);

/// <summary>An object to be made for a tree, and what its fields are given.</summary>
internal sealed record ObjectPlan(Type Type, List<(Member Member, ValuePlan Value)> Values)
{
    private readonly Member[] _variables = [.. Member.All(Type).Where(static member => member.IsPublic && member.Type.IsSubclassOf(typeof(SharedVariable)) && !member.Type.IsAbstract)];

    public object Make() => FillVariables(Activator.CreateInstance(Type, nonPublic: true)!);

    public void SetValues(object target, Dictionary<string, SharedVariable> variables)
    {
        foreach ((Member member, ValuePlan value) in Values)
        {
            member.Set(target, value(variables));
        }
        FillVariables(target);
    }

    // Unset variables get one of their own, so that tasks need no null tests.
    private object FillVariables(object target)
    {
        foreach (Member member in _variables)
        {
            if (member.Get(target) is null)
            {
                member.Set(target, Activator.CreateInstance(member.Type));
            }
        }
        return target;
    }
}

internal sealed record TaskPlan(ObjectPlan Task, List<TaskPlan> Children);

/// <summary>A behaviour tree as it was written. Every object that acts by it has tasks and variables of its own.</summary>
public sealed class TreeAsset : EngineObject
{
    private readonly List<(string Name, ValuePlan Value)> _variables;
    private readonly TaskPlan _root;

    internal TreeAsset(List<(string Name, ValuePlan Value)> variables, TaskPlan root) => (_variables, _root) = (variables, root);

    /// <summary>The tree that a text describes, for trees that no file holds.</summary>
    public static TreeAsset Read(string name, string xml) => TreeReader.Read(new AssetFile(name, ".tree", Encoding.UTF8.GetBytes(xml)));

    internal GrownTree Grow(BehaviorTree tree)
    {
        Dictionary<string, SharedVariable> variables = [];
        foreach ((string name, ValuePlan value) in _variables)
        {
            SharedVariable variable = (SharedVariable)value(variables)!;
            variable.Name = name;
            variables[name] = variable;
        }
        List<TreeTask> tasks = [];
        TreeTask root = Make(_root);
        return new GrownTree(root, [.. tasks], variables);

        TreeTask Make(TaskPlan plan)
        {
            TreeTask task = (TreeTask)plan.Task.Make();
            task.Tree = tree;
            tasks.Add(task);
            tree.Call(task, static made => made.OnReset());
            plan.Task.SetValues(task, variables);
            if (task is Branch branch)
            {
                branch.Children = [.. plan.Children.Select(Make)];
            }
            return task;
        }
    }
}

/// <summary>The tasks and variables of one object that acts by a tree.</summary>
internal sealed class GrownTree(TreeTask root, TreeTask[] tasks, Dictionary<string, SharedVariable> variables)
{
    public TreeTask Root { get; } = root;

    /// <summary>All of them, in the order in which they are written.</summary>
    public TreeTask[] Tasks { get; } = tasks;

    public Dictionary<string, SharedVariable> Variables { get; } = variables;

    /// <summary>Whether the tasks were set up and not ended yet.</summary>
    public bool IsSetUp { get; set; }

    public bool HasRun { get; set; }
}
