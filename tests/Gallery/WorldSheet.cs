using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Floor squares and figures in the light of the game.</summary>
internal sealed class WorldSheet : Sheet
{
    protected override void Draw()
    {
        Theatre.Build(300);
        Theatre.AddLife();
        Run(8);
        Shoot();
        Camera camera = Camera.Main!;
        camera.Transform.SetPlace(new Vector3(-3, 4, -9), Maths.Euler(18, 20, 0));
        Shoot();
        camera.Transform.SetPlace(new Vector3(0, 40, -40), Maths.Euler(45, 0, 0));
        Shoot();
    }
}
