using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Shows the scene from where its object is. Cameras draw one after the other in order of <see cref="Depth"/>, each over what is there.
/// Points of the screen are pixels of the picture from its lower left corner.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> s_all = [];
    private static readonly Sight s_sight = new();
    private static readonly int s_hidden = Layers.Mask("UI", "HideUI", "Hide");

    private float _depth;

    /// <summary>The active camera whose object is tagged "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (Camera camera in s_all)
            {
                if (camera.SceneObject.Tag == "MainCamera")
                {
                    return camera;
                }
            }
            return null;
        }
    }

    /// <summary>The first active camera that sees this layer, or null.</summary>
    public static Camera? Of(int layer)
    {
        foreach (Camera camera in s_all)
        {
            if ((camera.CullingMask & (1 << layer)) != 0)
            {
                return camera;
            }
        }
        return null;
    }

    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>Whether things stay equally large however far they are.</summary>
    public bool IsOrthographic { get; set; }

    /// <summary>Half of what an orthographic camera sees from its lower to its upper edge, in world units.</summary>
    public float OrthographicSize { get; set; } = 5f;

    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 300f;

    /// <summary>From this distance on, what stands still belongs to the backdrop: it casts no shadow, and a slow machine draws it anew only when the camera's way moves it in the picture.</summary>
    public float Backdrop { get; set; } = float.MaxValue;

    /// <summary>The layers that are seen, one bit for each. Whoever sees "UI" draws the canvases.</summary>
    public int CullingMask { get; set; } = ~s_hidden;

    /// <summary>What the picture is filled with first; null leaves what other cameras have drawn.</summary>
    public Color? Background { get; set; }

    public float Depth
    {
        get => _depth;
        set
        {
            _depth = value;
            if (s_all.Remove(this))
            {
                Insert();
            }
        }
    }

    public Matrix4x4 WorldToCamera =>
        Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));

    /// <summary>From the camera's space, z forward, to clip space with depth 0 to 1.</summary>
    public Matrix4x4 Projection => IsOrthographic
        ? Matrix4x4.CreateOrthographicLeftHanded(2f * OrthographicSize * Aspect, 2f * OrthographicSize, Near, Far)
        : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(Math.Clamp(FieldOfView, 1f, 179f) * Maths.DegToRad, Aspect, Near, Far);

    /// <summary>
    /// The pixel on which a point of the world is seen, and as z how far it lies in front of the camera.
    /// A point behind the camera has a negative z and lies far off the picture, on the side to which one would have to turn.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        Vector3 seen = Vector3.Transform(world, WorldToCamera);
        Vector2 half = HalfSizeAt(seen.Z);
        if (!IsOrthographic && seen.Z < 1e-3f)
        {
            Vector2 aside = Maths.Normalize(new Vector2(seen.X, seen.Y));
            half = new Vector2(0.1f);
            (seen.X, seen.Y) = aside == Vector2.Zero ? (0f, -1f) : (aside.X, aside.Y);
        }
        return new Vector3((seen.X / half.X + 1f) / 2f * Screen.Size.X, (seen.Y / half.Y + 1f) / 2f * Screen.Size.Y, seen.Z);
    }

    /// <summary>The point of the world seen on a pixel, z units in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        Vector2 half = HalfSizeAt(screen.Z);
        Vector3 seen = new((2f * screen.X / Screen.Size.X - 1f) * half.X, (2f * screen.Y / Screen.Size.Y - 1f) * half.Y, screen.Z);
        return Transform.Position + Vector3.Transform(seen, Transform.Rotation);
    }

    /// <summary>The line on which everything lies that can be seen on a pixel.</summary>
    public Ray ScreenRay(Vector2 screen)
    {
        Vector3 near = ScreenToWorld(new Vector3(screen, Near));
        return new Ray(near, Maths.Normalize(ScreenToWorld(new Vector3(screen, Near + 1f)) - near));
    }

    /// <summary>Where shadows are needed.</summary>
    internal ShadowArea Shadows { get; } = new();

    /// <summary>Fills the list with what all cameras see.</summary>
    internal static void DrawAll(DrawList list)
    {
        list.Clear();
        foreach (Camera camera in s_all)
        {
            camera.Draw(list);
        }
    }

    protected override void OnEnable() => Insert();

    protected override void OnDisable() => s_all.Remove(this);

    private static float Aspect => (float)Screen.Size.X / Screen.Size.Y;

    private void Draw(DrawList list)
    {
        View view = list.AddView();
        view.WorldToCamera = WorldToCamera;
        view.Projection = Projection;
        view.Background = Background;
        view.Backdrop = Backdrop;
        view.Lighting = Lighting.Around(this);
        PostProcessing? finish = GetComponent<PostProcessing>();
        view.Finish = finish != null && finish.IsActiveAndEnabled ? new Finish(finish.Glow, finish.Vignette) : null;
        Draw(list, view, CullingMask & ~(1 << Layers.UI));
        if ((CullingMask & (1 << Layers.UI)) != 0)
        {
            CanvasSight.Draw(list, view, this);
        }
    }

    private static void Draw(DrawList list, View view, int mask)
    {
        s_sight.Begin(list, view, mask);
        Renderer.DrawAll(s_sight);
        s_sight.End(list, view);
    }

    private void Insert()
    {
        int index = s_all.FindIndex(other => other._depth > _depth);
        s_all.Insert(index < 0 ? s_all.Count : index, this);
    }

    private Vector2 HalfSizeAt(float distance)
    {
        float height = IsOrthographic ? OrthographicSize : distance * MathF.Tan(FieldOfView * Maths.DegToRad / 2f);
        return new Vector2(height * Aspect, height);
    }
}
