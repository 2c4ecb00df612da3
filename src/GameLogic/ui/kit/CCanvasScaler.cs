using System.Numerics;

namespace GameLogic.UI.Kit;

public class CCanvasScaler : CanvasScaler
{
    private const float LeastLength = 0.00001f;

    /// <summary>The size that the user interface is laid out for; no side is ever quite zero.</summary>
    public Vector2 referenceResolution
    {
        get => ReferenceResolution;
        set => ReferenceResolution = new Vector2(AwayFromZero(value.X), AwayFromZero(value.Y));
    }

    /// <summary>Applies the settings at once.</summary>
    public void ForceScale() => Handle();

    private static float AwayFromZero(float length) =>
        MathF.Abs(length) >= LeastLength ? length : length < 0f ? -LeastLength : LeastLength;
}
