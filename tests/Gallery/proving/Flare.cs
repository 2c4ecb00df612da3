using System.Numerics;
using Velmora.BasicLib.Pool;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>Something to see for a moment. It comes from its pool and goes back by itself.</summary>
internal sealed class Flare : Pooled
{
    private const float Life = 1.5f;

    private float _end;

    public static Flare Show(string effect, Vector3 place, Quaternion turn)
    {
        Flare shown = PoolMgr.Ins.Get<Flare>(effect)!;
        shown.Transform.SetPlace(place, turn);
        return shown;
    }

    public static Flare Show(string effect, Vector3 place) => Show(effect, place, Quaternion.Identity);

    /// <summary>Keeps it there until somebody ends it.</summary>
    public Flare Stay()
    {
        _end = float.PositiveInfinity;
        return this;
    }

    public void End() => PoolMgr.Ins.Recycle(this);

    public override void Allocate()
    {
        _end = Time.Now + Life;
        base.Allocate();
    }

    protected override void Update()
    {
        if (Time.Now > _end)
        {
            End();
        }
    }
}
