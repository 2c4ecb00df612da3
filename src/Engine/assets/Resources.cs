namespace Velmora.Engine;

/// <summary>
/// The packaged content by key: a file's path below the content folder without its ending, in exact letters.
/// Loaded assets are shared. What is missing or damaged gives null, never an exception. For the main thread.
/// </summary>
public static class Resources
{
    /// <summary>The file in which the content build keeps what it made, and by which the folder is known.</summary>
    public const string BuildRecord = ".built";

    private static string? s_folder;
    private static AssetStore? s_store;

    /// <summary>Where the packaged content lies. Setting it forgets what was loaded.</summary>
    public static string Folder
    {
        get => s_folder ??= FindFolder();
        set => (s_folder, s_store) = (value, null);
    }

    /// <summary>Whether there is no packaged content at all. The log says then how to come by it.</summary>
    public static bool IsEmpty => Store.IsEmpty;

    private static AssetStore Store => s_store ??= OpenFolder(Folder);

    /// <summary>The asset with this key, or the part of it that is a T: the component of a template, a sprite of a sheet.</summary>
    public static T? Load<T>(string key) where T : class => Store.Load(key, typeof(T)) as T;

    public static EngineObject? Load(string key) => Store.Load(key, typeof(EngineObject));

    /// <summary>Every T that the asset with this key consists of. Where the key is a folder, of all assets in it.</summary>
    public static T[] LoadAll<T>(string key) where T : class => [.. Store.LoadAll(key, typeof(T)).Cast<T>()];

    /// <summary>Like <see cref="Load{T}"/>, but on a background thread where the kind of asset allows it.</summary>
    public static AssetRequest LoadAsync<T>(string key) where T : class => Store.LoadAsync(key, typeof(T));

    public static AssetRequest LoadAsync(string key) => Store.LoadAsync(key, typeof(EngineObject));

    /// <summary>Returns this asset for the key instead of the packaged one, until the asset is destroyed.</summary>
    public static void Give(string key, EngineObject asset) => Store.Give(key, asset);

    /// <summary>Destroys an asset that was loaded from here or from a bundle. The next load reads it anew.</summary>
    public static void Unload(EngineObject? asset)
    {
        EngineObject? whole = asset is Component component ? component.SceneObject : asset;
        if (whole != null)
        {
            LetGo(whole);
            EngineObject.DestroyNow(whole);
        }
    }

    /// <summary>Stops keeping an asset that was loaded from here or from a bundle; it stays for as long as something else uses it.</summary>
    public static void LetGo(EngineObject asset) => AllStores().Any(store => store.LetGo(asset));

    /// <summary>Unloads every asset that is no longer referenced. Slow, so meant for scene changes.</summary>
    public static void UnloadUnused()
    {
        foreach (AssetStore store in AllStores())
        {
            store.LetGoOfAll();
        }
        GC.Collect();
    }

    /// <summary>What a load that asks for a T finds in this asset: the asset itself, or its first part that is a T.</summary>
    public static T? Part<T>(EngineObject? asset) where T : class => AssetStore.Part(asset, typeof(T)) as T;

    /// <summary>The stores of the open bundles, the newest last.</summary>
    internal static List<AssetStore> Bundles { get; } = [];

    /// <summary>What an asset finds when it names another one: that of an open bundle, the newest first, else the packaged one.</summary>
    internal static EngineObject? Find(string key, Type type) => StoreOf(key).Load(key, type);

    /// <inheritdoc cref="Find"/>
    internal static AssetRequest FindAsync(string key, Type type) => StoreOf(key).LoadAsync(key, type);

    /// <summary>Begins to load an asset that another one is going to name; null when only the main thread can load it.</summary>
    internal static AssetRequest? Prefetch(string key) =>
        (Bundles.FindLast(bundle => bundle.Has(key)) ?? Store) is var store && store.CanLoadAside(key) ? store.LoadAsync(key, typeof(EngineObject)) : null;

    /// <summary>Raised with the key whenever one asset looks for another. Whoever packs bundles learns from it what belongs together.</summary>
    internal static event Action<string>? Named;

    private static AssetStore StoreOf(string key)
    {
        Named?.Invoke(key);
        return Bundles.FindLast(bundle => bundle.Has(key)) ?? Store;
    }

    private static IEnumerable<AssetStore> AllStores() => Bundles.Append(Store);

    private static AssetStore OpenFolder(string folder)
    {
        if (!Directory.Exists(folder))
        {
            Log.Error("There is no packaged content beside the program. Building src/Desktop prepares it.");
            return new AssetStore([], static _ => []);
        }
        IEnumerable<string> files = Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));
        return new AssetStore(files, file => File.ReadAllBytes(Path.Combine(folder, file)));
    }

    /// <summary>"content" beside the program; on a machine that builds the game, the one above it that all programs share.</summary>
    private static string FindFolder()
    {
        string nearest = Path.Combine(AppContext.BaseDirectory, "content");
        for (DirectoryInfo? at = new(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            string candidate = Path.Combine(at.FullName, "content");
            if (File.Exists(Path.Combine(candidate, BuildRecord)))
            {
                return candidate;
            }
        }
        return nearest;
    }
}
