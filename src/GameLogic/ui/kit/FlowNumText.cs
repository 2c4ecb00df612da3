using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>A number that rises from its place and fades, as what was gained or lost.</summary>
public class FlowNumText : NumText
{
    private const float SECONDS = 0.8f;

    private Tween m_rising;

    /// <summary>How far the number rises.</summary>
    public float Height = 120f;

    /// <summary>Shows a number and calls back when it has gone.</summary>
    public void Flow(long number, Action? ended = null)
    {
        m_rising.Kill(complete: true);
        Number = number;
        Color = Color.WithAlpha(1f);
        Vector3 start = Transform.LocalPosition;
        m_rising = Transform.LocalMoveTo(start + new Vector3(0f, Height, 0f), SECONDS).OnComplete(() =>
        {
            Transform.LocalPosition = start;
            ended?.Invoke();
        });
        this.AlphaTo(0f, SECONDS).SetEase(Ease.InQuad);
    }
}
