namespace Velmora.BasicLib.Manager;

/// <summary>
/// Keeps services by the full names of their classes and takes them through their states. Whatever a service throws is
/// logged and counts as a refusal.
/// </summary>
public abstract partial class ServiceBaseManager : ISingler
{
    public const int DESTROIED = 0;
    public const int STOPED = 1;
    public const int RUNNING = 2;

    protected Dictionary<string, BaseService> m_services { get; } = [];

    public virtual void OnInit()
    {
    }

    /// <summary>For what a kind of manager has to prepare.</summary>
    public virtual void Init()
    {
    }

    /// <summary>Makes the service of this name and registers it once it is created.</summary>
    public bool Create(string key) => Create(key, static name =>
    {
        BaseService service = AllocUtils.CreateVar(name) as BaseService ?? throw new InvalidOperationException("There is no service of this name.");
        return service.Create() ? service : null;
    });

    /// <summary>Registers the service that the function makes for this name, unless that is null.</summary>
    protected bool Create(string key, Func<string, BaseService?> make)
    {
        if (m_services.ContainsKey(key))
        {
            LogUtils.Warning(key, " is already created , don't create again !");
            return false;
        }
        return Guard(key, "Create", () =>
        {
            if (make(key) is not { } service)
            {
                LogUtils.Warning(key, " is create failed .");
                return false;
            }
            m_services.Add(key, service);
            return true;
        });
    }

    public bool Start(string key, VarStore? varStore) => Take(key, "Start", service => service.Start(varStore!));

    public bool Stop(string key) => Take(key, "Stop", static service => service.Stop());

    public bool Reset(string key) => Take(key, "Reset", static service => service.Reset());

    /// <summary>Destroys the service and forgets it. One that still runs is forgotten all the same, except in editor runs.</summary>
    public bool Destroy(string key) => Take(key, "Destroy", service =>
    {
        if (Define.IsEditor)
        {
            return service.Destroy() && m_services.Remove(key);
        }
        m_services.Remove(key);
        if (!service.Destroy())
        {
            LogUtils.Warning(key, " destroy failed.");
        }
        return true;
    });

    public bool StateRunning(string key) => Get(key)?.status == RUNNING;

    public bool StateStoped(string key) => Get(key)?.status == STOPED;

    public bool StateDestroied(string key) => Get(key)?.status == DESTROIED;

    /// <summary>Closes the service if it is there, else opens it.</summary>
    public void Turn(string key, VarStore? varStore)
    {
        if (m_services.ContainsKey(key))
        {
            Close(key);
        }
        else
        {
            Open(key, varStore);
        }
    }

    /// <summary>Stops every running service; false when one refused.</summary>
    public virtual bool StopAllService() => TakeRunning("StopAll", static service => service.Stop());

    /// <summary>Resets every running service; false when one refused.</summary>
    public bool ResetAllService() => TakeRunning("ResetAll", static service => service.Reset());

    /// <summary>Destroys and forgets every stopped service; false when one threw, and in editor runs when one refused.</summary>
    public virtual bool DestroyAllService() => TakeAll(STOPED, "DestroyAll", (key, service) =>
    {
        bool destroyed = service.Destroy();
        if (!destroyed)
        {
            LogUtils.Warning(key, " DestroyAll failed.");
        }
        if (destroyed || !Define.IsEditor)
        {
            m_services.Remove(key);
            return true;
        }
        return false;
    });

    protected BaseService? Get(string type) => m_services.GetValueOrDefault(type);

    /// <summary>Creates the service where there is none, and starts it; false when it did not start or was running already.</summary>
    protected bool Open(string key, VarStore? varStore) => Open(key, varStore, Create);

    protected bool Open(string key, VarStore? varStore, Func<string, bool> create)
    {
        if (!StateStoped(key) && !create(key))
        {
            return false;
        }
        if (!Start(key, varStore))
        {
            Stop(key);
            return false;
        }
        return true;
    }

    /// <summary>Stops the service and destroys it, as far as it is there.</summary>
    protected void Close(string key)
    {
        if (StateRunning(key))
        {
            Stop(key);
        }
        if (StateStoped(key))
        {
            Destroy(key);
        }
    }

    private bool Take(string key, string step, Func<BaseService, bool> take)
    {
        if (Get(key) is { } service)
        {
            return Guard(key, step, () => take(service));
        }
        LogUtils.Warning(key, " you must create service before ", step, " it.");
        return false;
    }

    private bool TakeRunning(string step, Func<BaseService, bool> take) => TakeAll(RUNNING, step, (key, service) =>
    {
        bool taken = take(service);
        if (!taken)
        {
            LogUtils.Warning(key, " ", step, " failed.");
        }
        return taken;
    });

    /// <summary>Goes through all services in a state. What a step creates or destroys meanwhile does not disturb.</summary>
    private bool TakeAll(int state, string step, Func<string, BaseService, bool> take)
    {
        bool all = true;
        foreach ((string key, BaseService service) in m_services.ToArray())
        {
            all &= service.status != state || Guard(key, step, () => take(key, service));
        }
        return all;
    }

    private static bool Guard(string key, string step, Func<bool> take)
    {
        try
        {
            return take();
        }
        catch (Exception failure)
        {
            LogUtils.Error(key, " ", step, " Failed . Exception = ", failure.ToString());
            return false;
        }
    }
}
