using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>
/// Files that become assets when they are first asked for, and are shared from then on.
/// One store holds the packaged content; each open bundle has its own.
/// </summary>
internal sealed class AssetStore
{
    // A part that is in use keeps the whole asset, so that unloading the unused never leads to a second copy.
    private static readonly ConditionalWeakTable<EngineObject, EngineObject> s_wholes = [];

    private readonly Dictionary<string, string> _files = [];
    private readonly Func<string, byte[]> _read;
    private readonly Dictionary<string, EngineObject> _loaded = [];
    private readonly Dictionary<string, WeakReference<EngineObject>> _letGo = [];
    private readonly Dictionary<string, EngineObject> _given = [];
    private readonly Dictionary<string, List<(AssetRequest Request, Type Type)>> _awaited = [];
    private readonly HashSet<string> _importing = [];

    // A damaged file is logged once; from then on it counts as missing.
    private readonly HashSet<string> _damaged = [];

    /// <param name="files">Paths with "/" between folders. Their keys are the paths without the last ending.</param>
    /// <param name="read">Gives all of a file; called on any thread.</param>
    public AssetStore(IEnumerable<string> files, Func<string, byte[]> read)
    {
        _read = read;
        foreach (string file in files)
        {
            _files[KeyOf(file)] = file;
        }
    }

    /// <summary>"Textures/Sky.png" has the key "Textures/Sky".</summary>
    public static string KeyOf(string file)
    {
        int dot = file.LastIndexOf('.');
        return dot > file.LastIndexOf('/') ? file[..dot] : file;
    }

    /// <summary>Whether a background thread can load the asset.</summary>
    public bool CanLoadAside(string key) => _files.TryGetValue(key, out string? path) && Importers.WorksAnywhere(Path.GetExtension(path));

    public bool Has(string key) => _files.ContainsKey(key) || _given.ContainsKey(key);

    public bool IsEmpty => _files.Count == 0;

    public EngineObject? Load(string key, Type type) => Part(Main(key), type);

    /// <summary>Everything of the type in the asset with this key. Where the key is a folder, in all assets there; the empty key means the whole store.</summary>
    public IEnumerable<EngineObject> LoadAll(string key, Type type)
    {
        IEnumerable<EngineObject?> mains = Has(key)
            ? [Main(key)]
            : _files.Keys.Where(candidate => key == "" || candidate.StartsWith(key + "/", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToArray().Select(Main);
        return mains.SelectMany(main => Parts(main, type));
    }

    public AssetRequest LoadAsync(string key, Type type)
    {
        AssetRequest request = new();
        EngineObject? ready = Loaded(key);
        if (ready != null)
        {
            request.Complete(Part(ready, type));
        }
        else if (!_files.ContainsKey(key) || _damaged.Contains(key))
        {
            request.Complete(null);
        }
        else if (_awaited.TryGetValue(key, out List<(AssetRequest, Type)>? waiting))
        {
            waiting.Add((request, type));
        }
        else
        {
            _awaited[key] = [(request, type)];
            Fetch(key);
        }
        return request;
    }

    /// <summary>Returns this asset for the key instead of loading the file, until the asset is destroyed.</summary>
    public void Give(string key, EngineObject asset) => _given[key] = asset;

    /// <summary>Destroys everything that was loaded from here. What is still awaited will not come.</summary>
    public void DestroyAll()
    {
        foreach ((AssetRequest request, _) in _awaited.Values.SelectMany(static waiting => waiting).ToArray())
        {
            request.Complete(null);
        }
        _awaited.Clear();
        // Something else may still use what was released.
        foreach (string key in _letGo.Keys.ToArray())
        {
            Loaded(key);
        }
        foreach (EngineObject asset in _loaded.Values)
        {
            foreach (EngineObject part in (asset as IAssetParts)?.Parts ?? [])
            {
                EngineObject.DestroyNow(part);
            }
            EngineObject.DestroyNow(asset);
        }
        _loaded.Clear();
    }

    /// <summary>Stops keeping an asset, which stays for as long as something else uses it; false when this store does not have it.</summary>
    public bool LetGo(EngineObject asset)
    {
        foreach ((string key, EngineObject loaded) in _loaded)
        {
            if (ReferenceEquals(loaded, asset))
            {
                _letGo[key] = new WeakReference<EngineObject>(asset);
                return _loaded.Remove(key);
            }
        }
        return false;
    }

    /// <summary>Stops keeping anything.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void LetGoOfAll()
    {
        foreach ((string key, EngineObject asset) in _loaded)
        {
            _letGo[key] = new WeakReference<EngineObject>(asset);
        }
        _loaded.Clear();
    }

    /// <summary>The asset itself, or its first part of the type.</summary>
    public static EngineObject? Part(EngineObject? main, Type type) => main != null && type.IsInstanceOfType(main) ? main : Parts(main, type).FirstOrDefault();

    private static IEnumerable<EngineObject> Parts(EngineObject? main, Type type)
    {
        if (main == null)
        {
            return [];
        }
        if (type.IsInstanceOfType(main))
        {
            return [main];
        }
        IEnumerable<EngineObject> parts = main is SceneObject template ? template.Components : (main as IAssetParts)?.Parts ?? [];
        return parts.Where(type.IsInstanceOfType);
    }

    private EngineObject? Loaded(string key)
    {
        if (_given.TryGetValue(key, out EngineObject? asset) && asset != null)
        {
            return asset;
        }
        if (_letGo.Remove(key, out WeakReference<EngineObject>? weak) && weak.TryGetTarget(out asset))
        {
            _loaded[key] = asset;
        }
        return _loaded.TryGetValue(key, out asset) && asset != null ? asset : null;
    }

    private EngineObject? Main(string key)
    {
        EngineObject? ready = Loaded(key);
        if (ready != null)
        {
            return ready;
        }
        if (!_files.TryGetValue(key, out string? path) || _damaged.Contains(key))
        {
            return null;
        }
        return Keep(key, Read(key, path) is { } file ? Import(file) : null);
    }

    private void Fetch(string key)
    {
        string path = _files[key];
        Background.Run(() =>
        {
            AssetFile? file = Read(key, path);
            if (file is null || Importers.WorksAnywhere(file.Extension))
            {
                EngineObject? asset = file is null ? null : Importers.Import(file);
                MainThread.Post(() => Arrive(key, () => asset));
            }
            else
            {
                string[] named = Preload.In(file);
                MainThread.Post(() => Preload.LoadFirst(named, () => Arrive(key, () => Import(file))));
            }
        });
    }

    private void Arrive(string key, Func<EngineObject?> make)
    {
        if (!_awaited.Remove(key, out List<(AssetRequest Request, Type Type)>? waiting))
        {
            return;
        }
        // A synchronous load may have finished first.
        EngineObject? asset = Loaded(key);
        if (asset == null)
        {
            asset = Keep(key, make());
        }
        foreach ((AssetRequest request, Type type) in waiting)
        {
            request.Complete(Part(asset, type));
        }
    }

    private AssetFile? Read(string key, string path)
    {
        try
        {
            return new AssetFile(key, Path.GetExtension(path).ToLowerInvariant(), _read(path));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException or ObjectDisposedException)
        {
            new ContentPlace(path, 0).Report($"it cannot be read: {failure.Message}");
            return null;
        }
    }

    private EngineObject? Import(AssetFile file)
    {
        if (!_importing.Add(file.Key))
        {
            file.At().Report("it needs itself.");
            return null;
        }
        try
        {
            return Importers.Import(file);
        }
        finally
        {
            _importing.Remove(file.Key);
        }
    }

    private EngineObject? Keep(string key, EngineObject? asset)
    {
        if (asset == null)
        {
            _damaged.Add(key);
        }
        else
        {
            _loaded[key] = asset;
            foreach (EngineObject part in (asset as IAssetParts)?.Parts ?? [])
            {
                s_wholes.AddOrUpdate(part, asset);
            }
        }
        return asset;
    }
}
