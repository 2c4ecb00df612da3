using System.Numerics;

namespace Velmora.Engine;

public sealed class SphereCollider : RoundCollider
{
    private protected override float HalfHeight(Vector3 scale) => 0f;
}
