using System.Numerics;

namespace Velmora.Engine;

/// <summary>Where a scene object is: its place relative to its parent, from which its place in the world follows.</summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _localToWorld = Matrix4x4.Identity;
    private Quaternion _rotation = Quaternion.Identity;
    private int _version;
    private bool _isStale = true;

    /// <summary>Raised at the first change after the position was read; not again until it is read once more.</summary>
    internal event Action? Moved;

    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;

    /// <summary>Another number after every move of this transform or of one above it. Whoever caches a place compares it.</summary>
    public int Version
    {
        get
        {
            // Reading arms Changed again, so moving a transform that nobody reads costs nothing more.
            Freshen();
            return _version;
        }
    }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            Touch();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = Quaternion.Normalize(value);
            Touch();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            Touch();
        }
    }

    /// <summary>Degrees about z, then x, then y.</summary>
    public Vector3 LocalEuler
    {
        get => Maths.ToEuler(_localRotation);
        set => LocalRotation = Maths.Euler(value);
    }

    public Matrix4x4 LocalToWorld
    {
        get
        {
            Freshen();
            return _localToWorld;
        }
    }

    public Vector3 Position
    {
        get
        {
            Freshen();
            return _localToWorld.Translation;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Freshen();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    /// <summary>Degrees in the world about z, then x, then y.</summary>
    public Vector3 Euler
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.Euler(value);
    }

    /// <summary>The scale in the world along the object's own axes; exact unless a parent is both turned and unevenly scaled.</summary>
    public Vector3 WorldScale => Parent is null ? _localScale : _localScale * Parent.WorldScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Maths.Look(value, Rotation);
    }

    public Transform GetChild(int index) => _children[index];

    /// <summary>The transform at a path of names joined by "/", inactive ones included; a single name is a direct child.</summary>
    public Transform? Find(string path)
    {
        Transform? at = this;
        foreach (Range piece in path.AsSpan().Split('/'))
        {
            at = at.Child(path.AsSpan(piece));
            if (at is null)
            {
                return null;
            }
        }
        return at;
    }

    /// <summary>Hangs the object on another one, or on none, either where it is in the world or where it was relative to its parent.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        parent = parent == null ? null : parent;
        if (ReferenceEquals(parent, Parent))
        {
            return;
        }
        for (Transform? above = parent; above is not null; above = above.Parent)
        {
            if (ReferenceEquals(above, this))
            {
                Log.Warning($"'{Name}' cannot hang on '{parent!.Name}', which hangs on it.");
                return;
            }
        }
        (Vector3 position, Quaternion rotation, Vector3 scale) = (Position, Rotation, WorldScale);
        Transform? before = Parent;
        before?._children.Remove(this);
        before?.Changed();
        Parent = parent;
        parent?._children.Add(this);
        parent?.Changed();
        Touch();
        if (keepWorld)
        {
            SetPlace(position, rotation);
            // An axis that the new parent scales to zero keeps its own scale, so that it is right again under another parent.
            LocalScale = parent is null ? scale : Divide(scale, parent.WorldScale, _localScale);
        }
        SceneObject.ParentChanged(before, parent);
    }

    /// <summary>Sets position and rotation in the world at once.</summary>
    public void SetPlace(Vector3 position, Quaternion rotation)
    {
        Rotation = rotation;
        Position = position;
    }

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (Parent is not null)
            {
                Parent._children.Remove(this);
                Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
                Parent.Changed();
            }
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>Turns the object about its own axes by degrees.</summary>
    public void Rotate(Vector3 degrees) => LocalRotation = _localRotation * Maths.Euler(degrees);

    /// <summary>From this object's space to the world.</summary>
    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    /// <summary>From the world to this object's space. An axis that is scaled to nothing gives 0.</summary>
    public Vector3 ToLocal(Vector3 world)
    {
        Vector3 local = Parent is null ? world : Parent.ToLocal(world);
        return Divide(Vector3.Transform(local - LocalPosition, Quaternion.Conjugate(_localRotation)), _localScale, Vector3.Zero);
    }

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    /// <summary>Called when the object may look different: it moved, was switched, or its components, children or their order changed.</summary>
    internal virtual void Changed()
    {
    }

    /// <summary>Marks this place, and all that hangs on it, as moved.</summary>
    private protected void Touch()
    {
        // The children of a stale transform are marked already.
        if (_isStale)
        {
            return;
        }
        _isStale = true;
        _version++;
        Moved?.Invoke();
        Changed();
        foreach (Transform child in _children)
        {
            child.Touch();
        }
    }

    /// <summary>The scale at which what hangs on this is seen.</summary>
    private protected virtual Vector3 SeenScale => _localScale;

    internal void LeaveParent()
    {
        Parent?._children.Remove(this);
        Parent?.Changed();
        Parent = null;
    }

    /// <summary>Hangs an object that is still outside any scene on this one, where it is relative to it. Nothing wakes yet.</summary>
    internal void Adopt(Transform child)
    {
        child.Parent = this;
        _children.Add(child);
        Changed();
    }

    internal void CopyPlace(Transform original)
    {
        _localPosition = original._localPosition;
        _localRotation = original._localRotation;
        _localScale = original._localScale;
    }

    private List<Transform> Siblings => Parent?._children ?? [this];

    private Transform? Child(ReadOnlySpan<char> name)
    {
        foreach (Transform child in _children)
        {
            if (name.SequenceEqual(child.SceneObject.Name))
            {
                return child;
            }
        }
        return null;
    }

    private void Freshen()
    {
        if (!_isStale)
        {
            return;
        }
        Matrix4x4 local = Matrix4x4.CreateScale(SeenScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        local.Translation = LocalPosition;
        _localToWorld = Parent is null ? local : local * Parent.LocalToWorld;
        _rotation = Parent is null ? _localRotation : Parent.Rotation * _localRotation;
        _isStale = false;
    }

    private static Vector3 Divide(Vector3 value, Vector3 by, Vector3 whereZero) => new(
        by.X == 0f ? whereZero.X : value.X / by.X,
        by.Y == 0f ? whereZero.Y : value.Y / by.Y,
        by.Z == 0f ? whereZero.Z : value.Z / by.Z);
}
