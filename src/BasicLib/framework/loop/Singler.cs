namespace Velmora.BasicLib.Singleton;

/// <summary>The singleton of a plain class, made on first use. Any thread may ask for it.</summary>
public class Singler<T> where T : class, ISingler, new()
{
    private static readonly Lock s_lock = new();
    private static T? s_instance;
    private static volatile bool s_ready;

    public static T Ins => s_ready ? s_instance! : Create();

    /// <summary>Replaces the instance by a new one. The old one is not notified.</summary>
    public static T ResetInstance()
    {
        s_instance = new T();
        s_instance.OnInit();
        s_ready = true;
        return s_instance;
    }

    private static T Create()
    {
        lock (s_lock)
        {
            // The set-up itself may ask for the instance; other threads wait until it has ended.
            if (s_instance is null)
            {
                ResetInstance();
            }
            return s_instance!;
        }
    }
}
