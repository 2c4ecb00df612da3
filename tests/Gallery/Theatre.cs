using System.Numerics;
using GameLogic.Client;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A piece of the game's world to look at things in: floor squares, a light, a camera and some figures.</summary>
internal static class Theatre
{
    private static readonly string[] s_monsters = ["Jackal", "Beetle", "Brute", "Imp", "Scorpion", "SunDisc"];

    // One letter for each square, the farthest row first.
    private static readonly string[] s_walk =
    [
        "  HE     ",
        "  HH     ",
        "SRRRRRS  ",
        "SRRRRRSS ",
        "SSRRRRRS ",
        " SRRRRRSS",
        "  SHSSS  ",
        "   HH    ",
        "   HB    ",
        "   HH    ",
    ];

    /// <param name="squares">They fill rows of eleven, from near to far.</param>
    public static void Build(int squares, int figures = 60)
    {
        Light light = new SceneObject("light").AddComponent<Light>();
        light.Transform.LocalEuler = new Vector3(50, 35, 0);

        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Background = Color.Hex("#0E2A33");
        camera.FieldOfView = 45;
        camera.SceneObject.AddComponent<PostProcessing>();
        camera.Transform.SetPlace(new Vector3(0, 13, -12), Maths.Euler(45, 0, 0));

        for (int i = 0; i < squares; i++)
        {
            Place("tiles/Room", new Vector3((i % 11 - 5) * 6, 0, (i / 11 - 2) * 6));
        }
        Random random = new(3);
        for (int i = 0; i < figures; i++)
        {
            Vector3 place = i == 0 ? Vector3.Zero : new Vector3(random.NextSingle() * 30 - 15, 0, random.NextSingle() * 40 - 6);
            Place(i == 0 ? "units/Role" : "units/monsters/" + s_monsters[i % s_monsters.Length], place).LocalEuler = new Vector3(0, i == 0 ? 200 : random.Next(360), 0);
        }
    }

    /// <summary>A way through the ruins that begins near the world's middle: start, hallway, a room with its sides, and the end.</summary>
    public static void LayWalk()
    {
        for (int row = 0; row < s_walk.Length; row++)
        {
            for (int column = 0; column < s_walk[row].Length; column++)
            {
                string? tile = s_walk[row][column] switch
                {
                    'B' => "tiles/Start",
                    'S' => "tiles/Side",
                    'R' => "tiles/Room",
                    'H' => "tiles/Hallway",
                    'E' => "tiles/End",
                    _ => null,
                };
                if (tile is not null)
                {
                    Vector3 place = new((column - 4) * 6f, 0f, (s_walk.Length - 2 - row) * 6f);
                    Place(tile, place).SceneObject.AddComponent<TileObjWarp>().Instance();
                    Place("tiles/Box", place);
                }
            }
        }
    }

    /// <summary>A copy of a template.</summary>
    public static Transform Place(string template, Vector3 place) =>
        SceneObject.Instantiate(Resources.Load<SceneObject>(template)!, place, Quaternion.Identity).Transform;

    /// <summary>Specks that drift through the light, and a start plate's slow ring.</summary>
    public static void AddLife()
    {
        Particles dust = new SceneObject("dust").AddComponent<Particles>();
        (dust.Loops, dust.Rate, dust.Life, dust.Radius, dust.Size) = (true, 14, new(4, 7), new(0, 9), new(0.05f, 0.12f));
        (dust.Speed, dust.Cone, dust.Colors) = (new(0.1f, 0.4f), 180, [Color.Hex("#F3E7CF00"), Color.Hex("#F3E7CFB0"), Color.Hex("#F3E7CF00")]);
        dust.Transform.SetPlace(new Vector3(0, 2, 0), Maths.Euler(-90, 0, 0));

        for (int i = 0; i < 3; i++)
        {
            Particles ring = new SceneObject("ring").AddComponent<Particles>();
            (ring.Loops, ring.Burst, ring.Delay, ring.Duration, ring.Life, ring.Size, ring.Facing) = (true, 1, i, 3 - i, new(3), new(4.2f), Facing.Up);
            ring.Growth = new Curve(new CurveKey(0, 0.55f, 0.6f, 0.6f), new CurveKey(1, 1, 0.2f, 0));
            ring.Colors = [Color.Hex("#7FD6F200"), Color.Hex("#58C4C8"), Color.Hex("#2F7F8600")];
            ring.Material = new Material("glow") { Texture = Texture.Paint(256, static (x, y) => MathF.Exp(-MathF.Pow((MathF.Sqrt(x * x + y * y) - 0.9f) * 28, 2))) };
            ring.Transform.LocalPosition = new Vector3(0, 0.12f, 0);
        }
    }
}
