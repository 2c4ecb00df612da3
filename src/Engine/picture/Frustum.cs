using System.Numerics;

namespace Velmora.Engine;

/// <summary>The part of the world that a camera sees, between six planes.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near, _far;

    public Frustum(in Matrix4x4 worldToClip)
    {
        Matrix4x4 m = Matrix4x4.Transpose(worldToClip);
        Vector4 x = new(m.M11, m.M12, m.M13, m.M14), y = new(m.M21, m.M22, m.M23, m.M24);
        Vector4 z = new(m.M31, m.M32, m.M33, m.M34), w = new(m.M41, m.M42, m.M43, m.M44);
        (_left, _right) = (Plane(w + x), Plane(w - x));
        (_bottom, _top) = (Plane(w + y), Plane(w - y));
        (_near, _far) = (Plane(z), Plane(w - z));
    }

    /// <summary>Whether any of a ball is seen while it goes from one point to another.</summary>
    public bool Sees(Vector3 from, Vector3 to, float radius) =>
        Reaches(_left, from, to, radius) && Reaches(_right, from, to, radius)
        && Reaches(_bottom, from, to, radius) && Reaches(_top, from, to, radius)
        && Reaches(_near, from, to, radius) && Reaches(_far, from, to, radius);

    private static bool Reaches(Vector4 plane, Vector3 from, Vector3 to, float radius)
    {
        Vector3 normal = new(plane.X, plane.Y, plane.Z);
        return MathF.Max(Vector3.Dot(normal, from), Vector3.Dot(normal, to)) + plane.W >= -radius;
    }

    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
