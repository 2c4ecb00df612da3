using System.Numerics;

namespace Velmora.Engine;

/// <summary>Makes its element as large as its content wants to be, along the axes that are switched on.</summary>
public class SizeFitter : Component, ILayoutController
{
    private bool _fitsWidth;
    private bool _fitsHeight;

    public bool FitsWidth
    {
        get => _fitsWidth;
        set
        {
            _fitsWidth = value;
            Transform.Changed();
        }
    }

    public bool FitsHeight
    {
        get => _fitsHeight;
        set
        {
            _fitsHeight = value;
            Transform.Changed();
        }
    }

    public void Arrange(int axis)
    {
        if (axis == 0 ? _fitsWidth : _fitsHeight)
        {
            RectTransform rect = (RectTransform)Transform;
            rect.Size = rect.Size.WithElement(axis, Layout.Measure(rect, axis).Preferred);
        }
    }
}
