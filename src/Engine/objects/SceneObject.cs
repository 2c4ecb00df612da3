using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// A thing in a scene: a name, a place among other things, and components that make it do something.
/// Objects outside any scene are templates: nothing on them runs, and <see cref="Instantiate"/> makes live copies.
/// </summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;
    private int _layer;

    /// <summary>A new top-level object in the current scene.</summary>
    public SceneObject(string name, params Type[] components) : this(name, Scene.Current, components.Contains(typeof(RectTransform)))
    {
        foreach (Type type in components)
        {
            if (type != typeof(RectTransform))
            {
                AddComponent(type);
            }
        }
    }

    internal SceneObject(string name, Scene? scene, bool isRect)
    {
        Name = name;
        Transform = isRect ? new RectTransform() : new Transform();
        Transform.SceneObject = this;
        _components.Add(Transform);
        Scene = scene;
        scene?.Roots.Add(this);
        ActiveInHierarchy = scene is not null;
    }

    /// <summary>The scene the object is in; null for templates.</summary>
    public Scene? Scene { get; private set; }

    public Transform Transform { get; }

    /// <summary>The transform of an element of the user interface.</summary>
    public RectTransform RectTransform => (RectTransform)Transform;

    public string Tag { get; set; } = "";

    /// <summary>The number of the object's own layer, see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            if (_layer != value)
            {
                _layer = value;
                Transform.Changed();
            }
        }
    }

    public bool ActiveSelf => _activeSelf;

    /// <summary>Whether the object and all above it are switched on. Never true for a template.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public IReadOnlyList<Component> Components => _components;

    internal ReadOnlySpan<Component> AllComponents => CollectionsMarshal.AsSpan(_components);

    public void SetActive(bool active)
    {
        if (_activeSelf != active)
        {
            _activeSelf = active;
            Transform.Parent?.Changed();
            RefreshActive();
        }
    }

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    public Component AddComponent(Type type)
    {
        Component component = Attach(type);
        if (ActiveInHierarchy)
        {
            component.Wake();
            component.Refresh();
        }
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (Component component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (Component component in _components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }
        return null;
    }

    /// <summary>The component of this class, added when there is none.</summary>
    public T GetOrAddComponent<T>() where T : Component => (T)GetOrAddComponent(typeof(T));

    public Component GetOrAddComponent(Type type)
    {
        Component? own = GetComponent(type);
        return own == null ? AddComponent(type) : own;
    }

    /// <summary>The component whose class, or a base of it, bears this full name; a simple name does as well.</summary>
    public Component? GetComponent(string className)
    {
        foreach (Component component in _components)
        {
            for (Type? type = component.GetType(); type is not null && type != typeof(Component); type = type.BaseType)
            {
                if (type.FullName == className || type.Name == className)
                {
                    return component;
                }
            }
        }
        return null;
    }

    /// <summary>The first such component on this object or below it, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy && Scene is not null)
        {
            return null;
        }
        T? found = GetComponent<T>();
        for (int i = 0; found is null && i < Transform.ChildCount; i++)
        {
            SceneObject child = Transform.GetChild(i).SceneObject;
            if (includeInactive || child._activeSelf)
            {
                found = child.GetComponentInChildren<T>(includeInactive);
            }
        }
        return found;
    }

    /// <summary>Adds to the list every such component on this object and below it, depth first.</summary>
    public void GetComponentsInChildren<T>(List<T> result, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy && Scene is not null)
        {
            return;
        }
        foreach (Component component in _components)
        {
            if (component is T found)
            {
                result.Add(found);
            }
        }
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            SceneObject child = Transform.GetChild(i).SceneObject;
            if (includeInactive || child._activeSelf)
            {
                child.GetComponentsInChildren(result, includeInactive);
            }
        }
    }

    /// <inheritdoc cref="GetComponentsInChildren{T}(List{T},bool)"/>
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        List<T> result = [];
        GetComponentsInChildren(result, includeInactive);
        return result;
    }

    /// <summary>The first such component on this object or on one above it.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (Transform? at = Transform; at is not null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The object at a path of names joined by "/", inactive ones included; a single name is a direct child.</summary>
    public SceneObject? FindChild(string path) => Transform.Find(path)?.SceneObject;

    /// <summary>An active object with this name in the loaded scenes.</summary>
    public static SceneObject? Find(string name) => Scene.FindActive(static (candidate, wanted) => candidate.Name == wanted, name);

    /// <summary>An active object with this tag in the loaded scenes.</summary>
    public static SceneObject? FindWithTag(string tag) => Scene.FindActive(static (candidate, wanted) => candidate.Tag == wanted, tag);

    /// <summary>All active objects with this tag in the loaded scenes.</summary>
    public static List<SceneObject> FindAllWithTag(string tag)
    {
        List<SceneObject> found = [];
        Scene.VisitActive(candidate =>
        {
            if (candidate.Tag == tag)
            {
                found.Add(candidate);
            }
        });
        return found;
    }

    /// <summary>The first active component of a kind in the loaded scenes.</summary>
    public static T? FindComponent<T>() where T : class
    {
        foreach (SceneObject root in Scene.AllRoots())
        {
            if (root.ActiveInHierarchy && root.GetComponentInChildren<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>All active components of a kind in the loaded scenes.</summary>
    public static List<T> FindComponents<T>() where T : class
    {
        List<T> found = [];
        foreach (SceneObject root in Scene.AllRoots())
        {
            if (root.ActiveInHierarchy)
            {
                root.GetComponentsInChildren(found);
            }
        }
        return found;
    }

    /// <summary>A live copy of the object and all below it, under the parent or at the top of the current scene.</summary>
    public static SceneObject Instantiate(SceneObject original, Transform? parent = null)
    {
        SceneObject copy = CopyInto(parent, original);
        copy.MoveTo(parent == null ? Scene.Current : parent.SceneObject.Scene);
        return copy;
    }

    /// <summary>A live copy at a place in the world.</summary>
    public static SceneObject Instantiate(SceneObject original, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        SceneObject copy = CopyInto(parent, original);
        copy.Transform.SetPlace(position, rotation);
        copy.MoveTo(parent == null ? Scene.Current : parent.SceneObject.Scene);
        return copy;
    }

    private static SceneObject CopyInto(Transform? parent, SceneObject original)
    {
        SceneObject copy = Copier.Copy(original);
        if (parent != null)
        {
            parent.Adopt(copy.Transform);
        }
        return copy;
    }

    internal Component Attach(Type type)
    {
        if (typeof(Transform).IsAssignableFrom(type))
        {
            throw new ArgumentException($"'{Name}' got its transform when it was made.");
        }
        Component component = (Component)Activator.CreateInstance(type)!;
        component.SceneObject = this;
        _components.Add(component);
        return component;
    }

    internal void Forget(Component component) => _components.Remove(component);

    /// <summary>Moves a top-level object, with all below it, to another scene.</summary>
    internal void MoveTo(Scene? scene)
    {
        if (Transform.Parent is null)
        {
            Scene?.Roots.Remove(this);
            scene?.Roots.Add(this);
        }
        SetScene(scene);
        RefreshActive();
    }

    /// <summary>Takes the parent's scene and activity after the object was hung somewhere else.</summary>
    internal void ParentChanged(Transform? before, Transform? now)
    {
        if (before is null && now is not null)
        {
            Scene?.Roots.Remove(this);
        }
        Scene? scene = now is null ? Scene : now.SceneObject.Scene;
        if (now is null)
        {
            scene?.Roots.Add(this);
        }
        if (scene != Scene)
        {
            SetScene(scene);
        }
        RefreshActive();
    }

    private void SetScene(Scene? scene)
    {
        Scene = scene;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).SceneObject.SetScene(scene);
        }
    }

    /// <summary>Makes objects that were outside any scene the top-level ones of this scene, all before the first of them wakes.</summary>
    internal static void EnterTogether(Scene scene, ReadOnlySpan<SceneObject> objects)
    {
        using Scratch<Component> touched = Scratch<Component>.Take();
        foreach (SceneObject entering in objects)
        {
            entering.Transform.LeaveParent();
            scene.Roots.Add(entering);
            entering.SetScene(scene);
            if (entering._activeSelf)
            {
                entering.SwitchBelow(true, touched.Items);
            }
        }
        Settle(touched.Items, active: true);
    }

    private void RefreshActive()
    {
        bool active = _activeSelf && (Transform.Parent is null ? Scene is not null : Transform.Parent.SceneObject.ActiveInHierarchy);
        if (active != ActiveInHierarchy)
        {
            using Scratch<Component> touched = Scratch<Component>.Take();
            SwitchBelow(active, touched.Items);
            Settle(touched.Items, active);
        }
    }

    private void SwitchBelow(bool active, List<Component> touched)
    {
        ActiveInHierarchy = active;
        for (int i = 1; i < _components.Count; i++)
        {
            touched.Add(_components[i]);
        }
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            SceneObject child = Transform.GetChild(i).SceneObject;
            if (child._activeSelf)
            {
                child.SwitchBelow(active, touched);
            }
        }
    }

    /// <summary>All objects are active by now. Every Awake runs before the first OnEnable, so no component finds another one unprepared.</summary>
    private static void Settle(List<Component> touched, bool active)
    {
        if (active)
        {
            foreach (Component component in touched)
            {
                if (component.SceneObject.ActiveInHierarchy)
                {
                    component.Wake();
                }
            }
        }
        foreach (Component component in touched)
        {
            component.Refresh();
        }
        if (!active)
        {
            foreach (Component component in touched)
            {
                Routine.StopAll(component);
            }
        }
    }

    private protected override void TearDown()
    {
        SetActive(false);
        DestroyChildren();
        for (int i = _components.Count - 1; i >= 1; i = Math.Min(i, _components.Count) - 1)
        {
            DestroyNow(_components[i]);
        }
        // The callbacks of the components may have hung new children on the object.
        DestroyChildren();
        if (Transform.Parent is null)
        {
            Scene?.Roots.Remove(this);
        }
        Transform.LeaveParent();
        DestroyNow(Transform);
    }

    // Backwards, since a callback may destroy other children, or this object again.
    private void DestroyChildren()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i = Math.Min(i, Transform.ChildCount) - 1)
        {
            DestroyNow(Transform.GetChild(i).SceneObject);
        }
    }
}
