namespace Velmora.BasicLib.Tests;

/// <summary>A started library on a device whose id is known.</summary>
internal sealed class SavingGame : IDisposable
{
    public const string DeviceId = "my-sofa";

    /// <param name="home">The folder that the game writes to; none gives a fresh one.</param>
    public SavingGame(string? home = null)
    {
        Host = new HeadlessHost(home: home);
        Log = new LibraryLog();
        Directory.CreateDirectory(Folders.Persistent);
        File.WriteAllText($"{Folders.Persistent}/device-id", DeviceId);
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        AppManager.Ins.Load();
        // Makes the save folder.
        _ = SaveManager.Ins;
        Log.Take();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    /// <summary>The path of a save file.</summary>
    public static string PathOf(string name) => $"{Folders.Persistent}/AssetBundle/cache/{name}";

    /// <summary>Saves a storage under the name "save" and loads it again.</summary>
    public static T Reload<T>(T storage) where T : class, IStorage
    {
        storage.storagePath = "save";
        storage.SetDataDirty();
        SaveManager.Ins.SaveDirtyMainThread();
        return SaveManager.Ins.Load<T>("save")!;
    }

    public void Dispose() => Host.Dispose();
}
