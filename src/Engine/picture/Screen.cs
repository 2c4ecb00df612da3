namespace Velmora.Engine;

/// <summary>How large the game's picture can be on a display, and how often a second it changes.</summary>
public record struct DisplayMode(int Width, int Height, int RefreshRate)
{
    public override readonly string ToString() => $"{Width} x {Height} @ {RefreshRate}Hz";
}

/// <summary>
/// The screen as the game knows it: its own picture, always 9:16, wherever and however large the window shows it.
/// </summary>
public static class Screen
{
    private static Vector2Int s_shown = new(1080, 1920);
    private static Vector2Int s_most = new(int.MaxValue, int.MaxValue);

    /// <summary>How many pixels the picture is drawn with.</summary>
    public static Vector2Int Size { get; internal set; } = s_shown;

    /// <summary>The largest picture that there is room for on the display on which the game began.</summary>
    public static DisplayMode DisplayMode { get; internal set; } = new(1080, 1920, 60);

    /// <summary>The part of the picture that nothing covers, in its pixels: all of it.</summary>
    public static Rect SafeArea => new(0f, 0f, Size.X, Size.Y);

    /// <summary>
    /// How finely the world is seen: less lets bodies be coarse earlier. Where there is no graphics card it also is the share of the
    /// picture's width and height that the world is drawn with; texts and panels stay sharp.
    /// </summary>
    public static float Sharpness { get; set; } = 1f;

    /// <summary>Limits the pixels that the picture is drawn with. The window stays as it is; it never gets more than it shows.</summary>
    public static void SetResolution(int width, int height)
    {
        s_most = new Vector2Int(Math.Max(width, 1), Math.Max(height, 1));
        Measure();
    }

    /// <summary>The largest 9:16 picture that fits into a rectangle of pixels.</summary>
    internal static Vector2Int Fit(int width, int height) =>
        width * 16L > height * 9L ? new((height * 9 + 8) / 16, height) : new(width, (width * 16 + 4) / 9);

    /// <summary>Takes over what the host found out about its window.</summary>
    internal static void Set(Vector2Int shown)
    {
        s_shown = shown;
        Measure();
    }

    private static void Measure()
    {
        float share = MathF.Min(1f, MathF.Min((float)s_most.X / s_shown.X, (float)s_most.Y / s_shown.Y));
        Size = new Vector2Int(Math.Max((int)(s_shown.X * share + 0.5f), 1), Math.Max((int)(s_shown.Y * share + 0.5f), 1));
    }
}
