using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>
/// Base of everything that can be destroyed while somebody still holds it: scene objects, components, assets.
/// A destroyed object equals null, so test with <c>== null</c>, never with <c>?.</c>, <c>??</c> or <c>is null</c>.
/// </summary>
public abstract class EngineObject
{
    private bool _isGoing;

    public virtual string Name { get; set; } = "";

    /// <summary>Whether the object has been destroyed. Null tests already say so.</summary>
    public bool IsDestroyed { get; private set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        bool noA = a is null || a.IsDestroyed;
        bool noB = b is null || b.IsDestroyed;
        return noA || noB ? noA && noB : ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => this == (other as EngineObject) && (other is null or EngineObject);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => Name;

    /// <summary>Destroys the object at the end of this frame. Nothing happens for an object that is gone already.</summary>
    public static void Destroy(EngineObject? target)
    {
        if (target != null)
        {
            DestroyQueue.Add(target);
        }
    }

    /// <summary>Destroys the object inside this call.</summary>
    public static void DestroyNow(EngineObject? target)
    {
        if (target is Transform { SceneObject._isGoing: false })
        {
            Log.Warning($"The transform of '{target.Name}' goes only with its object.");
        }
        // A destroy callback may destroy its own object again, or the one above it.
        else if (target != null && !target._isGoing)
        {
            target._isGoing = true;
            target.TearDown();
            target.IsDestroyed = true;
        }
    }

    /// <summary>Keeps the object, with all that hangs on it, when another scene is loaded. Only top-level objects can be kept.</summary>
    public static void KeepAcrossScenes(EngineObject target)
    {
        SceneObject? top = target as SceneObject ?? (target as Component)?.SceneObject;
        if (top is null)
        {
            return;
        }
        if (top.Transform.Parent is not null)
        {
            Log.Warning($"Only top-level objects survive a scene change; '{top.Name}' hangs on another object.");
            return;
        }
        top.MoveTo(Scene.Kept);
    }

    /// <summary>Gives up what the object holds. Runs once, while the object still counts as alive.</summary>
    private protected virtual void TearDown()
    {
    }
}

/// <summary>Objects that are destroyed at the end of the frame.</summary>
internal static class DestroyQueue
{
    private static readonly List<EngineObject> s_waiting = [];

    public static void Add(EngineObject target) => s_waiting.Add(target);

    public static void Run()
    {
        // Destroy callbacks may destroy more; that still belongs to this frame.
        for (int i = 0; i < s_waiting.Count; i++)
        {
            EngineObject.DestroyNow(s_waiting[i]);
        }
        s_waiting.Clear();
    }
}
