namespace GameLogic.UI;

/// <summary>The bands in which panels lie over each other. In four of them the panel shown last is in front.</summary>
public static class Depth
{
    public const short DEEP_HIGHEST = 32767;
    public const short DEEP_HIGHER = 27767;
    public const short DEEP_HIGH = 25767;
    public const short DEEP_GUIDE = 22767;
    public const short DEEP_MIDDLE = 0;
    public const short DEEP_LOW = -12768;
    public const short DEEP_LOWEST = -32768;
}
