using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// From pixels of the picture to elements and back. All of it is flat: panels may be scaled to nothing along z.
/// In the world, elements are measured in units of their canvas, from the middle of the picture.
/// </summary>
public static class CanvasSpace
{
    /// <summary>The topmost canvas above the element, itself included, or null.</summary>
    public static Canvas? RootCanvas(Transform element)
    {
        Canvas? root = null;
        for (Transform? at = element; at != null; at = at.Parent)
        {
            Canvas? canvas = at.SceneObject.GetComponent<Canvas>();
            root = canvas != null ? canvas : root;
        }
        return root;
    }

    /// <summary>The point of the element's own space that lies under a pixel; false when the element is on no canvas or flat as a line.</summary>
    public static bool ScreenToLocal(Transform element, Vector2 screenPoint, out Vector2 local)
    {
        local = default;
        Canvas? root = RootCanvas(element);
        if (root == null || !Matrix3x2.Invert(ToPixels(element, root.ScaleFactor), out Matrix3x2 fromPixels))
        {
            return false;
        }
        local = Vector2.Transform(screenPoint, fromPixels);
        return true;
    }

    /// <summary>The point of the world that lies under a pixel on the element's plane.</summary>
    public static bool ScreenToWorld(Transform element, Vector2 screenPoint, out Vector3 world)
    {
        bool isThere = ScreenToLocal(element, screenPoint, out Vector2 local);
        world = isThere ? element.ToWorld(new Vector3(local, 0f)) : default;
        return isThere;
    }

    /// <summary>The pixel at which a point of the element's own space is seen.</summary>
    public static Vector2 LocalToScreen(Transform element, Vector2 local)
    {
        Canvas? root = RootCanvas(element);
        return Vector2.Transform(local, ToPixels(element, root != null ? root.ScaleFactor : 1f));
    }

    internal static Matrix3x2 ToPixels(Transform element, float scaleFactor)
    {
        Matrix4x4 m = element.LocalToWorld;
        Vector2 middle = (Vector2)Screen.Size / 2f;
        return new Matrix3x2(
            m.M11 * scaleFactor, m.M12 * scaleFactor,
            m.M21 * scaleFactor, m.M22 * scaleFactor,
            m.M41 * scaleFactor + middle.X, m.M42 * scaleFactor + middle.Y);
    }
}
