using System.Numerics;
using Velmora.Engine;
using Velmora.Gallery.Proving;

namespace Velmora.Gallery;

/// <summary>A fight on the proving ground, as somebody plays it: he walks, is hunted, and touches whom he wants to burst.</summary>
internal sealed class ProvingSheet : Sheet
{
    protected override void Draw()
    {
        Chance.Seed(5);
        ProvingGround ground = ProvingGround.Open();
        Run(1.2f);
        Shoot();
        foreach (Vector3 place in (ReadOnlySpan<Vector3>)[new(0f, 0f, 9f), new(-1f, 0f, 16f), new(1f, 0f, 22f)])
        {
            Touch(place);
            Run(0.9f);
            Shoot();
        }
        for (int i = 0; i < 4; i++)
        {
            Touch(ground.Raiders.MinBy(raider => Vector3.Distance(raider.Transform.Position, ground.Champion.Transform.Position))!.Heart);
            foreach (float pause in (ReadOnlySpan<float>)[0.25f, 0.15f, 0.1f, 0.25f])
            {
                Run(pause);
                Shoot();
            }
            Run(0.8f);
        }
    }

    private static void Touch(Vector3 place)
    {
        Vector3 seen = Camera.Main!.WorldToScreen(place);
        Hands.Tap(new Vector2(seen.X, seen.Y));
    }
}
