namespace Velmora.Content;

/// <summary>Under which keys the game finds what lies in the folders of content/.</summary>
public static class Keys
{
    private static readonly (string Folder, string Key)[] s_folders =
    [
        ("local/", "Local/"),
        ("tables/", "Config/Xml/"),
        ("panels/", "Prefabs/UI/UIPanel/"),
        ("subpanels/", "Prefabs/UI/SubPanel/"),
        ("icons/", "Prefabs/UI/UIAtlas/"),
        ("textures/", "Textures/"),
        ("scripts/", "Config/Lua/"),
        ("scenes/", "Scenes/"),
        ("shaders/", "Shaders/"),
    ];

    /// <summary>The key of a source: its path without the ending, after the folder's own rule.</summary>
    public static string Of(string source)
    {
        string path = source[..^Path.GetExtension(source).Length];
        if (path.Split('/') is ["texts", string language, .. string[] rest])
        {
            return $"Languages/{language}/Language/{string.Join('/', rest)}";
        }
        foreach ((string folder, string key) in s_folders)
        {
            if (path.StartsWith(folder, StringComparison.Ordinal))
            {
                return key + path[folder.Length..];
            }
        }
        return path;
    }
}
