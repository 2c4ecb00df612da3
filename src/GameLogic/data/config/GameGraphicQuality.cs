namespace GameLogic.Data;

public static class GameGraphicQuality
{
    public const int LOW_QUALITY = 0;
    public const int MIDDLE_QUALITY = 1;
    public const int HIGH_QUALITY = 2;
}
