using System.Numerics;

namespace Velmora.Engine;

/// <summary>A solid shape around a scene object that rays and spheres can meet. It counts while it is enabled and active.</summary>
public abstract class Collider : Component
{
    private readonly Action _moved;
    private Vector3 _center;

    private protected Collider() => _moved = Changed;

    /// <summary>The middle of the shape in the object's own space.</summary>
    public Vector3 Center
    {
        get => _center;
        set => Set(ref _center, value);
    }

    /// <summary>The place in the table of <see cref="Physics"/>, or -1.</summary>
    [NotCopied]
    internal int Slot { get; set; } = -1;

    /// <summary>Whether the shape has changed since the table took it in.</summary>
    [NotCopied]
    internal bool IsStale { get; set; }

    /// <summary>The middle of the shape in the world.</summary>
    [NotCopied]
    private protected Vector3 Middle { get; private set; }

    /// <summary>From the world's directions to those of the shape.</summary>
    [NotCopied]
    private protected Quaternion ToShape { get; private set; }

    protected override void OnEnable()
    {
        Transform.Moved += _moved;
        Physics.Add(this);
    }

    protected override void OnDisable()
    {
        Transform.Moved -= _moved;
        Physics.Remove(this);
    }

    /// <summary>Takes over where the object is now and returns the box along the world's axes that holds the shape.</summary>
    internal Bounds TakePlace()
    {
        Middle = Transform.ToWorld(_center);
        ToShape = Quaternion.Conjugate(Transform.Rotation);
        return new Bounds(Middle, Measure(Vector3.Abs(Transform.WorldScale)));
    }

    /// <summary>Where the ray enters the shape. A ray that begins inside does not.</summary>
    internal bool IsHit(Vector3 origin, Vector3 direction, out float distance) =>
        IsHitLocally(Vector3.Transform(origin - Middle, ToShape), Vector3.Transform(direction, ToShape), out distance);

    internal bool Touches(Vector3 center, float radius)
    {
        Vector3 local = Vector3.Transform(center - Middle, ToShape);
        return Vector3.DistanceSquared(local, Nearest(local)) <= Square(radius + Roundness);
    }

    /// <summary>Fixes the shape's size in the world and returns half the size of the box that holds it.</summary>
    private protected abstract Vector3 Measure(Vector3 scale);

    private protected abstract bool IsHitLocally(Vector3 origin, Vector3 direction, out float distance);

    /// <summary>The nearest point of the shape's core, around which it is <see cref="Roundness"/> thick.</summary>
    private protected abstract Vector3 Nearest(Vector3 local);

    private protected virtual float Roundness => 0f;

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        Changed();
    }

    private protected static float Square(float value) => value * value;

    private void Changed()
    {
        if (Slot >= 0)
        {
            Physics.Refresh(this);
        }
    }
}
