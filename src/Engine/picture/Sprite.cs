using System.Numerics;

namespace Velmora.Engine;

/// <summary>A part of a texture, in pixels from its lower left corner, with the border that keeps its size when it is stretched.</summary>
public sealed class Sprite(Texture texture, Rect area, Vector4 border = default) : EngineObject
{
    public Texture Texture { get; } = texture;

    public Rect Area { get; } = area;

    /// <summary>The sheet on which the sprite is found by its name, or null.</summary>
    public SpriteSheet? Sheet { get; internal set; }

    /// <summary>Left, bottom, right and top border in pixels; zero for a sprite that stretches as a whole.</summary>
    public Vector4 Border { get; } = border;

    public Vector2 Size => Area.Size;

    /// <summary>Where a part of the sprite, in pixels from its lower left corner, lies in the texture: 0..1, v growing downward.</summary>
    public Rect Uv(Rect part) => new(
        (Area.X + part.X) / Texture.Width,
        1f - (Area.Y + part.YMax) / Texture.Height,
        part.Width / Texture.Width,
        part.Height / Texture.Height);
}
