namespace Velmora.BasicLib.Pool;

/// <summary>The one pool of a class whose objects have hooks for being handed out and taken back.</summary>
public static class ObjectPoolEx<T> where T : class, IPool, new()
{
    private static readonly InsPool<T> s_objectPool = new(static element => element.Allocate(), static element => element.Recycle());

    public static int CountAll => s_objectPool.countAll;

    public static int CountActive => s_objectPool.countActive;

    public static int CountInactive => s_objectPool.countInactive;

    public static T Get() => s_objectPool.Get();

    public static void Release(T element) => s_objectPool.Release(element);
}
