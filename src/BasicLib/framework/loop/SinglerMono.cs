namespace Velmora.BasicLib.Singleton;

/// <summary>A singleton component, found or made on first use. The first use belongs on the main thread.</summary>
public abstract class SinglerMono<T> : Mono, ISinglerMono where T : SinglerMono<T>
{
    private static readonly Lock s_lock = new();
    private static T? s_instance;

    public static T Ins
    {
        get
        {
            if (s_instance == null)
            {
                lock (s_lock)
                {
                    s_instance = Instance<T>();
                }
            }
            return s_instance;
        }
    }

    /// <summary>Whether asking for the instance would make none.</summary>
    public static bool exists => s_instance != null;

    public virtual void OnInit()
    {
    }

    /// <summary>For a component that comes with a scene and registers itself when it wakes. The first one stays.</summary>
    protected static void Instance(T instance)
    {
        if (s_instance != null)
        {
            LogUtils.Warning("SinglerMono<T> already instance ", instance.ToString());
            return;
        }
        s_instance = instance;
    }

    protected override void OnDestroy() => s_instance = null;
}
