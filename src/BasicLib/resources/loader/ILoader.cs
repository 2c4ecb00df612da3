namespace Velmora.BasicLib.Interface;

/// <summary>Fetches one thing.</summary>
public interface ILoader
{
    /// <summary>Says what to fetch.</summary>
    void Load(string url);

    void Load(string url, VarStore? varStore);

    /// <summary>Stops and lets go of what was fetched.</summary>
    void UnLoad();

    void Destroy();

    /// <summary>What was fetched.</summary>
    object? data { get; }
}
