using System.Numerics;

namespace Velmora.Engine;

/// <summary>Lets touches reach the elements of its canvas. Switched off, none of them can be hit.</summary>
public class Raycaster : Component
{
    /// <summary>Whether touches are swallowed without any event, as on a panel that is closing.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>The element that a touch at this pixel of the picture reaches, or null.</summary>
    internal static SceneObject? Under(Vector2 pixel)
    {
        Graphic? hit = Canvases.Under(pixel);
        return hit == null || !Hears(hit.Transform) ? null : hit.SceneObject;
    }

    private static bool Hears(Transform element)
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
