namespace Velmora.Engine;

/// <summary>Says how large its element wants to be, over what its content says. A negative length says nothing.</summary>
public class LayoutElement : Component
{
    private float _minWidth = -1f, _minHeight = -1f, _preferredWidth = -1f, _preferredHeight = -1f, _flexibleWidth = -1f, _flexibleHeight = -1f;
    private bool _ignoresLayout;

    public float MinWidth
    {
        get => _minWidth;
        set => Set(ref _minWidth, value);
    }

    public float MinHeight
    {
        get => _minHeight;
        set => Set(ref _minHeight, value);
    }

    public float PreferredWidth
    {
        get => _preferredWidth;
        set => Set(ref _preferredWidth, value);
    }

    public float PreferredHeight
    {
        get => _preferredHeight;
        set => Set(ref _preferredHeight, value);
    }

    /// <summary>The element's share of the width that is left over.</summary>
    public float FlexibleWidth
    {
        get => _flexibleWidth;
        set => Set(ref _flexibleWidth, value);
    }

    /// <summary>The element's share of the height that is left over.</summary>
    public float FlexibleHeight
    {
        get => _flexibleHeight;
        set => Set(ref _flexibleHeight, value);
    }

    /// <summary>Whether layout groups leave the element alone.</summary>
    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set => Set(ref _ignoresLayout, value);
    }

    internal LayoutLength Apply(LayoutLength measured, int axis)
    {
        (float min, float preferred, float flexible) = axis == 0
            ? (_minWidth, _preferredWidth, _flexibleWidth)
            : (_minHeight, _preferredHeight, _flexibleHeight);
        min = min >= 0f ? min : preferred >= 0f ? MathF.Min(measured.Min, preferred) : measured.Min;
        return new LayoutLength(min, MathF.Max(min, preferred >= 0f ? preferred : measured.Preferred), flexible >= 0f ? flexible : measured.Flexible);
    }

    private void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Transform.Changed();
        }
    }
}
