using System.Globalization;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>An effect that ends by itself is seen to its end before it goes back to its pool.</summary>
internal sealed class EffectsEndInTime : Rule
{
    /// <summary>Pieces that live so long stay until their owner takes the effect away.</summary>
    private const float Endless = 30f;

    private static readonly float s_usual = new EffectWarp().destroyTime;

    public override void Check(Findings findings)
    {
        foreach (string key in findings.Keys.Where(static key => key.StartsWith("effects/", StringComparison.Ordinal)))
        {
            SceneObject? effect = Resources.Load<SceneObject>(key);
            List<Particles> parts = effect == null ? [] : effect.GetComponentsInChildren<Particles>(includeInactive: true);
            float end = parts.Select(static part => part.Loops ? Endless : part.Delay + (part.Rate > 0f ? part.Duration : 0f) + part.Life.Y).DefaultIfEmpty().Max();
            if (end < Endless && end > (effect!.GetComponent<EffectWarp>()?.destroyTime ?? s_usual))
            {
                new ContentPlace(key + ".xml", 0).Report(string.Create(CultureInfo.InvariantCulture, $"It lasts {end:0.##} s, so it needs an EffectWarp with that destroyTime."));
            }
        }
    }
}
