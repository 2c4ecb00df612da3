using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Draws the elements below it. The topmost canvas covers the picture. One below it that overrides its sorting is drawn
/// separately, in front of or behind others by layer and order, and is not cut by the masks it stands in.
/// </summary>
public sealed class Canvas : Component
{
    private bool _overridesSorting;
    private string _sortingLayer = "Default";
    private int _sortingOrder;
    private float _scaleFactor = 1f;

    public Canvas() => Paint = new CanvasPaint(this);

    /// <summary>Whether the canvas is sorted by its own layer and order instead of its place in the canvas above.</summary>
    public bool OverrideSorting
    {
        get => _overridesSorting;
        set
        {
            if (_overridesSorting != value)
            {
                _overridesSorting = value;
                SortingChanged();
            }
        }
    }

    /// <summary>The name of the canvas's band, see <see cref="SortingLayers"/>.</summary>
    public string SortingLayer
    {
        get => _sortingLayer;
        set
        {
            if (SortingLayers.Number(value) < 0)
            {
                Log.Warning($"Canvas '{Name}': '{value}' is no sorting layer.");
            }
            else if (_sortingLayer != value)
            {
                _sortingLayer = value;
                SortingChanged();
            }
        }
    }

    /// <summary>The place within the sorting layer; the greater, the further in front.</summary>
    public int SortingOrder
    {
        get => _sortingOrder;
        set
        {
            if (_sortingOrder != value)
            {
                _sortingOrder = value;
                SortingChanged();
            }
        }
    }

    /// <summary>The only camera that draws the canvas; null for every one that sees the layer "UI".</summary>
    public Camera? WorldCamera { get; set; }

    /// <summary>How many pixels of the picture a unit of this canvas takes. Counts on the topmost canvas only.</summary>
    public float ScaleFactor
    {
        get => _scaleFactor;
        set
        {
            _scaleFactor = value;
            Fit();
        }
    }

    /// <summary>The canvas above this one, or null.</summary>
    public Canvas? Above => Transform.Parent == null ? null : Transform.Parent.GetComponentInParent<Canvas>();

    internal CanvasPaint Paint { get; }

    /// <summary>Whether the canvas has a picture of its own instead of standing in that of the canvas above.</summary>
    internal bool IsDrawnForItself => _overridesSorting || Above == null;

    /// <summary>Greater numbers are drawn in front.</summary>
    internal long Place => SortingLayers.Place(_sortingLayer, _sortingOrder);

    /// <summary>Makes the topmost canvas cover the whole picture, its middle at the world's origin.</summary>
    internal void Fit()
    {
        if (Transform is RectTransform rect && Above == null)
        {
            rect.Pivot = new Vector2(0.5f);
            rect.Size = Screen.Size / new Vector2(_scaleFactor);
            rect.SetPlace(Vector3.Zero, Quaternion.Identity);
        }
    }

    protected override void OnEnable()
    {
        Canvases.Add(this);
        Fit();
        SortingChanged();
    }

    protected override void OnDisable()
    {
        Canvases.Remove(this);
        SortingChanged();
    }

    protected override void OnDestroy() => DestroyNow(Paint.Mesh);

    private void SortingChanged()
    {
        Transform.Changed();
        // The parent canvas has to add this one to its picture, or to remove it.
        if (Transform.Parent != null)
        {
            Transform.Parent.Changed();
        }
    }
}
