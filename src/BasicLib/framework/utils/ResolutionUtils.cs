using System.Numerics;

namespace Velmora.BasicLib.Utils;

/// <summary>How many pixels the game is drawn with: those of the display, within the limit of a quality level.</summary>
public static class ResolutionUtils
{
    private static Vector2 s_currentResolution;
    private static Vector2 s_originalResolution;
    private static Vector2 m_lowResolution;
    private static Vector2 m_middleResolution;
    private static Vector2 m_highResolution;

    /// <summary>The size for which the screens were designed.</summary>
    public static Vector2 s_standardResolution { get; private set; }

    public static Vector2 Standard => s_standardResolution;

    public static Vector2 Current => s_currentResolution;

    /// <summary>What the display offers, asked for once.</summary>
    public static Vector2 Original
    {
        get
        {
            if (s_originalResolution == default)
            {
                DisplayMode display = Screen.DisplayMode;
                s_originalResolution = Define.IsAndroid || Define.IsIphone ? new Vector2(display.Width, display.Height) : Screen.Size;
                LogUtils.Log("Original Resolution = ", display.ToString(), "  width = ", Screen.Size.X.ToString(), "  height = ", Screen.Size.Y.ToString(), "  safeArea = ", Screen.SafeArea.ToString());
            }
            return s_originalResolution;
        }
    }

    /// <summary>Whether the picture is no wider than the design, so that the screens fill its width; else they fill its height.</summary>
    public static bool WidthOrHeightMatch { get; private set; }

    private static float WindowAspect => (float)Screen.Size.X / Screen.Size.Y;

    /// <summary>Sets the design's size and the limits of the three levels; comes before everything else.</summary>
    public static void SetResolution(Vector2 standard, Vector2 lowResolution, Vector2 middleResolution, Vector2 highResolution)
    {
        s_standardResolution = standard;
        m_lowResolution = lowResolution;
        m_middleResolution = middleResolution;
        m_highResolution = highResolution;
    }

    public static void UseLowResolution() => AdjustResolution(m_lowResolution);

    public static void UseMiddleResolution() => AdjustResolution(m_middleResolution);

    public static void UseHighResolution() => AdjustResolution(m_highResolution);

    /// <summary>Draws with as many pixels as the display has, or as fit into the limit in the same proportions.</summary>
    public static void AdjustResolution(Vector2 limit)
    {
        s_currentResolution = Fit(Original, limit);
        Screen.SetResolution((int)s_currentResolution.X, (int)s_currentResolution.Y);
        WidthOrHeightMatch = Aspect(s_currentResolution) <= Aspect(s_standardResolution);
        LogUtils.Log("CurrentResolution = ", StringUtils.ToStringNonAlloc(s_currentResolution), " Match = ", StringUtils.ToStringNonAlloc(WidthOrHeightMatch));
    }

    public static void InitUiCamera(Camera? uiCamera)
    {
        if (uiCamera != null)
        {
            uiCamera.OrthographicSize = Aspect(s_currentResolution) >= Aspect(s_standardResolution)
                ? s_standardResolution.Y / s_currentResolution.Y
                : s_standardResolution.X / s_currentResolution.X;
        }
    }

    /// <summary>The orthographic size at which the design fills the window, at 100 pixels a unit.</summary>
    public static float AdjustOrthographicSize() =>
        Screen.Size.Y / 100f * 0.5f * (WindowAspect > Aspect(s_standardResolution) ? s_standardResolution.X / Screen.Size.X : s_standardResolution.Y / Screen.Size.Y);

    /// <summary>The vertical field of view that gives the window this horizontal one, both in degrees.</summary>
    public static float AdjustPerspective(float horizontalFoV) =>
        2f * MathF.Atan(MathF.Tan(horizontalFoV / 2f * Maths.DegToRad) / WindowAspect) * Maths.RadToDeg;

    /// <summary>Whether the window is wider than the resolution in use.</summary>
    public static bool CanvasMatchMode() => WindowAspect > Aspect(s_currentResolution);

    private static Vector2 Fit(Vector2 size, Vector2 limit)
    {
        if (size.X <= limit.X && size.Y <= limit.Y)
        {
            return size;
        }
        float aspect = Aspect(size);
        return aspect > Aspect(limit) ? new Vector2(limit.X, limit.X / aspect) : new Vector2(aspect * limit.Y, limit.Y);
    }

    private static float Aspect(Vector2 size) => size.X / size.Y;
}
