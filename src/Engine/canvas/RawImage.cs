using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a whole texture; nothing without one.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;
    private Rect _part = new(0f, 0f, 1f, 1f);

    public Texture? Texture
    {
        get => _texture;
        set => Set(ref _texture, value);
    }

    /// <summary>The part of the texture that is shown, 0..1 from its lower left corner.</summary>
    public Rect Part
    {
        get => _part;
        set => Set(ref _part, value);
    }

    public void SetNativeSize()
    {
        if (_texture != null)
        {
            RectTransform.Size = new Vector2(_texture.Width, _texture.Height);
        }
    }

    protected internal override void Paint(CanvasPen pen)
    {
        if (_texture != null)
        {
            pen.Begin(_texture);
            pen.Quad(RectTransform.Rect, new Rect(_part.X, 1f - _part.YMax, _part.Width, _part.Height), Color);
        }
    }
}
