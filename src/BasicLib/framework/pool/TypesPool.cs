namespace Velmora.BasicLib.Pool;

/// <summary>Idle objects of every class below T, each class on a pile of its own.</summary>
public class TypesPool<T> : ISingler where T : class, IPool
{
    private readonly Dictionary<Type, Stack<T>> m_dictionarys = [];

    public virtual void OnInit()
    {
    }

    public T Get(Type type)
    {
        lock (m_dictionarys)
        {
            Add(type);
            if (!m_dictionarys[type].TryPop(out T? element))
            {
                element = (T)Activator.CreateInstance(type)!;
                element.Instance();
            }
            element.Allocate();
            return element;
        }
    }

    /// <summary>Takes back an object whose class was asked for since the last <see cref="Clear"/>.</summary>
    public void Recycle(T element)
    {
        ArgumentNullException.ThrowIfNull(element);
        lock (m_dictionarys)
        {
            if (!m_dictionarys.TryGetValue(element.GetType(), out Stack<T>? idle))
            {
                throw new InvalidOperationException("TypesPool recycle failed.");
            }
            if (!CObjectPools.CheckExist(idle, element))
            {
                element.Recycle();
                idle.Push(element);
            }
        }
    }

    public void Add(Type type)
    {
        if (!m_dictionarys.ContainsKey(type))
        {
            m_dictionarys.Add(type, new Stack<T>());
        }
    }

    public void Clear() => m_dictionarys.Clear();
}
