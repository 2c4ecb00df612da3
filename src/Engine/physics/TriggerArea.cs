namespace Velmora.Engine;

/// <summary>A round area that tells when objects with a collider come in and when they go.</summary>
public sealed class TriggerArea : Component
{
    [NotCopied]
    private readonly List<SceneObject> _inside = [];

    [NotCopied]
    private Collider[] _found = new Collider[4];

    public float Radius { get; set; } = 1f;

    /// <summary>The mask of the layers whose objects count.</summary>
    public int Layers { get; set; } = Engine.Layers.Everything;

    public event Action<SceneObject>? Entered;

    /// <summary>Raised as well when the visitor or the area itself is switched off or destroyed.</summary>
    public event Action<SceneObject>? Left;

    protected override void FixedUpdate()
    {
        int count;
        while ((count = Physics.Overlap(Transform.Position, Radius, Layers, _found)) == _found.Length)
        {
            Array.Resize(ref _found, count * 2);
        }
        ReadOnlySpan<Collider> found = _found.AsSpan(0, count);
        for (int i = _inside.Count - 1; i >= 0; i--)
        {
            if (i < _inside.Count && !Holds(found, _inside[i]))
            {
                Leave(i);
            }
        }
        foreach (Collider collider in found)
        {
            bool isGuest = collider != null && !ReferenceEquals(collider.SceneObject, SceneObject);
            if (isGuest && IsActiveAndEnabled && !_inside.Contains(collider!.SceneObject))
            {
                _inside.Add(collider.SceneObject);
                Entered?.Invoke(collider.SceneObject);
            }
        }
    }

    protected override void OnDisable()
    {
        while (_inside.Count > 0)
        {
            Leave(_inside.Count - 1);
        }
    }

    private void Leave(int index)
    {
        SceneObject visitor = _inside[index];
        _inside.RemoveAt(index);
        Left?.Invoke(visitor);
    }

    private static bool Holds(ReadOnlySpan<Collider> found, SceneObject visitor)
    {
        foreach (Collider collider in found)
        {
            if (ReferenceEquals(collider.SceneObject, visitor))
            {
                return true;
            }
        }
        return false;
    }
}
