namespace Velmora.Engine;

/// <summary>The game's picture as the game knows it. The window shows it as large as it fits.</summary>
public static class Screen
{
    /// <summary>How many pixels the picture is drawn with.</summary>
    public static Vector2Int Size { get; set; } = new(1080, 1920);
}
