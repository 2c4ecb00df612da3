namespace GameLogic.UI;

/// <summary>The sorting layers of canvases. Their numbers lie further apart than any two depths, so that one number orders all panels.</summary>
public static class GameLayerSortDefine
{
    public const string LAYER_DEFAULT = "Default";
    public const string LAYER_LOWEST = "Lowest";
    public const string LAYER_LOWER = "Lower";
    public const string LAYER_LOW = "Low";
    public const string LAYER_NORMAL = "Normal";
    public const string LAYER_HIGH = "High";
    public const string LAYER_HIGHER = "Higher";
    public const string LAYER_HIGHEST = "Highest";

    public const int LAYER_DEFAULT_INT = 0;
    public const int LAYER_LOWEST_INT = 268435455;
    public const int LAYER_LOWER_INT = 2 * LAYER_LOWEST_INT;
    public const int LAYER_LOW_INT = 3 * LAYER_LOWEST_INT;
    public const int LAYER_NORMAL_INT = 4 * LAYER_LOWEST_INT;
    public const int LAYER_HIGH_INT = 5 * LAYER_LOWEST_INT;
    public const int LAYER_HIGHER_INT = 6 * LAYER_LOWEST_INT;
    public const int LAYER_HIGHEST_INT = 7 * LAYER_LOWEST_INT;

    /// <summary>The number of a layer; a name that is none counts as "Default".</summary>
    public static int NameToLayer(string? name) => name switch
    {
        LAYER_LOWEST => LAYER_LOWEST_INT,
        LAYER_LOWER => LAYER_LOWER_INT,
        LAYER_LOW => LAYER_LOW_INT,
        LAYER_NORMAL => LAYER_NORMAL_INT,
        LAYER_HIGH => LAYER_HIGH_INT,
        LAYER_HIGHER => LAYER_HIGHER_INT,
        LAYER_HIGHEST => LAYER_HIGHEST_INT,
        _ => LAYER_DEFAULT_INT,
    };
}
