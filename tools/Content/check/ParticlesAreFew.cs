using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>No effect asks for more particles than it gets.</summary>
internal sealed class ParticlesAreFew : Rule
{
    public override void Check(Findings findings)
    {
        foreach (string key in findings.Keys)
        {
            SceneObject? made = Resources.Load(key) switch
            {
                SceneObject template => template,
                Piece piece => piece.MakeObject(),
                SceneAsset scene => scene.MakeObjects(),
                _ => null,
            };
            // An endless life can make the number endless, or no number at all.
            foreach (Particles effect in made == null ? [] : made.GetComponentsInChildren<Particles>(includeInactive: true).Where(static effect => !(effect.WantedParticles <= Particles.MostParticles)))
            {
                new ContentPlace(key + ".xml", 0).Report($"The particles of '{effect.Name}' are {effect.WantedParticles:0} at once; {Particles.MostParticles} is the most.");
            }
        }
    }
}
