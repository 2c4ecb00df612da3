using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A way through the ruins: start, hallway, a room with its sides, and the end.</summary>
internal sealed class FloorSheet : Sheet
{
    // One letter for each square, the farthest row first.
    private static readonly string[] s_plan =
    [
        "   E     ",
        "   H     ",
        "SRRRRRS  ",
        "SRRRRRSS ",
        "SSRRRRRS ",
        " SRRRRRSS",
        "  SHSSS  ",
        "   HH    ",
        "    S    ",
    ];

    protected override int Columns => 3;

    protected override void Draw()
    {
        Theatre.Build(0, figures: 0);
        for (int row = 0; row < s_plan.Length; row++)
        {
            for (int column = 0; column < s_plan[row].Length; column++)
            {
                string tile = (row, s_plan[row][column]) switch
                {
                    (8, 'S') => "Start",
                    (_, 'S') => "Side",
                    (_, 'R') => "Room",
                    (_, 'H') => "Hallway",
                    (_, 'E') => "End",
                    _ => "",
                };
                if (tile != "")
                {
                    Theatre.Place("tiles/" + tile, new Vector3((column - 4) * 6, 0, (8 - row) * 6));
                }
            }
        }
        Theatre.Place("units/Role", default);
        Camera camera = Camera.Main!;
        Shoot();
        camera.Transform.SetPlace(new Vector3(-3, 11, 10), Maths.Euler(45, 0, 0));
        Shoot();
        camera.Transform.SetPlace(new Vector3(-18, 20, 22), Maths.Euler(36, 34, 0));
        Shoot();
    }
}
