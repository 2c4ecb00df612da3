namespace Velmora.Engine;

/// <summary>The bands into which canvases are sorted, from back to front. Within a band their order decides.</summary>
public static class SortingLayers
{
    private static readonly string[] s_names = ["Default", "Lowest", "Lower", "Low", "Normal", "High", "Higher", "Highest"];

    /// <summary>The band's place from back to front, or -1 for a name that is none.</summary>
    public static int Number(string name) => Array.IndexOf(s_names, name);

    /// <summary>Of two places in the order, the greater is drawn in front.</summary>
    internal static long Place(string layer, int order) => ((long)Number(layer) << 32) + order;
}
