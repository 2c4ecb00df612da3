namespace Velmora.Engine;

/// <summary>An asset that is being loaded in the background.</summary>
public sealed class AssetRequest : AsyncOperation
{
    /// <summary>The asset once the request is done; null before, and when there is none.</summary>
    public EngineObject? Asset { get; private set; }

    internal void Complete(EngineObject? asset)
    {
        Asset = asset;
        Progress = 1f;
        IsDone = true;
    }
}
