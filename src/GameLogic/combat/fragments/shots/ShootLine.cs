using System.Numerics;

namespace GameLogic.Combat;

/// <summary>Flies straight to a point and may go through several units.</summary>
public class ShootLine : ShootBase
{
    /// <summary>A unit has been hit; carries it.</summary>
    public static readonly int COLLISION_TARGET = StringHash.Of("collision_target");

    /// <summary>The flight is over; carries the shot.</summary>
    public static readonly int SHOOTLINE_COMPLETE = StringHash.Of("shootline_complete");

    private readonly Action m_onComplete;
    private readonly HashSet<DynamicUnit> m_collidersUnits = [];
    private int m_maxThroughCount;
    private int m_curThroughCount;

    public ShootLine() => m_onComplete = OnShootComplete;

    public EffectWarp effect { get; private set; } = null!;

    /// <param name="target">Only those on his layer can be hit.</param>
    /// <param name="throughCount">How many units end the flight; none at all can be hit with 0.</param>
    public void Shoot(DynamicUnit attacker, DynamicUnit target, EffectWarp effect, Vector3 startPos, Vector3 targetPos, float speed, int throughCount)
    {
        this.effect = effect;
        (m_maxThroughCount, m_curThroughCount) = (Math.Max(0, throughCount), 0);
        effect.Transform.SetPlace(startPos, MathUtils.LookRatation(targetPos, startPos));
        m_tweener = Tween.To(effect.Transform, static place => place.Position, static (place, position) => place.Position = position, targetPos, MathUtils.Distance2D(startPos, targetPos) / speed)
            .SetEase(Ease.Linear).OnComplete(m_onComplete);
        Watch(effect.Transform, target);
    }

    public override void Recycle()
    {
        base.Recycle();
        m_collidersUnits.Clear();
        effect = null!;
    }

    protected override void Meet(Vector3 from, Vector3 to)
    {
        if (m_maxThroughCount == 0)
        {
            return;
        }
        foreach (RayHit hit in RaycastDire2(from, to, m_maskLayer))
        {
            if (TryGetUnit(hit.Collider, out DynamicUnit unit) && TryHit(unit) && m_curThroughCount >= m_maxThroughCount)
            {
                m_tweener.Kill();
                DispatchEvent(SHOOTLINE_COMPLETE, VarStore.CreateVarStore().AddObject(this));
                return;
            }
        }
    }

    /// <summary>Nobody is hit twice.</summary>
    private bool TryHit(DynamicUnit unit)
    {
        if (!m_collidersUnits.Add(unit))
        {
            return false;
        }
        m_curThroughCount++;
        DispatchEvent(COLLISION_TARGET, VarStore.CreateVarStore().AddObject(unit));
        return true;
    }

    private void OnShootComplete()
    {
        if (m_curThroughCount < m_maxThroughCount && TryCheckCollision(effect.Transform.Position, m_maskLayer, out DynamicUnit unit))
        {
            TryHit(unit);
        }
        DispatchEvent(SHOOTLINE_COMPLETE, VarStore.CreateVarStore().AddObject(this));
    }
}
