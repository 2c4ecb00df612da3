using System.Numerics;

namespace GameLogic.Combat;

// Effects end by themselves and stay where they begin.
public partial class Unit
{
    /// <summary>Shows an effect at a place of the parent, turned as the parent and by these angles more.</summary>
    public void PlayEffect(string effectName, Vector3 localPosition, Vector3 rotationOffset, Transform parent) =>
        PlayEffect(effectName, parent.ToWorld(localPosition), parent.Euler + rotationOffset);

    /// <summary>Shows an effect at a place of the world.</summary>
    public void PlayEffect(string effectName, Vector3 effectPos, Vector3 rotation)
    {
        EffectWarp? effect = GetEffect(effectName);
        if (effect != null)
        {
            effect.Transform.SetPlace(effectPos, Maths.Euler(rotation));
        }
    }

    /// <summary>Shows how the unit ends.</summary>
    public virtual void DeadEffect(string effectName, Vector3 effectPos, Vector3 rotation, int deadHp) => PlayEffect(effectName, effectPos, rotation);

    /// <summary>An effect from its pool; none for an empty name, or after a warning.</summary>
    public static EffectWarp? GetEffect(string effectName) =>
        string.IsNullOrEmpty(effectName) ? null : API.Pool.Get<EffectWarp>(API.Asset.GetPath(effectName));
}
