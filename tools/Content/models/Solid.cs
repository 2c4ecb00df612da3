using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>A side of a solid. Seen from outside its corners go clockwise, as the game draws them.</summary>
/// <param name="IsEdge">Whether it breaks an edge and catches the light there.</param>
internal readonly record struct Face(int[] Corners, bool IsEdge = false);

/// <summary>A body with flat sides, as the shapes make it: upright around its own middle.</summary>
internal sealed class Solid
{
    public List<Vector3> Points { get; } = [];

    public List<Face> Faces { get; } = [];

    public int Add(Vector3 point)
    {
        Points.Add(point);
        return Points.Count - 1;
    }

    /// <summary>Adds a side whose corners go round either way: its front is where the direction points.</summary>
    public void Add(Vector3 outward, bool isEdge, params ReadOnlySpan<int> corners)
    {
        int[] face = corners.ToArray();
        if (Vector3.Dot(Across(face), outward) < 0f)
        {
            Array.Reverse(face);
        }
        Faces.Add(new Face(face, isEdge));
    }

    private float Volume => Faces.Sum(face => Vector3.Dot(Across(face.Corners), Points[face.Corners[0]])) / 6f;

    /// <summary>The face's normal, as long as twice its area.</summary>
    public Vector3 Across(ReadOnlySpan<int> face)
    {
        Vector3 sum = Vector3.Zero;
        for (int i = 2; i < face.Length; i++)
        {
            sum += Vector3.Cross(Points[face[i - 1]] - Points[face[0]], Points[face[i]] - Points[face[0]]);
        }
        return sum;
    }

    /// <summary>Makes the solid as large as a finer one of the same shape: round things with fewer corners take less room.</summary>
    public void TakeRoomOf(Solid finer)
    {
        float share = Volume / finer.Volume;
        if (share is > 0.3f and < 1.3f)
        {
            Move(Matrix4x4.CreateScale(MathF.Cbrt(1f / share)));
        }
    }

    /// <summary>Narrows the solid toward its upper end and shifts that end aside.</summary>
    public void Shape(Vector2 top, Vector2 lean)
    {
        float low = Points.Min(static point => point.Y), height = Points.Max(static point => point.Y) - low;
        for (int i = 0; i < Points.Count; i++)
        {
            Vector3 point = Points[i];
            float up = height > 0f ? (point.Y - low) / height : 0f;
            Vector2 flat = new Vector2(point.X, point.Z) * Vector2.Lerp(Vector2.One, top, up) + lean * up;
            Points[i] = new Vector3(flat.X, point.Y, flat.Y);
        }
    }

    public void Move(in Matrix4x4 place)
    {
        for (int i = 0; i < Points.Count; i++)
        {
            Points[i] = Vector3.Transform(Points[i], place);
        }
        if (place.GetDeterminant() < 0f)
        {
            Faces.ForEach(static face => Array.Reverse(face.Corners));
        }
    }
}
