namespace Velmora.Engine;

/// <summary>An asset that is being loaded in the background.</summary>
public sealed class AssetRequest : AsyncOperation
{
    /// <summary>The asset once the request is done; null before, and when there is none.</summary>
    public EngineObject? Asset { get; private set; }

    private Action<EngineObject?>? _then;

    internal void Complete(EngineObject? asset)
    {
        Asset = asset;
        Progress = 1f;
        IsDone = true;
        _then?.Invoke(asset);
    }

    /// <summary>Calls this with the asset once it is there, always in a later frame.</summary>
    internal void Then(Action<EngineObject?> call)
    {
        if (IsDone)
        {
            MainThread.Post(() => call(Asset));
        }
        else
        {
            _then = call;
        }
    }
}
