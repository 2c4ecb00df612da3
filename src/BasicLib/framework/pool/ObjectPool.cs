namespace Velmora.BasicLib.Pool;

/// <summary>Idle objects that wait to be used again; the last one given back is the first one handed out. Any thread may use it.</summary>
public class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) where T : class, new()
{
    /// <summary>The idle objects, and the pool's lock.</summary>
    protected readonly Stack<T> m_stack = new();

    protected readonly Action<T>? m_actionOnGet = actionOnGet;
    protected readonly Action<T>? m_actionOnRelease = actionOnRelease;

    /// <summary>How many objects this pool has made.</summary>
    public int countAll { get; private set; }

    public int countInactive => m_stack.Count;

    public int countActive => countAll - countInactive;

    public virtual T Get()
    {
        lock (m_stack)
        {
            T element = Take();
            m_actionOnGet?.Invoke(element);
            return element;
        }
    }

    public virtual void Release(T element)
    {
        lock (m_stack)
        {
            if (!CheckExist(element))
            {
                m_actionOnRelease?.Invoke(element);
                m_stack.Push(element);
            }
        }
    }

    /// <summary>Whether the element must not be taken back: it is null, or it is in the pool already.</summary>
    public bool CheckExist(T element) => CObjectPools.CheckExist(m_stack, element);

    protected virtual T Create() => new();

    protected T Take()
    {
        if (!m_stack.TryPop(out T? element))
        {
            element = Create();
            countAll++;
        }
        return element;
    }
}
