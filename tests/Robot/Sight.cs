using System.Globalization;
using System.Numerics;
using GameLogic.Client;
using GameLogic.UI.Kit;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>What a person sees of the game: panels, the controls on them, and where to touch them.</summary>
internal static class Sight
{
    /// <summary>The panel that is on the screen under this name.</summary>
    public static SceneObject Panel(string name)
    {
        List<Canvas> canvases = SceneObject.FindComponents<Canvas>();
        return canvases.Find(canvas => canvas.Name == name && canvas.SceneObject.Layer != Layers.HideUI)?.SceneObject
            ?? throw new Fault($"it is not there, but {string.Join(", ", canvases.Select(canvas => canvas.Name))}");
    }

    public static bool IsSeen(string panel) => Try(() => Panel(panel)) is not null;

    /// <summary>What a control says; null when it is not there, or has no size.</summary>
    public static string? TextOf(string panel, string path) =>
        Try(() => Control(panel, path)) is { } control && control.Transform.LocalToWorld.GetDeterminant() != 0f ? control.GetComponentInChildren<Text>()?.Content : null;

    /// <summary>The pixel in the middle of a control; null when no touch reaches it.</summary>
    public static Vector2? TryMiddle(string panel, string path) => Try<Vector2?>(() => Middle(panel, path));

    /// <summary>The level in which the hero fights; null when he is elsewhere.</summary>
    public static int? Level => GeneratorSingle2D.exists && GeneratorSingle2D.Ins.isPlaying ? GeneratorSingle2D.Ins.gateLevel : null;

    /// <summary>The control at a path of names; "#2" is the second child, "*" the first that has what follows.</summary>
    public static SceneObject Control(string panel, string path)
    {
        Transform at = Panel(panel).Transform;
        string[] names = path.Split('/');
        for (int i = 0; i < names.Length; i++)
        {
            Transform? child = Child(at, names[i], names.ElementAtOrDefault(i + 1));
            at = child is { SceneObject.ActiveInHierarchy: true }
                ? child
                : throw new Fault($"'{at.Name}' {(child is null ? "has no" : "hides its")} '{names[i]}'");
        }
        return at.SceneObject;
    }

    private static Transform? Child(Transform at, string name, string? next)
    {
        Transform[] children = [.. Enumerable.Range(0, at.ChildCount).Select(at.GetChild)];
        if (name == "*")
        {
            return Array.Find(children, child => child.Find(next ?? "") is { SceneObject.ActiveInHierarchy: true });
        }
        return name.StartsWith('#') && int.TryParse(name[1..], CultureInfo.InvariantCulture, out int number)
            ? children.ElementAtOrDefault(number - 1)
            : at.Find(name);
    }

    /// <summary>The pixel in the middle of a control, when a touch there would reach it.</summary>
    public static Vector2 Middle(string panel, string path) => Middle(Control(panel, path));

    /// <summary>The row of a list that shows this. The list is scrolled there first.</summary>
    public static SceneObject Row(string panel, string list, Predicate<object?> isShown)
    {
        SceneObject? row = Control(panel, list).GetComponent<LoopScrollRect>()!.Reveal(isShown);
        return row == null ? throw new Fault($"'{panel}' does not show it") : row;
    }

    /// <summary>Whether a touch in its middle reaches a control.</summary>
    public static bool Reaches(SceneObject control) => control.ActiveInHierarchy && Try<Vector2?>(() => Middle(control)) is not null;

    public static Vector2 Middle(SceneObject control)
    {
        Vector2 pixel = CanvasSpace.LocalToScreen(control.Transform, control.RectTransform.Rect.Center);
        if (!Screen.SafeArea.Contains(pixel))
        {
            throw new Fault($"it lies outside the picture, at {pixel}");
        }
        Graphic hit = Canvases.Under(pixel) ?? throw new Fault("nothing there takes touches");
        // A caption is touched through the button that it stands on.
        return IsBelow(hit.Transform, control.Transform) || IsBelow(control.Transform, hit.Transform)
            ? pixel
            : throw new Fault($"'{PathOf(hit.Transform)}' lies above it");
    }

    /// <summary>The pixel in which a place of the world is seen, when a touch there would reach the world.</summary>
    public static Vector2 Floor(Vector3 place)
    {
        Camera? camera = API.Camera.mainCamera;
        if (camera == null || !camera.SceneObject.ActiveInHierarchy)
        {
            throw new Fault("the world is not seen");
        }
        Vector3 seen = camera.WorldToScreen(place);
        Vector2 pixel = new(seen.X, seen.Y);
        if (seen.Z <= 0f || !Screen.SafeArea.Contains(pixel))
        {
            throw new Fault($"it lies outside the picture, at {pixel}");
        }
        return Canvases.Under(pixel) is { } hit ? throw new Fault($"'{PathOf(hit.Transform)}' lies above it") : pixel;
    }

    /// <summary>Changes while the panel or something directly on it moves, as during its opening.</summary>
    public static int Pose(SceneObject panel)
    {
        HashCode pose = new();
        pose.Add(panel.Transform.LocalToWorld);
        for (int i = 0; i < panel.Transform.ChildCount; i++)
        {
            pose.Add(panel.Transform.GetChild(i).LocalToWorld);
        }
        return pose.ToHashCode();
    }

    /// <summary>What is seen, or null for a fault.</summary>
    public static T? Try<T>(Func<T> look)
    {
        try
        {
            return look();
        }
        catch (Fault)
        {
            return default;
        }
    }

    private static bool IsBelow(Transform? at, Transform above)
    {
        while (at is not null && at != above)
        {
            at = at.Parent;
        }
        return at is not null;
    }

    public static string PathOf(Transform at) => at.Parent is { } parent ? $"{PathOf(parent)}/{at.Name}" : at.Name;
}
