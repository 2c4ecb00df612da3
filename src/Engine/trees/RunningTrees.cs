namespace Velmora.Engine;

/// <summary>All behaviour trees that are switched on, ticked once a frame.</summary>
internal static class RunningTrees
{
    private static readonly List<BehaviorTree?> s_trees = [];

    public static void Add(BehaviorTree tree) => s_trees.Add(tree);

    public static void Remove(BehaviorTree tree) => s_trees[s_trees.FindIndex(other => ReferenceEquals(other, tree))] = null;

    public static void Tick()
    {
        // A tree that is switched on now, perhaps for the second time, has its turn in the next frame.
        int count = s_trees.Count;
        for (int i = 0; i < count; i++)
        {
            BehaviorTree? tree = s_trees[i];
            if (tree != null)
            {
                Callback.Run(tree, static tree => ((BehaviorTree)tree).Tick());
            }
        }
        s_trees.RemoveAll(static tree => tree == null);
    }
}
