using System.Numerics;

namespace Velmora.Engine;

/// <summary>Which part of the world the shadow picture covers: the floor that the camera sees, and what stands on it.</summary>
internal static class ShadowArea
{
    /// <summary>Pixels of the shadow picture along each edge.</summary>
    public const int Size = 2048;

    private const float TallestThing = 4f;
    private const float Length = 40f;
    private const float Step = 4f;

    /// <summary>From the world to the shadow picture, which reaches from 0 to 1 in each direction.</summary>
    public static Matrix4x4 Cover(Camera camera, Quaternion light)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        float farthest = Length;
        for (int corner = 0; corner < 8; corner++)
        {
            Ray ray = camera.ScreenRay(Screen.Size * new Vector2(corner & 1, corner >> 1 & 1));
            float height = (corner >> 2) * TallestThing, distance = (height - ray.Origin.Y) / ray.Direction.Y;
            if (corner == 0)
            {
                // The floor at the lower edge of the picture is the nearest there is.
                farthest += MathF.Max(distance, 0f);
            }
            Vector3 seen = ray.At(distance > 0f ? MathF.Min(distance, farthest) : farthest);
            (min, max) = (Vector3.Min(min, seen), Vector3.Max(max, seen));
        }
        // Snapped to whole pixels and of constant size, or shadow edges would flicker while the camera moves.
        float reach = MathF.Ceiling((max - min).Length() / 2f / Step) * Step;
        float pixel = 2f * reach / Size;
        Quaternion toLight = Quaternion.Conjugate(light);
        Vector3 middle = Vector3.Transform((min + max) / 2f, toLight);
        middle = new Vector3(MathF.Round(middle.X / pixel) * pixel, MathF.Round(middle.Y / pixel) * pixel, middle.Z);
        return Matrix4x4.CreateFromQuaternion(toLight)
            * Matrix4x4.CreateTranslation(new Vector3(reach) - middle)
            * Matrix4x4.CreateScale(0.5f / reach);
    }

    /// <summary>How much of the world one pixel of the shadow picture covers.</summary>
    public static float PixelSize(in Matrix4x4 worldToShadow) => 1f / (Size * MathF.Max(new Vector3(worldToShadow.M11, worldToShadow.M12, worldToShadow.M13).Length(), 1e-6f));
}
