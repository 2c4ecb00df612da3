using System.IO.Compression;

namespace Velmora.Engine;

/// <summary>
/// Assets that came in one file: a pad of some bytes, then a ZIP archive. Its comment is the bundle's name, and its
/// entries are named by their project paths, "Assets/Resources/Textures/Sky.png".
/// While a bundle is open, assets that name others find them there first.
/// </summary>
public sealed class Bundle : EngineObject
{
    /// <summary>What comes before an asset's key in its project path.</summary>
    public const string Folder = "Assets/Resources/";

    private readonly ZipArchive _archive;
    private readonly Lock _lock = new();
    private readonly AssetStore _assets;

    private Bundle(ZipArchive archive)
    {
        _archive = archive;
        Name = archive.Comment;
        string[] files = [.. archive.Entries.Select(static entry => entry.FullName)];
        ScenePaths = Array.FindAll(files, static file => file.EndsWith(".scene", StringComparison.Ordinal));
        _assets = new AssetStore(files.Select(InFolder), Read);
        Resources.Bundles.Add(_assets);
    }

    /// <summary>The project paths of the scenes in the bundle, in its own order.</summary>
    public IReadOnlyList<string> ScenePaths { get; }

    /// <summary>Opens the bundle that begins at an offset of a file. Null, with a line in the log, when the file is missing or damaged.</summary>
    public static Bundle? Open(string path, int offset)
    {
        FilePart? file = null;
        try
        {
            file = new FilePart(path, offset);
            return file.Length > 0 ? new Bundle(new ZipArchive(file)) : throw new InvalidDataException("it ends before its archive begins.");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            file?.Dispose();
            Log.Error($"The bundle '{path}' cannot be opened: {failure.Message}");
            return null;
        }
    }

    /// <summary>The asset with this project path, or the part of it that is a T; null when there is none.</summary>
    public T? Load<T>(string path) where T : class => _assets.Load(KeyOf(path), typeof(T)) as T;

    public EngineObject? Load(string path) => _assets.Load(KeyOf(path), typeof(EngineObject));

    public AssetRequest LoadAsync(string path) => _assets.LoadAsync(KeyOf(path), typeof(EngineObject));

    /// <summary>Every T in the bundle, those inside its sheets and templates included.</summary>
    public T[] LoadAll<T>() where T : class => [.. _assets.LoadAll("", typeof(T)).Cast<T>()];

    /// <summary>Closes the bundle, and destroys what was loaded from it or leaves that to its holders.</summary>
    public void Unload(bool withAssets)
    {
        if (withAssets)
        {
            _assets.DestroyAll();
        }
        DestroyNow(this);
    }

    private protected override void TearDown()
    {
        Resources.Bundles.Remove(_assets);
        lock (_lock)
        {
            _archive.Dispose();
        }
    }

    private byte[] Read(string file)
    {
        lock (_lock)
        {
            return Zip.Read(_archive, _archive.GetEntry(Folder + file) is null ? file : Folder + file);
        }
    }

    private static string KeyOf(string path) => AssetStore.KeyOf(InFolder(path));

    private static string InFolder(string path) => path.StartsWith(Folder, StringComparison.Ordinal) ? path[Folder.Length..] : path;
}
