namespace Velmora.BasicLib.Assets;

/// <summary>An asset that somebody has asked for.</summary>
public class AssetInfo(string assetPath)
{
    /// <summary>The asset's key.</summary>
    public string assetPath { get; } = assetPath;

    /// <summary>The whole asset, whichever part of it was asked for; null until it is there.</summary>
    public EngineObject? assetObject { get; internal set; }

    /// <summary>The bundle whose references the asset holds; null for a packaged one.</summary>
    public string? bundlePath { get; internal set; }

    /// <summary>How many requests have not been released.</summary>
    public int referenceCount { get; internal set; }

    /// <summary>Whether releases leave the asset alone.</summary>
    public bool isResident { get; internal set; }

    public bool IsAssetReady() => assetObject != null;

    public bool IsRelease() => referenceCount < 1;
}
