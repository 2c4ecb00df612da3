using Velmora.Engine;

namespace Velmora.Content;

internal static class WholeAsset
{
    /// <summary>Loads an asset with all that it names. Scenes and pieces do so only when their objects are made.</summary>
    public static EngineObject? Load(string key)
    {
        EngineObject? asset = Resources.Load(key);
        (asset as SceneAsset)?.MakeObjects();
        (asset as Piece)?.MakeObject();
        return asset;
    }
}
