namespace Velmora.Engine;

/// <summary>How long something wants to be along an axis: at least, best, and its share of what is left over.</summary>
public record struct LayoutLength(float Min, float Preferred, float Flexible = 0f);

/// <summary>A component that knows how large its element wants to be. Axis 0 is the width, 1 the height.</summary>
public interface ILayoutMeasured
{
    LayoutLength Measure(int axis);
}

/// <summary>A component that places its element or those below it. Widths are settled before heights, which may depend on them.</summary>
public interface ILayoutController
{
    void Arrange(int axis);
}

/// <summary>
/// Layout on demand. Canvases arrange what changed on them before each picture; asking here gives the numbers at once.
/// </summary>
public static class Layout
{
    /// <summary>The element's minimum, preferred and flexible length. Without an <see cref="ILayoutMeasured"/> it keeps its present one.</summary>
    public static LayoutLength Measure(RectTransform element, int axis) => Measure(element, axis, expands: false);

    internal static LayoutLength Measure(RectTransform element, int axis, bool expands)
    {
        LayoutLength measured = default;
        LayoutElement? wish = null;
        bool isMeasured = false;
        foreach (Component component in element.SceneObject.AllComponents)
        {
            if (component is LayoutElement { Enabled: true } found)
            {
                wish = found;
            }
            else if (component is ILayoutMeasured source && component.Enabled)
            {
                LayoutLength length = source.Measure(axis);
                measured = new LayoutLength(
                    MathF.Max(measured.Min, length.Min), MathF.Max(measured.Preferred, length.Preferred), MathF.Max(measured.Flexible, length.Flexible));
                isMeasured = true;
            }
        }
        // A flexible element must not report the stretched size as its preferred one, or it could never shrink.
        if (!isMeasured && !expands && !(wish != null && wish.Apply(default, axis).Flexible > 0f))
        {
            float size = element.Size[axis];
            measured = new LayoutLength(size, size);
        }
        return wish == null ? measured : wish.Apply(measured, axis);
    }

    public static float PreferredWidth(RectTransform element) => Measure(element, 0).Preferred;

    public static float PreferredHeight(RectTransform element) => Measure(element, 1).Preferred;

    /// <summary>Arranges the element and all that is laid out below it inside this call.</summary>
    public static void Arrange(RectTransform element)
    {
        Arrange(element, 0);
        Arrange(element, 1);
    }

    internal static bool Controls(Transform element)
    {
        foreach (Component component in element.SceneObject.AllComponents)
        {
            if (component is ILayoutController && component.Enabled)
            {
                return true;
            }
        }
        return false;
    }

    private static bool Arrange(Transform element, int axis, bool isOwnSize)
    {
        bool isController = false;
        foreach (Component component in element.SceneObject.AllComponents)
        {
            if (component is ILayoutController controller && component.Enabled && component is SizeFitter == isOwnSize)
            {
                controller.Arrange(axis);
                isController = true;
            }
        }
        return isController;
    }

    private static void Arrange(Transform element, int axis)
    {
        // The element's own size comes before the places of those who share it.
        bool isController = Arrange(element, axis, isOwnSize: true) | Arrange(element, axis, isOwnSize: false);
        for (int i = 0; isController && i < element.ChildCount; i++)
        {
            if (element.GetChild(i).SceneObject.ActiveSelf)
            {
                Arrange(element.GetChild(i), axis);
            }
        }
    }
}
