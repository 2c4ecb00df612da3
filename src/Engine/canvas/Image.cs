using System.Numerics;

namespace Velmora.Engine;

/// <summary>The direction in which a partly filled image grows.</summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,

    /// <summary>Like a clock's hand, from the top.</summary>
    Clockwise,
    CounterClockwise,
}

/// <summary>Shows a sprite, or plain colour without one. A sprite with a border keeps its corners when it is stretched.</summary>
public class Image : Graphic
{
    private Sprite? _sprite;
    private Sprite? _overrideSprite;
    private float _fillAmount = 1f;
    private FillDirection _fillDirection;
    private bool _keepsAspect;
    private bool _isGrey;

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    /// <summary>Shown instead of <see cref="Sprite"/> while there is one.</summary>
    public Sprite? OverrideSprite
    {
        get => _overrideSprite;
        set => Set(ref _overrideSprite, value);
    }

    /// <summary>How much of the image is shown, 0 to 1.</summary>
    public float FillAmount
    {
        get => _fillAmount;
        set => Set(ref _fillAmount, Maths.Clamp01(value));
    }

    public FillDirection FillDirection
    {
        get => _fillDirection;
        set => Set(ref _fillDirection, value);
    }

    /// <summary>Whether the sprite keeps its proportions in the middle of the rectangle.</summary>
    public bool KeepsAspect
    {
        get => _keepsAspect;
        set => Set(ref _keepsAspect, value);
    }

    /// <summary>Whether the image is drawn without colour.</summary>
    public bool IsGrey
    {
        get => _isGrey;
        set => Set(ref _isGrey, value);
    }

    private Sprite? Shown => _overrideSprite != null ? _overrideSprite : _sprite;

    protected internal override void Paint(CanvasPen pen)
    {
        Sprite? sprite = Shown;
        pen.Begin(sprite == null ? null : sprite.Texture, _isGrey);
        Rect area = RectTransform.Rect;
        if (sprite == null)
        {
            Part(pen, area, area, default);
        }
        else if (sprite.Border == Vector4.Zero)
        {
            area = _keepsAspect ? Fitted(area, sprite.Size) : area;
            Part(pen, area, area, sprite.Uv(new Rect(0f, 0f, sprite.Size.X, sprite.Size.Y)));
        }
        else
        {
            Sliced(pen, area, sprite);
        }
    }

    private void Sliced(CanvasPen pen, Rect area, Sprite sprite)
    {
        (Vector2 size, Vector4 border) = (sprite.Size, sprite.Border);
        // Where the rectangle is too small for both borders, they share it.
        Vector2 squeeze = Vector2.Min(Vector2.One, area.Size / Vector2.Max(new Vector2(border.X + border.Z, border.Y + border.W), new Vector2(1e-3f)));
        ReadOnlySpan<float> x = [area.X, area.X + border.X * squeeze.X, area.XMax - border.Z * squeeze.X, area.XMax];
        ReadOnlySpan<float> y = [area.Y, area.Y + border.Y * squeeze.Y, area.YMax - border.W * squeeze.Y, area.YMax];
        ReadOnlySpan<float> u = [0f, border.X, size.X - border.Z, size.X];
        ReadOnlySpan<float> v = [0f, border.Y, size.Y - border.W, size.Y];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect part = new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part is { Width: > 0f, Height: > 0f })
                {
                    Part(pen, area, part, sprite.Uv(new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row])));
                }
            }
        }
    }

    /// <summary>Draws what the fill leaves of a part of the image.</summary>
    private void Part(CanvasPen pen, Rect all, Rect part, Rect uv)
    {
        if (_fillAmount >= 1f)
        {
            pen.Quad(part, uv, Color);
            return;
        }
        if (_fillDirection >= FillDirection.Clockwise)
        {
            RadialFill.Paint(pen, all, part, uv, Color, _fillAmount, _fillDirection == FillDirection.CounterClockwise);
            return;
        }
        Vector2 filled = all.Size * _fillAmount;
        Rect left = part.Intersect(_fillDirection switch
        {
            FillDirection.Right => all with { Width = filled.X },
            FillDirection.Left => all with { X = all.XMax - filled.X, Width = filled.X },
            FillDirection.Up => all with { Height = filled.Y },
            _ => all with { Y = all.YMax - filled.Y, Height = filled.Y },
        });
        if (left is { Width: > 0f, Height: > 0f })
        {
            Vector2 scale = uv.Size / part.Size;
            pen.Quad(left, new Rect(uv.X + (left.X - part.X) * scale.X, uv.Y + (part.YMax - left.YMax) * scale.Y, left.Width * scale.X, left.Height * scale.Y), Color);
        }
    }

    private static Rect Fitted(Rect area, Vector2 size)
    {
        size *= MathF.Min(area.Width / size.X, area.Height / size.Y);
        return new Rect(area.Center.X - size.X / 2f, area.Center.Y - size.Y / 2f, size.X, size.Y);
    }
}
