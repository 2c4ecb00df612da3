namespace Velmora.Engine;

/// <summary>A scene on its way to be the current one.</summary>
public sealed class SceneChange : AsyncOperation
{
    /// <summary>Whether the scene was put in place; still false when the change is done, if there was no such scene or a later request was quicker.</summary>
    public bool HasBegun { get; internal set; }
}

/// <summary>A set of objects that come and go together. One is current; what survives scene changes lives in <see cref="Kept"/>.</summary>
public sealed class Scene
{
    internal static readonly Scene Kept = new("");
    private static Scene s_current = new("Start");

    // Requests are numbered: one that loads slowly must not replace the scene of a later one.
    private static int s_lastRequest;
    private static int s_currentRequest;

    private Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The scene that new objects go to.</summary>
    public static Scene Current => s_current;

    /// <summary>Raised when a scene was put in place and its objects have woken, before the first picture of it.</summary>
    public static event Action? Begun;

    internal List<SceneObject> Roots { get; } = [];

    /// <summary>
    /// Loads a scene and puts it in place of the current one, in a later frame: all of that is destroyed before anything
    /// of the new one wakes. When there is no such scene, or one that was asked for later has come before it, the current one stays.
    /// </summary>
    /// <param name="path">"Resources/" and the scene's key, or its path as an open bundle lists it.</param>
    public static SceneChange LoadAsync(string path)
    {
        SceneChange change = new();
        string key = AssetStore.KeyOf(path);
        key = key[(key.IndexOf("Resources/", StringComparison.Ordinal) is >= 0 and int at ? at + "Resources/".Length : 0)..];
        int request = ++s_lastRequest;
        Resources.FindAsync(key, typeof(SceneAsset)).Then(asset =>
        {
            if (asset is not SceneAsset scene)
            {
                Log.Error($"There is no scene '{path}'.");
            }
            else if (request > s_currentRequest)
            {
                s_currentRequest = request;
                Begin(key, scene);
                change.HasBegun = true;
            }
            change.Progress = 1f;
            change.IsDone = true;
        });
        return change;
    }

    private static void Begin(string name, SceneAsset asset)
    {
        Transform holder = asset.MakeObjects().Transform;
        SceneObject[] objects = new SceneObject[holder.ChildCount];
        for (int i = 0; i < objects.Length; i++)
        {
            objects[i] = holder.GetChild(i).SceneObject;
        }
        SceneObject.EnterTogether(Replace(name), objects);
        Begun?.Invoke();
    }

    /// <summary>Ends the current scene, its destroy callbacks included, and begins an empty one.</summary>
    internal static Scene Replace(string name)
    {
        Scene old = s_current;
        old.DestroyAll();
        s_current = new Scene(name);
        // Also destroys what the destroy callbacks created in the old scene.
        old.DestroyAll();
        return s_current;
    }

    private void DestroyAll()
    {
        for (int i = Roots.Count - 1; i >= 0; i = Math.Min(i, Roots.Count) - 1)
        {
            EngineObject.DestroyNow(Roots[i]);
        }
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
