using System.Text;
using System.Xml;

namespace Velmora.Engine;

/// <summary>A file of the built content that is being made into an asset.</summary>
/// <param name="Key">Path without ending, as the game asks for it.</param>
/// <param name="Extension">The file's ending with its dot, lower case.</param>
/// <param name="Bytes">All of the file.</param>
public sealed record AssetFile(string Key, string Extension, byte[] Bytes)
{
    /// <summary>A line of the file, or the whole, to report what is wrong there.</summary>
    public ContentPlace At(int line = 0) => new(Key + Extension, line);
}

/// <summary>Which function makes an asset out of a file, by the file's ending. A new kind of asset is a line in this table.</summary>
internal static class Importers
{
    private static readonly Dictionary<string, Func<AssetFile, EngineObject>> s_anywhere = new()
    {
        [".txt"] = static file => new TextAsset(file.Bytes),
        [".csv"] = static file => new TextAsset(file.Bytes),
        [".png"] = Pictures.ReadTexture,
        [".sheet"] = Pictures.ReadSheet,
        [".piece"] = static file => new Piece(Element.Read(file)),
        [".tree"] = TreeReader.Read,
        [".model"] = ModelFile.Read,
        [".puppet"] = Puppet.Read,
        [".qoa"] = SoundFile.Read,
        [".manifest"] = static file => new BundleManifest(new TextAsset(file.Bytes).Text),
    };

    // These load other assets or create components, which only the main thread may do.
    private static readonly Dictionary<string, Func<AssetFile, EngineObject>> s_onMainThread = new()
    {
        [".material"] = static file => MaterialReader.Read(Element.Read(file)),
        [".scene"] = static file => new SceneAsset(Element.Read(file)),
        [".variants"] = static file => MaterialReader.ReadVariants(Element.Read(file)),
        [".xml"] = static file => TemplateBuilder.Build(Element.Read(file)),
    };

    /// <summary>Whether a background thread may make this kind of asset.</summary>
    public static bool WorksAnywhere(string extension) => s_anywhere.ContainsKey(extension);

    /// <summary>A template from its text.</summary>
    public static SceneObject Template(string name, string xml) => (SceneObject)Import(new AssetFile(name, ".xml", Encoding.UTF8.GetBytes(xml)))!;

    /// <summary>The asset in the file, or null with a log line when the file is damaged or of an unknown kind.</summary>
    public static EngineObject? Import(AssetFile file)
    {
        if ((s_anywhere.GetValueOrDefault(file.Extension) ?? s_onMainThread.GetValueOrDefault(file.Extension)) is not { } import)
        {
            file.At().Report("there is no importer for this kind of file.");
            return null;
        }
        try
        {
            EngineObject asset = import(file);
            asset.Name = file.Key[(file.Key.LastIndexOf('/') + 1)..];
            return asset;
        }
        catch (XmlException failure)
        {
            file.At(failure.LineNumber).Report(failure.Message);
            return null;
        }
        catch (Exception failure)
        {
            file.At().Report($"it cannot be read: {failure.Message}");
            return null;
        }
    }
}
