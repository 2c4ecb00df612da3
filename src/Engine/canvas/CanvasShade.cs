using System.Numerics;

namespace Velmora.Engine;

/// <summary>What elements inherit from those above them: whether touches reach them, tint, grey, offset and scale.</summary>
internal record struct CanvasShade(float ScaleFactor)
{
    /// <summary>Whether the nearest raycaster lets touches through to the elements.</summary>
    public bool IsReached { get; set; }

    /// <summary>Whether a group above lets touches through.</summary>
    public bool IsPassed { get; set; }

    /// <summary>What all colours are multiplied with.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Whether all is drawn without colour.</summary>
    public bool IsGrey { get; set; }

    /// <summary>Moves what is drawn, in pixels. Touches go by the elements' own places.</summary>
    public Matrix3x2 Warp { get; private set; } = Matrix3x2.Identity;

    /// <summary>Draws everything in another size, the pixel in its middle staying where it is.</summary>
    public void Scale(float scale, Vector2 middle) => Warp = Matrix3x2.CreateScale(scale, middle) * Warp;

    public void Fade(float alpha) => Tint = Tint with { A = Tint.A * alpha };
}
