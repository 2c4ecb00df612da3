namespace Velmora.Engine;

/// <summary>A set of objects that come and go together. One is current; what survives scene changes lives in <see cref="Kept"/>.</summary>
public sealed class Scene
{
    internal static readonly Scene Kept = new("");
    private static Scene s_current = new("Start");

    private Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The scene that new objects go to.</summary>
    public static Scene Current => s_current;

    internal List<SceneObject> Roots { get; } = [];

    /// <summary>Ends the current scene, its destroy callbacks included, and begins an empty one.</summary>
    internal static Scene Replace(string name)
    {
        Scene old = s_current;
        while (old.Roots.Count > 0)
        {
            EngineObject.DestroyNow(old.Roots[^1]);
        }
        s_current = new Scene(name);
        // What the destroy callbacks made belongs to nobody any more.
        while (old.Roots.Count > 0)
        {
            EngineObject.DestroyNow(old.Roots[^1]);
        }
        return s_current;
    }

    internal static IEnumerable<SceneObject> AllRoots() => s_current.Roots.Concat(Kept.Roots);

    internal static SceneObject? FindActive<T>(Func<SceneObject, T, bool> isWanted, T wanted)
    {
        return Search(s_current.Roots) ?? Search(Kept.Roots);

        SceneObject? Search(List<SceneObject> roots)
        {
            foreach (SceneObject root in roots)
            {
                if (Below(root) is { } found)
                {
                    return found;
                }
            }
            return null;
        }

        SceneObject? Below(SceneObject at)
        {
            if (!at.ActiveInHierarchy)
            {
                return null;
            }
            if (isWanted(at, wanted))
            {
                return at;
            }
            for (int i = 0; i < at.Transform.ChildCount; i++)
            {
                if (Below(at.Transform.GetChild(i).SceneObject) is { } found)
                {
                    return found;
                }
            }
            return null;
        }
    }

    /// <summary>Calls the visitor for every active object of the loaded scenes, parents first.</summary>
    internal static void VisitActive(Action<SceneObject> visit)
    {
        foreach (SceneObject root in AllRoots())
        {
            Below(root);
        }

        void Below(SceneObject at)
        {
            if (!at.ActiveInHierarchy)
            {
                return;
            }
            visit(at);
            for (int i = 0; i < at.Transform.ChildCount; i++)
            {
                Below(at.Transform.GetChild(i).SceneObject);
            }
        }
    }
}
