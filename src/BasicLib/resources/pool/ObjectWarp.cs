namespace Velmora.BasicLib.Pool;

/// <summary>What every pooled scene object carries: where it belongs, whether it is in use, and the hooks that its kind overrides.</summary>
public class ObjectWarp : Component, IPool
{
    private bool m_inPool;
    private bool m_invalid;

    /// <summary>Whether the object waits in its pool.</summary>
    public bool inPool => m_inPool;

    /// <summary>Whether the object must not be used: it waits in its pool or has been destroyed.</summary>
    public bool invalid => m_invalid;

    /// <summary>The pool that made the object.</summary>
    public int poolId { get; set; }

    public virtual void Instance()
    {
    }

    public virtual void Destroy()
    {
        m_invalid = true;
        Destroy(SceneObject);
    }

    public virtual void Recycle()
    {
    }

    public virtual void Allocate()
    {
    }

    public void Pop() => m_inPool = m_invalid = false;

    public void Push() => m_inPool = m_invalid = true;
}
