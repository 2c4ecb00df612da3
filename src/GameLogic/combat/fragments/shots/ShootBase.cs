using System.Numerics;

namespace GameLogic.Combat;

/// <summary>
/// Carries an effect through the air. In each physics step it looks whom the effect has met since the last one. Whoever sends a
/// shot gets both back when it ends; one that goes back to its pool earlier says nothing more.
/// </summary>
public abstract class ShootBase : EventDispatcher, IPool, IFixedUpdate
{
    private const float END_RADIUS = 0.25f;

    // Large enough for dead units in the way, which are skipped.
    private static readonly Collider[] s_found = new Collider[16];
    private static readonly RayHit[] s_hits = new RayHit[16];

    protected Transform? m_effectTrans;
    protected Tween m_tweener;

    /// <summary>The layer of those who can be hit.</summary>
    protected int m_maskLayer;

    private Vector3 m_prevPos;

    public void FixedUpdate()
    {
        // A shot that has ended in this physics step may still get this call.
        if (m_effectTrans == null)
        {
            return;
        }
        Vector3 from = m_prevPos;
        m_prevPos = m_effectTrans.Position;
        if (from != m_prevPos)
        {
            Meet(from, m_prevPos);
        }
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle()
    {
        RemoveEventListeners();
        API.FixedUpdate.Remove(this);
        m_tweener.Kill();
        m_tweener = default;
        m_effectTrans = null;
    }

    /// <summary>Whether somebody alive stands where a shot ends.</summary>
    protected static bool TryCheckCollision(Vector3 center, int maskLayer, out DynamicUnit unit)
    {
        int count = Physics.Overlap(center, END_RADIUS, maskLayer, s_found);
        foreach (Collider collider in s_found.AsSpan(0, count))
        {
            if (TryGetUnit(collider, out unit))
            {
                return true;
            }
        }
        unit = null!;
        return false;
    }

    /// <summary>Finds the first living unit that a way enters.</summary>
    protected static bool TryMeet(Vector3 start, Vector3 end, int layerMask, out DynamicUnit unit)
    {
        int count = Physics.RayAll(start, end - start, Vector3.Distance(start, end), layerMask, s_hits);
        foreach (RayHit hit in s_hits.AsSpan(0, count))
        {
            if (TryGetUnit(hit.Collider, out unit))
            {
                return true;
            }
        }
        unit = null!;
        return false;
    }

    /// <summary>Finds what a way enters, the nearest first; when there is nothing, what it leaves. Holds until the next question.</summary>
    protected static ReadOnlySpan<RayHit> RaycastDire2(Vector3 start, Vector3 end, int layerMask)
    {
        Vector3 way = end - start;
        float length = way.Length();
        int count = Physics.RayAll(start, way, length, layerMask, s_hits);
        return s_hits.AsSpan(0, count > 0 ? count : Physics.RayAll(end, -way, length, layerMask, s_hits));
    }

    /// <summary>The living unit to whom the collider belongs.</summary>
    protected static bool TryGetUnit(Collider collider, out DynamicUnit unit)
    {
        unit = (UnitManager.Ins.GetUnitById(collider.SceneObject.Name) as DynamicUnit)!;
        return unit != null && !unit.isDead;
    }

    /// <summary>Begins to look whom the effect meets, from where it is now.</summary>
    protected void Watch(Transform effect, DynamicUnit target)
    {
        m_effectTrans = effect;
        m_prevPos = effect.Position;
        m_maskLayer = 1 << target.SceneObject.Layer;
        API.FixedUpdate.Add(this);
    }

    /// <summary>The effect has flown from one point to the other.</summary>
    protected abstract void Meet(Vector3 from, Vector3 to);
}
