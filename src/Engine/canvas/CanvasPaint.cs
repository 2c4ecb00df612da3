using System.Numerics;

namespace Velmora.Engine;

/// <summary>What a mask does to the elements below it: a rectangle of pixels that clips them, and a material for those without their own.</summary>
internal record struct CanvasWindow(Rect? Clip, Material? Look);

/// <summary>The picture of one canvas and what can be touched on it, kept until something on it changes.</summary>
internal sealed class CanvasPaint(Canvas canvas)
{
    private static readonly CanvasPen s_pen = new();

    private readonly List<(Graphic Graphic, Rect? Clip)> _targets = [];
    private readonly List<(Canvas Canvas, CanvasShade Shade)> _below = [];
    private CanvasShade _shade;
    private bool _needsPaint = true;
    private bool _isLaidOutByParent;

    public CanvasMesh Mesh { get; } = new();

    public List<CanvasDraw> Draws { get; } = [];

    /// <summary>Child canvases that are drawn separately.</summary>
    public List<(Canvas Canvas, CanvasShade Shade)> Below => _below;

    public bool NeedsLayout { get; private set; } = true;

    /// <summary>How many pixels of the picture a unit of the canvas takes.</summary>
    public float ScaleFactor => _shade.ScaleFactor;

    /// <summary>Something on the canvas is different from what was drawn last.</summary>
    public void Changed()
    {
        _needsPaint = true;
        NeedsLayout = true;
        Canvases.Changed();
        if (_isLaidOutByParent && canvas.Transform.Parent != null)
        {
            canvas.Transform.Parent.Changed();
        }
    }

    /// <summary>Brings all layout on the canvas up to date and listens to each of its elements from now on.</summary>
    public void Arrange()
    {
        NeedsLayout = false;
        _isLaidOutByParent = canvas.Transform.Parent != null && Layout.Controls(canvas.Transform.Parent);
        Adopt(canvas.Transform, _isLaidOutByParent);
    }

    /// <summary>Draws the canvas anew where anything has changed.</summary>
    public void Refresh(CanvasShade shade)
    {
        if (!_needsPaint && shade == _shade)
        {
            return;
        }
        _needsPaint = false;
        _shade = shade;
        _targets.Clear();
        _below.Clear();
        s_pen.ScaleFactor = shade.ScaleFactor;
        Draw(canvas.Transform, shade, default);
        s_pen.Finish(Mesh, Draws);
    }

    /// <summary>Adds the elements that a touch at this pixel hits, topmost first.</summary>
    public void Hit(Vector2 pixel, List<Graphic> found)
    {
        for (int i = _targets.Count - 1; i >= 0; i--)
        {
            (Graphic graphic, Rect? clip) = _targets[i];
            if (clip is { } area && !area.Contains(pixel))
            {
                continue;
            }
            if (Matrix3x2.Invert(CanvasSpace.ToPixels(graphic.Transform, _shade.ScaleFactor), out Matrix3x2 fromPixels)
                && Hits(graphic, Vector2.Transform(pixel, fromPixels)))
            {
                found.Add(graphic);
            }
        }
    }

    private static bool Hits(Graphic graphic, Vector2 point)
    {
        try
        {
            return graphic.Hits(point);
        }
        catch (Exception failure)
        {
            Callback.Report(graphic, failure);
            return false;
        }
    }

    private void Adopt(Transform at, bool isLaidOut)
    {
        if (at is RectTransform rect)
        {
            rect.Viewer = this;
            if (!isLaidOut && Layout.Controls(at))
            {
                Layout.Arrange(rect);
            }
        }
        // Reading the position arms Transform.Changed again; without it the next move goes unnoticed.
        _ = at.Version;
        bool laysOut = Layout.Controls(at);
        for (int i = 0; i < at.ChildCount; i++)
        {
            Transform child = at.GetChild(i);
            if (child.SceneObject.ActiveSelf && CanvasOf(child) == null)
            {
                Adopt(child, laysOut);
            }
        }
    }

    private void Draw(Transform at, CanvasShade shade, CanvasWindow window)
    {
        if (at.SceneObject.Layer == Layers.HideUI)
        {
            return;
        }
        Matrix3x2 toPixels = CanvasSpace.ToPixels(at, shade.ScaleFactor);
        if (MathF.Abs(toPixels.GetDeterminant()) < 1e-9f)
        {
            return;
        }
        CanvasWindow inner = window;
        foreach (Component component in at.SceneObject.AllComponents)
        {
            switch (component)
            {
                case CanvasGroup { IsActiveAndEnabled: true } group:
                    shade.Fade(group.Alpha);
                    shade.IsPassed |= !group.BlocksTouches;
                    break;
                case Control control:
                    control.Shade(ref shade, toPixels);
                    break;
                case Raycaster raycaster:
                    shade.IsReached = raycaster.Enabled;
                    break;
                case Canvas { Enabled: false }:
                    return;
                case RectMask { IsActiveAndEnabled: true } mask:
                    Rect area = Cover(((RectTransform)at).Rect, toPixels);
                    inner.Clip = window.Clip is { } outer ? outer.Intersect(area) : area;
                    inner.Look = mask is SpriteMask shape ? shape.Look(toPixels) : window.Look;
                    break;
            }
        }
        foreach (Component component in at.SceneObject.AllComponents)
        {
            if (component is Graphic { IsActiveAndEnabled: true } graphic)
            {
                Draw(graphic, shade, toPixels, window);
            }
        }
        for (int i = 0; i < at.ChildCount; i++)
        {
            Transform child = at.GetChild(i);
            if (!child.SceneObject.ActiveSelf)
            {
                continue;
            }
            Canvas? below = CanvasOf(child);
            if (below != null)
            {
                _below.Add((below, shade));
            }
            else
            {
                Draw(child, shade, inner);
            }
        }
    }

    private void Draw(Graphic graphic, CanvasShade shade, Matrix3x2 toPixels, CanvasWindow window)
    {
        if (shade.IsReached && !shade.IsPassed && graphic.IsRaycastTarget)
        {
            _targets.Add((graphic, window.Clip));
        }
        shade.Fade(graphic.Presence);
        if (shade.Tint.A > 0f && graphic.Color.A > 0f)
        {
            s_pen.ToPixels = toPixels * shade.Warp;
            s_pen.Tint = shade.Tint;
            s_pen.Clip = window.Clip;
            // The ordinary look has one setting, which travels with the vertices: so grey images too are drawn in one go with others, and masked.
            Material? look = graphic.Material;
            bool isOrdinary = look == null || look.Shader == "canvas";
            s_pen.IsGrey = shade.IsGrey || (look != null && isOrdinary && look.GetFloat("_Gray") > 0f);
            s_pen.Material = isOrdinary ? window.Look : look;
            Callback.Run(graphic, static graphic => ((Graphic)graphic).Paint(s_pen));
            s_pen.End();
        }
    }

    /// <summary>The element's own canvas, if it is drawn separately.</summary>
    private static Canvas? CanvasOf(Transform at)
    {
        Canvas? canvas = at.SceneObject.GetComponent<Canvas>();
        return canvas != null && canvas.OverrideSorting && canvas.IsActiveAndEnabled ? canvas : null;
    }

    /// <summary>The smallest upright rectangle of pixels around a rectangle of an element's own space.</summary>
    private static Rect Cover(Rect rect, Matrix3x2 toPixels)
    {
        Vector2 a = Vector2.Transform(rect.Min, toPixels), b = Vector2.Transform(rect.Max, toPixels);
        Vector2 c = Vector2.Transform(new Vector2(rect.X, rect.YMax), toPixels), d = Vector2.Transform(new Vector2(rect.XMax, rect.Y), toPixels);
        return Rect.FromMinMax(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
