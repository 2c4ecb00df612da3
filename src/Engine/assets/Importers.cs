namespace Velmora.Engine;

/// <summary>A file of the built content that is being made into an asset.</summary>
/// <param name="Key">Path without ending, as the game asks for it.</param>
/// <param name="Extension">The file's ending with its dot, lower case.</param>
/// <param name="Bytes">All of the file.</param>
public sealed record AssetFile(string Key, string Extension, byte[] Bytes);

/// <summary>Which function makes an asset out of a file, by the file's ending.</summary>
public static class Importers
{
    private static readonly Dictionary<string, Func<AssetFile, EngineObject>> s_byExtension = [];

    public static void Register(string extension, Func<AssetFile, EngineObject> import) => s_byExtension[extension] = import;

    /// <summary>The asset in the file, or null with a log line when the file is damaged or of an unknown kind.</summary>
    public static EngineObject? Import(AssetFile file)
    {
        if (!s_byExtension.TryGetValue(file.Extension, out Func<AssetFile, EngineObject>? import))
        {
            Log.Error($"'{file.Key}{file.Extension}': no importer for this kind of file.");
            return null;
        }
        try
        {
            EngineObject asset = import(file);
            asset.Name = file.Key[(file.Key.LastIndexOf('/') + 1)..];
            return asset;
        }
        catch (Exception failure)
        {
            Log.Error($"'{file.Key}{file.Extension}' cannot be read: {failure.Message}");
            return null;
        }
    }
}
