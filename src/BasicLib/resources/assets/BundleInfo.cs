namespace Velmora.BasicLib.Assets;

/// <summary>A bundle that something loaded needs.</summary>
public class BundleInfo(string bundlePath)
{
    /// <summary>The bundle's name.</summary>
    public string bundlePath { get; } = bundlePath;

    /// <summary>The open bundle; null when it could not be opened.</summary>
    public Bundle? bundle { get; internal set; }

    /// <summary>How many loads need the bundle.</summary>
    public int referenceCount { get; internal set; }

    public bool IsBundleReady() => bundle != null;
}
