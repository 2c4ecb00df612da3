using System.Numerics;

namespace Velmora.Engine;

public enum ScaleMode
{
    /// <summary>A unit of the canvas is a pixel.</summary>
    ConstantPixelSize,

    /// <summary>The canvas keeps the reference size, whatever the picture's.</summary>
    ScaleWithScreenSize,
}

/// <summary>Decides how many pixels a unit of the top canvas takes.</summary>
public class CanvasScaler : Component
{
    public ScaleMode Mode { get; set; } = ScaleMode.ScaleWithScreenSize;

    /// <summary>The size that the user interface is laid out for.</summary>
    public Vector2 ReferenceResolution { get; set; } = new(1080f, 1920f);

    /// <summary>Which side keeps its reference length: 0 the width, 1 the height, between them a mixture.</summary>
    public float Match { get; set; }

    /// <summary>Applies the settings at once. The canvas does so by itself whenever the picture's size changes.</summary>
    public virtual void Handle()
    {
        Canvas? canvas = GetComponent<Canvas>();
        if (canvas != null)
        {
            Vector2 ratio = Screen.Size / ReferenceResolution;
            canvas.ScaleFactor = Mode == ScaleMode.ConstantPixelSize ? 1f : MathF.Pow(ratio.X, 1f - Match) * MathF.Pow(ratio.Y, Match);
        }
    }

    protected override void OnEnable() => Handle();
}
