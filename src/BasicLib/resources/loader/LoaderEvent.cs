namespace Velmora.BasicLib.Loader;

/// <summary>The events of loaders and of their queue.</summary>
public static class LoaderEvent
{
    /// <summary>Carries the progress as a float, 0 to the loader's weight, and the loader. From a queue: 0 to 1, and the running loader.</summary>
    public const int PROGRESS_EVENT_PROGRESS = 96001;

    /// <summary>Carries the loader; from a queue nothing.</summary>
    public const int PROGRESS_EVENT_COMPLETE = 96002;

    /// <summary>Carries the loader and its path. A queue never raises it.</summary>
    public const int PROGRESS_EVENT_ERROR = 96003;
}
