namespace Velmora.BasicLib.Store;

/// <summary>A pool whose objects know whether they are in it, so that giving one back twice does nothing.</summary>
public class VarStorePool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) : ObjectPool<T>(actionOnGet, actionOnRelease)
    where T : class, IDestroied, new()
{
    public override T Get()
    {
        lock (m_stack)
        {
            T element = Take();
            element.destroied = false;
            m_actionOnGet?.Invoke(element);
            return element;
        }
    }

    public override void Release(T element)
    {
        lock (m_stack)
        {
            if (element is { destroied: false })
            {
                element.destroied = true;
                m_actionOnRelease?.Invoke(element);
                m_stack.Push(element);
            }
        }
    }
}
