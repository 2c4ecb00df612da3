using System.Numerics;

namespace Velmora.Engine;

/// <summary>Lets touches reach the elements of its canvas. Switched off, none of them can be hit.</summary>
public class Raycaster : Component
{
    /// <summary>Whether touches are swallowed without any event, as on a panel that is closing.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>When the canvas was opened, see <see cref="Time.Real"/>. For a moment, it then takes no click where the last touch was.</summary>
    public double OpenedAt { get; set; } = double.NegativeInfinity;

    /// <summary>The element that a touch at this pixel of the picture reaches, or null.</summary>
    internal static SceneObject? Under(Vector2 pixel)
    {
        Graphic? hit = Canvases.Under(pixel);
        return hit == null || Exists(hit.SceneObject, static caster => caster.IsDeaf) ? null : hit.SceneObject;
    }

    /// <summary>Whether the element's canvas opened within the last seconds.</summary>
    internal static bool HasJustOpened(SceneObject? element, double seconds) =>
        Exists(element, caster => Time.Real < caster.OpenedAt + seconds);

    /// <summary>Whether a raycaster above the element, or its own, is like this.</summary>
    private static bool Exists(SceneObject? element, Predicate<Raycaster> match)
    {
        for (SceneObject? at = element; at != null; at = Handling.Above(at))
        {
            Raycaster? caster = at.GetComponent<Raycaster>();
            if (caster != null && match(caster))
            {
                return true;
            }
        }
        return false;
    }
}
