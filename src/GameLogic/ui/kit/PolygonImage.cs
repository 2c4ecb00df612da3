using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>An image that takes touches only inside an outline, such as a country on a map.</summary>
public class PolygonImage : CImage, IPressHandler
{
    // The corners one after the other, in shares of the rectangle from its lower left corner.
    private Vector2[] m_Points = [];

    /// <summary>Raised as soon as the image is touched.</summary>
    public Signal onClickDown { get; } = new();

    public override bool Hits(Vector2 point)
    {
        if (m_Points.Length == 0)
        {
            return base.Hits(point);
        }
        Rect rect = RectTransform.Rect;
        Vector2 at = (point - rect.Min) / rect.Size;
        bool isInside = false;
        for (int i = 0, before = m_Points.Length - 1; i < m_Points.Length; before = i++)
        {
            (Vector2 a, Vector2 b) = (m_Points[before], m_Points[i]);
            if (a.Y > at.Y != b.Y > at.Y && at.X < a.X + (b.X - a.X) * (at.Y - a.Y) / (b.Y - a.Y))
            {
                isInside = !isInside;
            }
        }
        return isInside;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary)
        {
            onClickDown.Raise();
        }
    }
}
