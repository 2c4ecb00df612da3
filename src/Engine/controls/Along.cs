using System.Numerics;

namespace Velmora.Engine;

/// <summary>Places the moving parts of bars along an axis, in shares of what lies around them.</summary>
internal static class Along
{
    /// <summary>Stretches the element from one share to another.</summary>
    public static void Span(this RectTransform element, int axis, float from, float to)
    {
        element.AnchorMin = element.AnchorMin.WithElement(axis, from);
        element.AnchorMax = element.AnchorMax.WithElement(axis, to);
        element.SizeDelta = element.SizeDelta.WithElement(axis, 0f);
        element.AnchoredPosition = element.AnchoredPosition.WithElement(axis, 0f);
    }

    /// <summary>Puts the element's pivot at a share; its size stays.</summary>
    public static void Stand(this RectTransform element, int axis, float at)
    {
        element.AnchorMin = element.AnchorMin.WithElement(axis, at);
        element.AnchorMax = element.AnchorMax.WithElement(axis, at);
        element.AnchoredPosition = element.AnchoredPosition.WithElement(axis, 0f);
    }
}
