using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>Shows the middle of a picture of any shape, as much as fills its own.</summary>
public class CPhotoImage : CRawImage
{
    protected override void Paint(CanvasPen pen)
    {
        if (Texture != null)
        {
            Vector2 shown = RectTransform.Size / new Vector2(Texture.Width, Texture.Height);
            shown /= MathF.Max(shown.X, shown.Y);
            pen.Begin(Texture);
            pen.Quad(RectTransform.Rect, new Rect((1f - shown.X) / 2f, (1f - shown.Y) / 2f, shown.X, shown.Y), Color);
        }
    }
}
