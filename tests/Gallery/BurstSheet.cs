using System.Numerics;
using Velmora.Engine;
using Velmora.Gallery.Proving;

namespace Velmora.Gallery;

/// <summary>Monsters burst into cubes of their own colours: at once, and then every few tenths of a second.</summary>
internal sealed class BurstSheet : Sheet
{
    protected override int Height => 640;

    protected override void Draw()
    {
        Theatre.Build(60, figures: 0);
        Camera.Main!.Transform.SetPlace(new Vector3(0, 9, -11), Maths.Euler(36, 0, 0));
        string[] names = ["Jackal", "Scorpion", "Brute"];
        Transform[] monsters = [.. names.Select((name, i) => Theatre.Place("units/monsters/" + name, new Vector3(i * 2 - 2, 0, i % 2 * 2 - 1.5f)))];
        foreach (Transform monster in monsters)
        {
            monster.LocalEuler = new Vector3(0, 200, 0);
        }
        Shoot();
        foreach (Transform monster in monsters)
        {
            Rubble.Ins.Burst(monster.SceneObject.GetComponent<FigureRenderer>()!.Model!, monster.Position, monster.Euler.Y);
            EngineObject.DestroyNow(monster.SceneObject);
        }
        Shoot();
        foreach (float pause in (ReadOnlySpan<float>)[0.08f, 0.1f, 0.15f, 0.2f, 0.4f, 1f])
        {
            Run(pause);
            Shoot();
        }
    }
}
