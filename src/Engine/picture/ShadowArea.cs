using System.Numerics;

namespace Velmora.Engine;

/// <summary>Which part of the world the shadow picture of a camera covers: the floor that the camera sees, and what stands on it.</summary>
internal sealed class ShadowArea
{
    /// <summary>Pixels of the shadow picture along each edge.</summary>
    public static int Size => Screen.Size.X > 720 ? 2048 : 1024;

    private const float TallestThing = 4f;
    private const float Length = 40f;
    private const float Step = 2f;

    // How far the camera can go before the area follows. Until then the shadows of what stands still need not be drawn again.
    private const float Spare = 1.5f;

    // Things outside the area that throw their shadows into it.
    private const float Behind = 30f;

    private Quaternion _light;
    private Vector3 _min, _max;
    private float _reach;
    private int _size;
    private Matrix4x4 _worldToShadow;

    /// <summary>From the world to the shadow picture, which reaches from 0 to 1 in each direction.</summary>
    public Matrix4x4 Cover(Camera camera, Quaternion light)
    {
        Quaternion toLight = Quaternion.Conjugate(light);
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
            Vector3 seen = Vector3.Transform(ray.At(distance > 0f ? MathF.Min(distance, farthest) : farthest), toLight);
            (min, max) = (Vector3.Min(min, seen), Vector3.Max(max, seen));
        }
        Vector3 size = (max - min) / 2f;
        float reach = MathF.Ceiling((MathF.Max(size.X, size.Y) + Spare) / Step) * Step;
        bool isCovered = Vector3.Max(max, _max) == _max && Vector3.Min(min, _min) == _min;
        if (!isCovered || reach < _reach - Step || light != _light || Size != _size)
        {
            (_light, _size, _reach) = (light, Size, reach);
            Place((min + max) / 2f, MathF.Ceiling((size.Z + Spare) / Step) * Step);
        }
        return _worldToShadow;
    }

    /// <summary>How much of the world one pixel of the shadow picture covers.</summary>
    public static float PixelSize(in Matrix4x4 worldToShadow) => 1f / (Size * MathF.Max(new Vector3(worldToShadow.M11, worldToShadow.M21, worldToShadow.M31).Length(), 1e-6f));

    private void Place(Vector3 middle, float depth)
    {
        // Edges of shadows crawl unless the area moves by whole pixels and keeps its size while the camera moves.
        float pixel = 2f * _reach / _size;
        middle = new Vector3(MathF.Round(middle.X / pixel) * pixel, MathF.Round(middle.Y / pixel) * pixel, middle.Z);
        Vector3 half = new(_reach, _reach, depth);
        (_min, _max) = (middle - half, middle + half);
        half.Z += Behind;
        _worldToShadow = Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(_light))
            * Matrix4x4.CreateTranslation(half - middle)
            * Matrix4x4.CreateScale(Vector3.One / (2f * half));
    }
}
