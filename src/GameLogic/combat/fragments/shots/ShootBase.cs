using System.Numerics;

namespace GameLogic.Combat;

/// <summary>
/// Carries an effect through the air. In each physics step it looks whom the effect has met on its last piece of way. Whoever sends a
/// shot gets both back when it ends; one that goes back to its pool earlier says nothing more.
/// </summary>
public abstract class ShootBase : EventDispatcher, IPool, IFixedUpdate
{
    private const float END_RADIUS = 0.25f;

    private static readonly Collider[] s_found = new Collider[1];

    protected Transform? m_effectTrans;
    protected Tween m_tweener;

    /// <summary>The layer of those who can be hit.</summary>
    protected int m_maskLayer;

    private Vector3 m_prevPos;

    public void FixedUpdate()
    {
        // A shot that ended in this very step may still be asked once.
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
        unit = null!;
        return Physics.Overlap(center, END_RADIUS, maskLayer, s_found) > 0 && TryGetUnit(s_found[0], out unit);
    }

    /// <summary>Finds whom a way enters, the nearest first; when there is nobody, whom it leaves.</summary>
    protected static int RaycastDire2(Vector3 start, Vector3 end, Span<RayHit> hits, int layerMask)
    {
        Vector3 way = end - start;
        float length = way.Length();
        int count = Physics.RayAll(start, way, length, layerMask, hits);
        return count > 0 ? count : Physics.RayAll(end, -way, length, layerMask, hits);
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
