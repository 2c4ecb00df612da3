namespace Launch;

/// <summary>What is settled when the game is built, as "name=value" lines of the text "Local/Config/Build".</summary>
public static class BuildSettings
{
    private static Dictionary<string, string>? s_values;

    /// <summary>The setting of that name, or an empty text.</summary>
    public static string Get(string name) => (s_values ??= Read()).GetValueOrDefault(name, "");

    private static Dictionary<string, string> Read()
    {
        Dictionary<string, string> values = [];
        TextAsset? settings = Resources.Load<TextAsset>(LocalDefine.Config + "Build");
        foreach (string line in settings == null ? [] : settings.Text.Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line.Split('=', 2) is [string name, string value])
            {
                values[name] = value;
            }
        }
        return values;
    }
}
