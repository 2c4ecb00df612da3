using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>
/// Covers the screen but for a hole or two, through which one sees and touches what lies below. Points are measured
/// from the image's middle. Without a texture the cover is plain colour.
/// </summary>
public class HoleImage : CRawImage
{
    /// <summary>The middle that stands for no hole.</summary>
    public static readonly Vector2 VECTOR2_MAX = new(99999f);

    [NotCopied]
    private readonly Material m_look = new("hole");

    private Vector2 mvCirclePoint = VECTOR2_MAX;
    private Vector2 mvCirclePoint1 = VECTOR2_MAX;
    private float mfRadius;
    private float mfWidth;
    private float mfHeight;
    private float mfWidth1;
    private float mfHeight1;

    /// <summary>A round hole in place of all others.</summary>
    public void SetHole(Vector2 vPoint, float fRadius)
    {
        SetHoleRect(vPoint, 0f, 0f);
        mfRadius = MathF.Max(fRadius, 0.01f);
        Vector2 size = RectTransform.Size;
        float aspect = size.X == 0f || size.Y == 0f ? 1f : size.Y / size.X;
        m_look.SetKeyword("UI_CIRCLEORRECT", true);
        m_look.SetVector("_Circle", new Vector4(vPoint / size + new Vector2(0.5f), mfRadius / size.Y, aspect));
    }

    /// <summary>A rectangular hole in place of all others.</summary>
    public void SetHoleRect(Vector2 vPoint, float fw, float fh) => SetHoleRect(vPoint, fw, fh, VECTOR2_MAX, 0f, 0f);

    /// <summary>Two rectangular holes.</summary>
    public void SetHoleRect(Vector2 vPoint, float fw, float fh, Vector2 vPoint1, float fw1, float fh1)
    {
        mfRadius = 0f;
        (mvCirclePoint, mfWidth, mfHeight) = (vPoint, fw, fh);
        (mvCirclePoint1, mfWidth1, mfHeight1) = (vPoint1, fw1, fh1);
        m_look.SetKeyword("UI_CIRCLEORRECT", false);
        m_look.SetVector("_Circle", Share(vPoint, new Vector2(fw, fh)));
        m_look.SetVector("_Circle1", Share(vPoint1, new Vector2(fw1, fh1)));
        Material = m_look;
    }

    public override bool Hits(Vector2 point)
    {
        Vector2 at = point - RectTransform.Rect.Center;
        bool isInHole = mfRadius > 0f
            ? Vector2.Distance(at, mvCirclePoint) < mfRadius
            : IsIn(at, mvCirclePoint, mfWidth, mfHeight) || IsIn(at, mvCirclePoint1, mfWidth1, mfHeight1);
        return !isInHole && base.Hits(point);
    }

    protected override void Paint(CanvasPen pen)
    {
        pen.Begin(Texture);
        pen.Quad(RectTransform.Rect, new Rect(0f, 0f, 1f, 1f), Color);
    }

    private static bool IsIn(Vector2 at, Vector2 middle, float width, float height) =>
        width > 0f && MathF.Abs(at.X - middle.X) <= width / 2f && MathF.Abs(at.Y - middle.Y) <= height / 2f;

    /// <summary>Left, bottom, right and top of a hole in shares of the image.</summary>
    private Vector4 Share(Vector2 middle, Vector2 size)
    {
        Vector2 min = (middle - size / 2f) / RectTransform.Size + new Vector2(0.5f);
        return new Vector4(min, min.X + size.X / RectTransform.Size.X, min.Y + size.Y / RectTransform.Size.Y);
    }
}
