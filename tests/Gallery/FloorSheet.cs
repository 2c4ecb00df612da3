using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A way through the ruins: start, hallway, a room with its sides, and the end.</summary>
internal sealed class FloorSheet : Sheet
{
    protected override int Columns => 3;

    protected override void Draw()
    {
        Theatre.Build(0, figures: 0);
        Theatre.LayWalk();
        Theatre.Place("units/Role", new Vector3(-2.5f, 0f, -2.5f));
        Camera camera = Camera.Main!;
        Shoot();
        camera.Transform.SetPlace(new Vector3(-3, 11, 10), Maths.Euler(45, 0, 0));
        Shoot();
        camera.Transform.SetPlace(new Vector3(-18, 20, 22), Maths.Euler(36, 34, 0));
        Shoot();
    }
}
