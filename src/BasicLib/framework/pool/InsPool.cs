namespace Velmora.BasicLib.Pool;

/// <summary>A pool that calls each object's hook after making it.</summary>
public class InsPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease) : ObjectPool<T>(actionOnGet, actionOnRelease)
    where T : class, IPool, new()
{
    protected override T Create()
    {
        T element = base.Create();
        element.Instance();
        return element;
    }
}
