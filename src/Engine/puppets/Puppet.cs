using System.IO.Compression;

namespace Velmora.Engine;

/// <summary>A 2D figure with a skeleton: pictures that move with joints (cutout animation).</summary>
/// <param name="texture">All pictures of the figure.</param>
/// <param name="body">Where they are, from back to front, and how they move.</param>
public sealed class Puppet(Texture texture, Model body) : EngineObject, IAssetParts
{
    public Texture Texture { get; } = texture;

    public Model Body { get; } = body;

    public IEnumerable<EngineObject> Parts => [Texture];

    /// <summary>A puppet is a ZIP of "picture.png" and "body.model".</summary>
    internal static Puppet Read(AssetFile file)
    {
        using ZipArchive archive = new(new MemoryStream(file.Bytes));
        Model body = ModelFile.Read(file with { Bytes = Zip.Read(archive, "body.model") });
        Mesh flat = new(body.Mesh.Vertices, body.Mesh.Indices) { IsFlat = true };
        return new Puppet(Pictures.Decode(Zip.Read(archive, "picture.png")), new Model(flat) { Joints = body.Joints, Clips = body.Clips });
    }
}

/// <summary>A component that shows a puppet, on a canvas or in the world.</summary>
public interface IPuppetStage
{
    Puppet? Puppet { get; set; }

    /// <summary>How the puppet moves; null when there is none.</summary>
    PuppetMotion? Motion { get; }
}
