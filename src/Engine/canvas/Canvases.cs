using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>All canvases together: their layout, their order from back to front, and what lies under a point.</summary>
public static class Canvases
{
    private const int MostLayoutPasses = 8;

    private static readonly List<Canvas> s_all = [];
    private static readonly List<Canvas> s_shown = [];
    private static Vector2Int s_screenSize;
    private static bool s_isChanged;

    /// <summary>Brings the layout of all canvases up to date inside this call; otherwise it happens before the next picture.</summary>
    public static void UpdateLayout()
    {
        if (s_screenSize != Screen.Size)
        {
            s_screenSize = Screen.Size;
            // The scale has changed, so glyphs of the old size are useless.
            GlyphAtlas.Clear();
            FitAll();
        }
        // Arranging elements can request another layout; repeat until a pass changes nothing.
        bool isSettled = !s_isChanged;
        for (int pass = 0; !isSettled && pass < MostLayoutPasses; pass++)
        {
            isSettled = true;
            for (int i = 0; i < s_all.Count; i++)
            {
                if (s_all[i].Paint.NeedsLayout && s_all[i].IsDrawnForItself)
                {
                    s_all[i].Paint.Arrange();
                    isSettled = false;
                }
            }
        }
    }

    /// <summary>The topmost element that a touch at this pixel of the picture would hit, or null.</summary>
    public static Graphic? Under(Vector2 pixel)
    {
        using Scratch<Graphic> found = Scratch<Graphic>.Take();
        Under(pixel, found.Items);
        return found.Items.Count > 0 ? found.Items[0] : null;
    }

    /// <summary>Adds all elements that lie under this pixel of the picture and take touches, topmost first.</summary>
    public static void Under(Vector2 pixel, List<Graphic> found)
    {
        Refresh();
        for (int i = s_shown.Count - 1; i >= 0; i--)
        {
            s_shown[i].Paint.Hit(pixel, found);
        }
    }

    /// <summary>All canvases that can be seen, drawn up to date, from back to front.</summary>
    internal static ReadOnlySpan<Canvas> Shown
    {
        get
        {
            Refresh();
            return CollectionsMarshal.AsSpan(s_shown);
        }
    }

    /// <summary>Whether nothing above an element of the user interface was put away, and the canvas with whose picture it is drawn.</summary>
    internal static bool IsShown(Transform element, out Canvas? canvas)
    {
        canvas = null;
        for (Transform? at = element; at != null; at = at.Parent)
        {
            if (at.SceneObject.Layer == Layers.HideUI)
            {
                return false;
            }
            Canvas? found = at.SceneObject.GetComponent<Canvas>();
            if (canvas == null && found != null && found.IsDrawnForItself)
            {
                canvas = found;
            }
        }
        return true;
    }

    internal static void Changed() => s_isChanged = true;

    internal static void Add(Canvas canvas)
    {
        s_all.Add(canvas);
        Changed();
    }

    internal static void Remove(Canvas canvas)
    {
        s_all.Remove(canvas);
        Changed();
    }

    private static void Refresh()
    {
        UpdateLayout();
        if (!s_isChanged)
        {
            return;
        }
        PaintAll();
        if (GlyphAtlas.IsFull)
        {
            GlyphAtlas.Clear();
            RepaintAll();
            PaintAll();
        }
    }

    private static void PaintAll()
    {
        s_isChanged = false;
        s_shown.Clear();
        foreach (Canvas canvas in s_all)
        {
            if (canvas.Above == null)
            {
                Show(canvas, new CanvasShade(canvas.ScaleFactor));
            }
        }
        SortShown();
    }

    private static void Show(Canvas canvas, CanvasShade shade)
    {
        canvas.Paint.Refresh(shade);
        s_shown.Add(canvas);
        foreach ((Canvas below, CanvasShade shadeBelow) in canvas.Paint.Below)
        {
            Show(below, shadeBelow);
        }
    }

    // Insertion sort: stable, and fast for few canvases that are nearly sorted.
    private static void SortShown()
    {
        for (int i = 1; i < s_shown.Count; i++)
        {
            Canvas canvas = s_shown[i];
            int at = i;
            for (; at > 0 && canvas.Place < s_shown[at - 1].Place; at--)
            {
                s_shown[at] = s_shown[at - 1];
            }
            s_shown[at] = canvas;
        }
    }

    private static void FitAll()
    {
        for (int i = 0; i < s_all.Count; i++)
        {
            Canvas canvas = s_all[i];
            if (canvas.Above == null)
            {
                CanvasScaler? scaler = canvas.GetComponent<CanvasScaler>();
                if (scaler != null)
                {
                    scaler.Handle();
                }
                canvas.Fit();
            }
        }
        RepaintAll();
    }

    private static void RepaintAll() => s_all.ForEach(static canvas => canvas.Paint.Changed());
}
