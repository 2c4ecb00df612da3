using System.Numerics;

namespace Velmora.Engine;

/// <summary>An upright pillar with round ends, the usual shape of a figure.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    private float _height = 2f;

    /// <summary>From end to end, the round ends included.</summary>
    public float Height
    {
        get => _height;
        set => Set(ref _height, value);
    }

    private protected override float HalfHeight(Vector3 scale) => _height * scale.Y / 2f;
}
