using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>The figures of the game, put in front of the camera.</summary>
internal static class Figures
{
    /// <summary>The templates of all figures, by their keys.</summary>
    public static IEnumerable<string> Keys => ["units/Role", .. ((string[])["partners", "monsters", "bosses", "town"]).SelectMany(static folder =>
        Resources.LoadAll<SceneObject>("units/" + folder).Select(figure => $"units/{folder}/{figure.Name}"))];

    /// <summary>A figure that looks at the camera, turned aside by so many degrees.</summary>
    public static SceneObject Place(string key, float turn)
    {
        SceneObject figure = SceneObject.Instantiate(Resources.Load<SceneObject>(key)!);
        Turn(figure, turn);
        return figure;
    }

    public static void Turn(SceneObject figure, float turn) => figure.Transform.LocalEuler = new Vector3(0f, 180f + turn, 0f);

    /// <summary>How much room the figure needs.</summary>
    public static float Reach(SceneObject figure)
    {
        Vector3 size = figure.GetComponent<MeshRenderer>()!.Mesh!.Bounds.Extents * 2f;
        return MathF.Max(size.Y * 1.3f, MathF.Max(size.X, size.Z) * 1.45f);
    }

    /// <summary>Looks at something of this size that stands on the floor, from above by so many degrees.</summary>
    public static void Look(float reach, float pitch)
    {
        Camera camera = Camera.Main!;
        camera.FieldOfView = 24f;
        Quaternion view = Maths.Euler(pitch, 0f, 0f);
        float distance = reach / 2f / MathF.Tan(camera.FieldOfView / 2f * Maths.DegToRad) * 16f / 9f / 1.2f;
        camera.Transform.SetPlace(new Vector3(0f, reach * 0.37f, 0f) - Vector3.Transform(Vector3.UnitZ, view) * distance, view);
    }
}
