using System.Numerics;

namespace Velmora.Engine;

/// <summary>The most common tweens, as extension methods.</summary>
public static class TweenVerbs
{
    /// <summary>Moves the object to a place in the world.</summary>
    public static Tween MoveTo(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(transform, static target => target.Position, static (target, value) => target.Position = value, end, seconds);

    /// <summary>Moves the object to a place relative to its parent.</summary>
    public static Tween LocalMoveTo(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(transform, static target => target.LocalPosition, static (target, value) => target.LocalPosition = value, end, seconds);

    public static Tween ScaleTo(this Transform transform, Vector3 end, float seconds) =>
        Tween.To(transform, static target => target.LocalScale, static (target, value) => target.LocalScale = value, end, seconds);

    /// <summary>Moves the element to an anchored position.</summary>
    public static Tween AnchorTo(this RectTransform transform, Vector3 end, float seconds) =>
        Tween.To(transform, static target => target.AnchoredPosition3D, static (target, value) => target.AnchoredPosition3D = value, end, seconds);

    /// <summary>Moves the object along a way relative to its parent. To go at a speed, divide the way's length by it for the time.</summary>
    public static Tween LocalMoveAlong(this Transform transform, SmoothPath path, float seconds) =>
        Tween.To((transform, path), static _ => 0f, static (walk, part) => walk.transform.LocalPosition = walk.path.At(part), 1f, seconds).OwnedBy(transform);

    public static Tween AlphaTo(this Material material, float end, float seconds) =>
        Tween.To(material, static target => target.Color.A, static (target, value) => target.Color = target.Color.WithAlpha(value), end, seconds);

    public static Tween AlphaTo(this Graphic graphic, float end, float seconds) =>
        Tween.To(graphic, static target => target.Color.A, static (target, value) => target.Color = target.Color.WithAlpha(value), end, seconds);

    /// <summary>Fades an element with all below it.</summary>
    public static Tween AlphaTo(this CanvasGroup group, float end, float seconds) =>
        Tween.To(group, static target => target.Alpha, static (target, value) => target.Alpha = value, end, seconds);

    /// <summary>Lets a line appear letter by letter, its tags always whole.</summary>
    public static Tween TypeTo(this Text text, string line, float seconds) =>
        Tween.Type(line, seconds, shown => text.Content = shown).OwnedBy(text);
}
