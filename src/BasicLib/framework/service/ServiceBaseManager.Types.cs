namespace Velmora.BasicLib.Manager;

// The same by class instead of by name.
public abstract partial class ServiceBaseManager
{
    public bool Create<T>() where T : BaseService => Create(Key<T>());

    public bool Start<T>(VarStore? varStore) where T : BaseService => Start(Key<T>(), varStore);

    public bool Stop<T>() where T : BaseService => Stop(Key<T>());

    public bool Reset<T>() where T : BaseService => Reset(Key<T>());

    public bool Destroy<T>() where T : BaseService => Destroy(Key<T>());

    public bool StateRunning<T>() where T : BaseService => StateRunning(Key<T>());

    public bool StateStoped<T>() where T : BaseService => StateStoped(Key<T>());

    public bool StateDestroied<T>() where T : BaseService => StateDestroied(Key<T>());

    public virtual void Open<T>(VarStore? varStore) where T : BaseService => Open(Key<T>(), varStore);

    public virtual void Close<T>() where T : BaseService => Close(Key<T>());

    public void Turn<T>(VarStore? varStore) where T : BaseService => Turn(Key<T>(), varStore);

    public T? Get<T>() where T : BaseService => Get(Key<T>()) as T;

    /// <summary>Whether the service runs; it is handed out in any state.</summary>
    public bool TryGetRunning<T>(out T? service) where T : BaseService
    {
        service = Get<T>();
        return service?.status == RUNNING;
    }

    private static string Key<T>() => typeof(T).FullName!;
}
