using System.Numerics;

namespace GameLogic.Screens;

/// <summary>The hint beside the hand. It is as large as its text needs, stays in the picture, and covers nothing that has to be touched.</summary>
internal sealed class GuideTip(RectTransform box, CTextMesh text)
{
    private const float EDGE = 36f;
    private const float GAP = 24f;
    private const float PADDING = 20f;

    /// <summary>By how much a text is made narrower at a time.</summary>
    private const float STEP = 12f;

    private readonly float m_height = box.Size.Y;

    /// <summary>Shows a hint. All places are measured from the middle of the picture.</summary>
    /// <param name="hint">The text.</param>
    /// <param name="picture">All that can be seen.</param>
    /// <param name="target">The control that the hint is about.</param>
    /// <param name="hand">The width that the hand beside the target's middle needs.</param>
    /// <param name="button">The other control that may be touched.</param>
    public void Show(string hint, Rect picture, Rect target, float hand, Rect button)
    {
        bool isLeft = target.Center.X < 0f;
        // Beside a wide control there is no room; above or below it the hand needs none.
        float distance = target.Width / 2f < hand ? hand : 0f, start = target.Center.X + (isLeft ? distance : -distance);
        float room = (isLeft ? picture.XMax - start : start - picture.X) - EDGE;
        AlignType corner = isLeft ? AlignType.LeftTop : AlignType.RightTop;
        text.text = hint;
        UGUIUtility.SetAlignStyle(text.RectTransform, corner, corner, new Vector2(isLeft ? PADDING : -PADDING, 0f));
        float wanted = text.PreferredWidth + 2f * PADDING, width = MathF.Min(wanted, room), height = m_height;
        text.Wraps = wanted > room;
        // Several lines are read from the left, wherever they stand.
        text.Alignment = isLeft || text.Wraps ? Align.Left : Align.Right;
        text.RectTransform.SizeDelta = new Vector2(width - 2f * PADDING, height);
        if (text.Wraps)
        {
            width = EvenLines(width - 2f * PADDING) + 2f * PADDING;
            height = MathF.Max(height, text.PreferredHeight + 2f * PADDING);
            text.RectTransform.SizeDelta = new Vector2(width - 2f * PADDING, height);
        }
        box.SizeDelta = new Vector2(width, height);
        // The finger's tip is on the control's middle, and the hand below it.
        Rect pointing = new(isLeft ? target.Center.X : target.Center.X - hand, target.Center.Y - hand, hand, hand);
        float top = FindTop(new Rect(isLeft ? start : start - width, target.Center.Y, width, height), picture, [target, button, pointing]);
        UGUIUtility.SetAlignStyle(box, corner, AlignType.Center, new Vector2(start, top));
        UGUIUtility.SetActive(box, true);
    }

    /// <summary>Makes the text as narrow as it can be with as many lines, so that no single word is left for the last one. Returns its width.</summary>
    private float EvenLines(float width)
    {
        float height = text.PreferredHeight;
        for (float narrower = width - STEP; narrower > 0f; narrower -= STEP)
        {
            text.RectTransform.SizeDelta = text.RectTransform.SizeDelta with { X = narrower };
            if (text.PreferredHeight > height)
            {
                break;
            }
            width = narrower;
        }
        text.RectTransform.SizeDelta = text.RectTransform.SizeDelta with { X = width };
        return width;
    }

    /// <summary>The upper edge that is nearest to the wanted one, the rectangle's y, and leaves free what is taken.</summary>
    private static float FindTop(Rect tip, Rect picture, Rect[] taken)
    {
        float lowest = picture.Y + EDGE + tip.Height, highest = picture.YMax - EDGE;
        return taken.SelectMany(other => (float[])[other.Y - GAP, other.YMax + GAP + tip.Height])
            .Prepend(tip.Y)
            .Select(top => Math.Clamp(top, lowest, highest))
            .OrderBy(top => MathF.Abs(top - tip.Y))
            .FirstOrDefault(top => !Array.Exists(taken, other => other.Overlaps(tip with { Y = top - tip.Height })), Math.Clamp(tip.Y, lowest, highest));
    }
}
