namespace Launch.Lua;

/// <summary>The game's way to one of the platform's services.</summary>
public interface IManager
{
    /// <summary>Uses the registered service of this name from now on; none when it is of another kind.</summary>
    void SetService(string serviceName);

    IPlatformService? GetService();
}
