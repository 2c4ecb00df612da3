using System.Numerics;

namespace Velmora.Engine;

/// <summary>A box that turns with its object. It may be flat: a floor without height is still met from above.</summary>
public sealed class BoxCollider : Collider
{
    private Vector3 _size = Vector3.One;

    [NotCopied]
    private Vector3 _half;

    public Vector3 Size
    {
        get => _size;
        set => Set(ref _size, value);
    }

    private protected override Vector3 Measure(Vector3 scale)
    {
        _half = Vector3.Abs(_size) * scale / 2f;
        Matrix4x4 turn = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(ToShape));
        return Vector3.Abs(new Vector3(turn.M11, turn.M12, turn.M13)) * _half.X
            + Vector3.Abs(new Vector3(turn.M21, turn.M22, turn.M23)) * _half.Y
            + Vector3.Abs(new Vector3(turn.M31, turn.M32, turn.M33)) * _half.Z;
    }

    private protected override bool IsHitLocally(Vector3 origin, Vector3 direction, out float distance)
    {
        float enter = float.NegativeInfinity, leave = float.PositiveInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            float at = origin[axis], step = direction[axis], half = _half[axis];
            if (step != 0f)
            {
                float a = (-half - at) / step, b = (half - at) / step;
                enter = MathF.Max(enter, MathF.Min(a, b));
                leave = MathF.Min(leave, MathF.Max(a, b));
            }
            else if (MathF.Abs(at) > half)
            {
                enter = float.PositiveInfinity;
            }
        }
        distance = enter;
        return enter >= 0f && enter <= leave;
    }

    private protected override Vector3 Nearest(Vector3 local) => Vector3.Clamp(local, -_half, _half);
}
