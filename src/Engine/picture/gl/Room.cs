using System.Numerics;

namespace Velmora.Engine;

/// <summary>The room that a body takes: its oriented bounding box.</summary>
internal readonly struct Room
{
    // Limbs reach out of the room of a figure that stands.
    private const float Reach = 1.4f;

    private readonly Vector3 _middle, _x, _y, _z;

    public Room(Mesh mesh, in MeshInstance one)
    {
        Vector3 half = mesh.Bounds.Extents * (one.FirstJoint > 0f ? Reach : 1f);
        _middle = Vector3.Transform(mesh.Bounds.Center, one.World);
        _x = Vector3.TransformNormal(new Vector3(half.X, 0f, 0f), one.World);
        _y = Vector3.TransformNormal(new Vector3(0f, half.Y, 0f), one.World);
        _z = Vector3.TransformNormal(new Vector3(0f, 0f, half.Z), one.World);
    }

    /// <summary>The pixels of a picture that it takes, and with it all that lies between it and a floor along some direction.</summary>
    /// <param name="toClip">How the picture sees the world.</param>
    /// <param name="size">The size of the picture.</param>
    /// <param name="down">Goes one unit down; zero for the body alone.</param>
    /// <param name="floor">The height of the floor.</param>
    public PixelArea In(in Matrix4x4 toClip, Vector2 size, Vector3 down = default, float floor = 0f)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int corner = 0; corner < (down == default ? 8 : 16); corner++)
        {
            Vector3 place = _middle + _x * ((corner & 1) * 2 - 1) + _y * ((corner & 2) - 1) + _z * ((corner & 4) / 2 - 1);
            if (corner >= 8)
            {
                place += down * MathF.Max(place.Y - floor, 0f);
            }
            Vector4 seen = Vector4.Transform(place, toClip);
            if (seen.W < 0.1f)
            {
                return PixelArea.All(size);
            }
            Vector2 at = new Vector2(seen.X, seen.Y) / seen.W;
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        return PixelArea.Of(min, max, size);
    }
}
