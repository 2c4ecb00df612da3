using System.Numerics;

namespace Velmora.Engine;

/// <summary>A shape that is round about an upright line, or about a point.</summary>
public abstract class RoundCollider : Collider
{
    private float _radius = 0.5f;

    [NotCopied]
    private float _worldRadius;

    // Half the length of the line.
    [NotCopied]
    private float _line;

    public float Radius
    {
        get => _radius;
        set => Set(ref _radius, value);
    }

    private protected abstract float HalfHeight(Vector3 scale);

    private protected override float Roundness => _worldRadius;

    private protected override Vector3 Measure(Vector3 scale)
    {
        _worldRadius = _radius * MathF.Max(scale.X, scale.Z);
        _line = MathF.Max(HalfHeight(scale) - _worldRadius, 0f);
        return Vector3.Abs(Vector3.Transform(Vector3.UnitY, Quaternion.Conjugate(ToShape))) * _line + new Vector3(_worldRadius);
    }

    private protected override bool IsHitLocally(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = float.PositiveInfinity;
        if (Vector3.DistanceSquared(origin, Nearest(origin)) < Square(_worldRadius))
        {
            return false;
        }
        // From outside, the first way in leads through the side or through one of the two balls.
        (float x, float z) = (direction.X, direction.Z);
        float side = Enter(x * x + z * z, origin.X * x + origin.Z * z, Square(origin.X) + Square(origin.Z) - Square(_worldRadius));
        if (MathF.Abs(origin.Y + side * direction.Y) <= _line)
        {
            distance = side;
        }
        for (int end = -1; end <= 1; end += 2)
        {
            Vector3 fromBall = origin - new Vector3(0f, end * _line, 0f);
            distance = MathF.Min(distance, Enter(1f, Vector3.Dot(fromBall, direction), fromBall.LengthSquared() - Square(_worldRadius)));
        }
        return float.IsFinite(distance);
    }

    private protected override Vector3 Nearest(Vector3 local) => new(0f, Math.Clamp(local.Y, -_line, _line), 0f);

    // The smaller root of a t² + 2 b t + c, where it lies ahead; else infinity.
    private static float Enter(float a, float b, float c)
    {
        float root = b * b - a * c;
        float t = root >= 0f && a > 0f ? (-b - MathF.Sqrt(root)) / a : -1f;
        return t >= 0f ? t : float.PositiveInfinity;
    }
}
