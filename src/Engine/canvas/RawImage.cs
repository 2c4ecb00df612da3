using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a whole texture; nothing without one.</summary>
public class RawImage : Graphic
{
    private Texture? _texture;

    public Texture? Texture
    {
        get => _texture;
        set => Set(ref _texture, value);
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
            pen.Quad(RectTransform.Rect, new Rect(0f, 0f, 1f, 1f), Color);
        }
    }
}
