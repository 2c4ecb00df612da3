using System.Numerics;

namespace Velmora.Engine;

/// <summary>From where a backdrop was drawn, to tell whether it still looks the same.</summary>
internal struct BackdropView(View view)
{
    // Light and colours may change without the camera.
    private const int MostUses = 12;

    // In pixels. Where edges are not smooth, they move by whole ones anyway.
    private const float LargestShift = 0.5f;

    private readonly Matrix4x4 _worldToClip = view.WorldToCamera * view.Projection;
    private readonly int _count = view.BackdropCount;
    private int _uses;

    /// <summary>Whether the backdrop can be used once more, for a view that is drawn into this area.</summary>
    public bool Shows(View view, in Area area)
    {
        if (_count != view.BackdropCount || _uses++ == MostUses || !Matrix4x4.Invert(view.WorldToCamera, out Matrix4x4 cameraToWorld))
        {
            return false;
        }
        Vector2 size = new(area.Width, area.Height), half = new Vector2(1f / view.Projection.M11, 1f / view.Projection.M22) * view.Backdrop;
        foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[-Vector2.One, Vector2.Zero, Vector2.One])
        {
            Vector4 before = Vector4.Transform(Vector3.Transform(new Vector3(half * corner, view.Backdrop), cameraToWorld), _worldToClip);
            Vector2 shift = (new Vector2(before.X, before.Y) / before.W - corner) * size / 2f;
            if (!(shift.LengthSquared() < LargestShift * LargestShift))
            {
                return false;
            }
        }
        return true;
    }
}
