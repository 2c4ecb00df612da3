using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>What a camera sees of the user interface: one canvas over the other, and on each the bodies and effects that stand there.</summary>
internal static class CanvasSight
{
    private static readonly List<(Renderer Body, Canvas? Canvas)> s_bodies = [];
    private static readonly Sight s_sight = new();

    /// <summary>Adds the canvases to the camera's view, and further views where bodies lie between them.</summary>
    public static void Draw(DrawList list, View view, Camera camera)
    {
        s_bodies.Clear();
        Renderer.FindOnCanvases(s_bodies);
        ReadOnlySpan<Canvas> shown = Canvases.Shown;
        foreach (ref (Renderer Body, Canvas? Canvas) found in CollectionsMarshal.AsSpan(s_bodies))
        {
            if (found.Body.SortingLayer != "")
            {
                found.Canvas = Below(shown, SortingLayers.Place(found.Body.SortingLayer, found.Body.SortingOrder));
            }
        }
        float scaleFactor = 1f;
        foreach (Canvas canvas in shown)
        {
            if (canvas.WorldCamera == null || canvas.WorldCamera == camera)
            {
                scaleFactor = canvas.Paint.ScaleFactor;
                view.Canvases.AddRange(canvas.Paint.Draws);
                view = DrawBodies(list, view, canvas, scaleFactor);
            }
        }
        DrawBodies(list, view, null, scaleFactor);
    }

    /// <summary>The frontmost canvas that is not in front of this place, or else the backmost of all.</summary>
    private static Canvas? Below(ReadOnlySpan<Canvas> shown, long place)
    {
        for (int i = shown.Length - 1; i >= 0; i--)
        {
            if (shown[i].Place <= place || i == 0)
            {
                return shown[i];
            }
        }
        return null;
    }

    /// <summary>Draws what stands on a canvas, or on none, over all that is there; returns the view for what comes on top.</summary>
    private static View DrawBodies(DrawList list, View view, Canvas? canvas, float scaleFactor)
    {
        bool isBegun = false;
        foreach ((Renderer body, Canvas? ground) in s_bodies)
        {
            if (!ReferenceEquals(ground, canvas))
            {
                continue;
            }
            if (!isBegun)
            {
                isBegun = true;
                view = list.AddView();
                Vector2 size = Screen.Size / new Vector2(scaleFactor);
                view.WorldToCamera = Matrix4x4.Identity;
                view.Projection = Matrix4x4.CreateOrthographicLeftHanded(size.X, size.Y, -size.Y, size.Y);
                (view.Background, view.Lighting, view.Finish) = (null, Lighting.Plain, null);
                s_sight.Begin(list, view, 1 << Layers.UI);
            }
            body.Draw(s_sight);
        }
        if (isBegun)
        {
            s_sight.End(list, view);
        }
        return view;
    }
}
