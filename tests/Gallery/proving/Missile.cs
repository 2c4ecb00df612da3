using System.Numerics;
using Velmora.BasicLib.Pool;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>A shot. In each physics step it asks whom it meets on its next piece of way, so it passes through nobody, however fast it is.</summary>
internal sealed class Missile : Pooled
{
    private const float Speed = 11f, Reach = 18f;

    private Vector3 _start;
    private int _foes;
    private string _hit = "";

    /// <param name="shot">The effect that flies.</param>
    /// <param name="hit">The effect where it lands.</param>
    public static void Send(string shot, string hit, Vector3 from, Vector3 way, int foes)
    {
        Missile missile = PoolMgr.Ins.Get<Missile>(shot)!;
        missile.Transform.SetPlace(from, Maths.Look(way with { Y = 0f }, Quaternion.Identity));
        (missile._start, missile._foes, missile._hit) = (from, foes, hit);
    }

    protected override void FixedUpdate()
    {
        Vector3 place = Transform.Position, next = place + Transform.Forward * (Speed * Time.FixedDelta);
        if (Physics.Line(place, next, _foes, out RayHit hit))
        {
            Flare.Show(_hit, hit.Point);
            Sounds.Ins.Play("sounds/fight/Hit", hit.Point);
            hit.SceneObject.GetComponent<Fighter>()!.Hurt(1, place);
            PoolMgr.Ins.Recycle(this);
        }
        else if (Vector3.Distance(next, _start) > Reach)
        {
            PoolMgr.Ins.Recycle(this);
        }
        else
        {
            Transform.Position = next;
        }
    }
}
