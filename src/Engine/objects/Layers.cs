namespace Velmora.Engine;

/// <summary>The layers that objects are sorted into, for cameras and physics questions. A layer's number is its place in the list.</summary>
public static class Layers
{
    private static readonly string[] s_names =
    [
        "Default", "TransparentFX", "Ignore Raycast", "Water", "UI", "HideUI", "Player", "Monster",
        "Partner", "Tile", "Postprocessing", "Effect", "NPC", "Building", "Hide",
    ];

    public const int Default = 0;
    public const int UI = 4;
    public const int HideUI = 5;
    public const int Tile = 9;

    public const int Everything = -1;

    /// <summary>The number of the layer with this name, or -1.</summary>
    public static int Number(string name) => Array.IndexOf(s_names, name);

    /// <summary>The name of the layer with this number, or an empty text.</summary>
    public static string Name(int number) => number >= 0 && number < s_names.Length ? s_names[number] : "";

    /// <summary>The mask in which exactly these layers are set.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        int mask = 0;
        foreach (string name in names)
        {
            mask |= Number(name) is >= 0 and int number ? 1 << number : 0;
        }
        return mask;
    }
}
