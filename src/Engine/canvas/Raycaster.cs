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
        return hit == null || !Hears(hit.Transform) ? null : hit.SceneObject;
    }

    /// <summary>When the last of the canvases around an element was opened.</summary>
    internal static double LastOpening(SceneObject? element)
    {
        double last = double.NegativeInfinity;
        for (SceneObject? at = element; at != null; at = Handling.Above(at))
        {
            Raycaster? caster = at.GetComponent<Raycaster>();
            last = caster != null ? Math.Max(last, caster.OpenedAt) : last;
        }
        return last;
    }

    /// <summary>Whether no canvas around an element is deaf.</summary>
    internal static bool Hears(Transform element)
    {
        for (Transform? at = element; at != null; at = at.Parent)
        {
            Raycaster? caster = at.SceneObject.GetComponent<Raycaster>();
            if (caster != null && caster.IsDeaf)
            {
                return false;
            }
        }
        return true;
    }
}
