using System.Numerics;

namespace GameLogic.UI;

/// <summary>Shows a whole number. When it changes, the text counts there and pops.</summary>
public class TextTweener : Component
{
    private Tween m_tweenerValue;
    private Tween m_tweenerScale;
    private long m_currentValue;
    private long m_endValue;

    public CTextMesh? text { get; set; }

    /// <summary>Seconds of a count.</summary>
    public float valueTime { get; set; } = 0.5f;

    /// <summary>Seconds of a pop.</summary>
    public float scaleTime { get; set; } = 0.5f;

    /// <summary>What the text's size is more than 1 during a pop.</summary>
    public Curve scaleCurve { get; set; } = new();

    /// <summary>Shows a number at once.</summary>
    public void SetValue(long endValue)
    {
        // Otherwise the count would write its own number over this one.
        m_tweenerValue.Kill();
        m_endValue = endValue;
        Show(endValue);
    }

    /// <summary>Counts to a number.</summary>
    /// <param name="delay">Seconds until the text pops.</param>
    public void SetTweenValue(long endValue, float delay)
    {
        if (endValue == m_endValue)
        {
            return;
        }
        m_endValue = endValue;
        Count();
        if (m_tweenerScale.IsActive)
        {
            m_tweenerScale.Restart();
        }
        else
        {
            m_tweenerScale = Tween.Count(0f, 1f, scaleTime, Pop).SetDelay(delay).OwnedBy(this);
        }
    }

    private void Count()
    {
        // A part of the way instead of the number itself: a float cannot hold large amounts of gold.
        long start = m_currentValue, end = m_endValue;
        m_tweenerValue.Kill();
        m_tweenerValue = Tween.Count(0f, 1f, valueTime, part => Show(part >= 1f ? end : start + (long)((end - start) * (double)part))).OwnedBy(this);
    }

    private void Show(long value)
    {
        m_currentValue = value;
        if (text != null)
        {
            text.text = StringUtils.ToStringNonAlloc(value);
        }
    }

    private void Pop(float part)
    {
        if (text != null)
        {
            text.Transform.LocalScale = new Vector3(1f + scaleCurve.Evaluate(part));
        }
    }
}
