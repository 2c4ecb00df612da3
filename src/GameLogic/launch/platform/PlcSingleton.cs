namespace Launch.Lua;

/// <summary>The one T, made on first use. For the main thread only.</summary>
public abstract class PlcSingleton<T> where T : class, new()
{
    private static T? _instance;

    public static T Instance => _instance ??= new T();
}
