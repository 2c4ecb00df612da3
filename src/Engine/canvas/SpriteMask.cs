using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Shows the elements below it through a sprite, stretched over its rectangle: a round picture, for one. Touches know
/// only the rectangle. Elements with a material of their own are cut at the rectangle alone.
/// </summary>
public class SpriteMask : RectMask
{
    [NotCopied]
    private readonly Material _look = new("masked");
    private Sprite? _sprite;

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            _sprite = value;
            Transform.Changed();
        }
    }

    /// <summary>What draws the masked elements; null without a sprite.</summary>
    internal Material? Look(Matrix3x2 toPixels)
    {
        if (_sprite == null || !Matrix3x2.Invert(toPixels, out Matrix3x2 fromPixels))
        {
            return null;
        }
        Rect area = ((RectTransform)Transform).Rect, uv = _sprite.Uv(new Rect(0f, 0f, _sprite.Size.X, _sprite.Size.Y));
        Vector2 scale = uv.Size / area.Size * new Vector2(1f, -1f);
        Matrix3x2 toSprite = fromPixels * Matrix3x2.CreateTranslation(-area.X, -area.YMax) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(uv.Min);
        _look.SetTexture("_Mask", _sprite.Texture);
        _look.SetVector("_MaskU", new Vector4(toSprite.M11, toSprite.M21, toSprite.M31, 0f));
        _look.SetVector("_MaskV", new Vector4(toSprite.M12, toSprite.M22, toSprite.M32, 0f));
        return _look;
    }
}
