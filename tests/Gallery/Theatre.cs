using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A piece of the game's world to look at things in: floor squares, a light, a camera and some figures.</summary>
internal static class Theatre
{
    private static readonly Material s_surface = new("surface"), s_stone = new("surface");

    public static void Build(int squares, int figures = 60)
    {
        Light light = new SceneObject("light").AddComponent<Light>();
        light.Transform.LocalEuler = new Vector3(50, 35, 0);

        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Background = Color.Hex("#0E2A33");
        camera.FieldOfView = 45;
        camera.SceneObject.AddComponent<PostProcessing>();
        camera.Transform.SetPlace(new Vector3(0, 13, -12), Maths.Euler(45, 0, 0));

        s_stone.Texture = Texture.Paint(256, Stone, isRepeating: true);
        Mesh[] slabs = [.. Enumerable.Range(0, 6).Select(Slab)];
        Random random = new(3);
        int row = 0, column = 0;
        for (int i = 0; i < squares; i++)
        {
            // Steps that share no divisor with the kinds keep equal ones apart.
            MeshRenderer slab = Place(slabs[(column * 2 + row * 3 + row / 2) % slabs.Length], new Vector3((column - 5) * 6, -0.05f, (row - 2) * 6), s_stone);
            slab.Transform.LocalEuler = new Vector3(0, random.Next(4) * 90, 0);
            slab.CastsShadow = false;
            if (++column == 11)
            {
                (column, row) = (0, row + 1);
            }
        }
        Mesh guard = Guard("#B5482F", "#3C5A63"), other = Guard("#4FA3E0", "#6B5138");
        for (int i = 0; i < figures; i++)
        {
            Vector3 place = i == 0 ? Vector3.Zero : new Vector3(random.NextSingle() * 30 - 15, 0, random.NextSingle() * 40 - 6);
            Place(i % 2 == 0 ? guard : other, place).Transform.LocalEuler = new Vector3(0, i == 0 ? 200 : random.Next(360), 0);
        }
    }

    /// <summary>Specks that drift through the light, and a start plate's slow ring.</summary>
    public static void AddLife()
    {
        Particles dust = new SceneObject("dust").AddComponent<Particles>();
        (dust.Loops, dust.Rate, dust.Life, dust.Radius, dust.Size) = (true, 14, new(4, 7), 9, new(0.05f, 0.12f));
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

    public static MeshRenderer Place(Mesh mesh, Vector3 place, Material? material = null)
    {
        MeshRenderer renderer = new SceneObject("thing").AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Material) = (mesh, material ?? s_surface);
        renderer.Transform.LocalPosition = place;
        return renderer;
    }

    /// <summary>Clouds of three sizes that join at the edges.</summary>
    private static float Stone(float x, float y)
    {
        float sum = 0;
        foreach ((int cells, float share) in ((int, float)[])[(5, 0.09f), (20, 0.05f), (90, 0.07f)])
        {
            float u = (x + 1) / 2 * cells, v = (y + 1) / 2 * cells;
            int column = (int)u, row = (int)v;
            (u, v) = (Soft(u - column), Soft(v - row));
            sum += share * float.Lerp(float.Lerp(Cell(column, row), Cell(column + 1, row), u), float.Lerp(Cell(column, row + 1), Cell(column + 1, row + 1), u), v);

            float Cell(int i, int j) => MathF.Abs(MathF.Sin(i % cells * 12.9898f + j % cells * 78.233f + cells) * 43758.547f) % 1;
        }
        return 1 - sum;

        static float Soft(float share) => share * share * (3 - 2 * share);
    }

    private static Mesh Slab(int kind)
    {
        const string Frame = "#C9A263", Dark = "#6E5433", Inlay = "#2F7F86";
        string[] plates = ["#DDBE86", "#D6B57A", "#E0C48F"];
        Body body = new();
        body.Box(new Vector3(0, -0.5f, 0), new Vector3(5.94f, 1f, 5.94f), Frame, 0.09f);
        body.Box(new Vector3(0, -1.9f, 0), new Vector3(5.2f, 2.2f, 5.2f), "#8A6A42", 0.25f);
        body.Box(new Vector3(0, -3.6f, 0), new Vector3(3.6f, 2f, 3.6f), "#6B5138", 0.3f);
        if (kind is 0 or 3)
        {
            Plate(0, 0, 4.9f, 4.9f, plates[kind / 2]);
        }
        else if (kind is 1 or 4)
        {
            float at = kind == 1 ? 0.4f : -0.9f;
            Plate(0, (at - 2.45f) / 2, 4.9f, at + 2.4f, plates[0]);
            Plate((at - 2.45f) / 2, (at + 2.45f) / 2, at + 2.4f, 2.4f - at, plates[1]);
            Plate((at + 2.45f) / 2, (at + 2.45f) / 2, 2.4f - at, 2.4f - at, plates[2]);
        }
        else
        {
            for (int i = 0; i < 4; i++)
            {
                Plate((i % 2 - 0.5f) * 2.46f, (i / 2 - 0.5f) * 2.46f, 2.4f, 2.4f, plates[(i + kind) % 3]);
            }
        }
        if (kind == 3)
        {
            // An eye, let into the stone.
            Line(0, 0.75f, 2.4f, 14); Line(0, -0.75f, 2.4f, -14); Line(-1.15f, 0, 1.1f, 70); Line(1.15f, 0, 1.1f, 110);
            body.Box(new Vector3(0, 0.06f, 0), new Vector3(0.6f, 0.06f, 0.6f), Inlay, 0.02f, glow: 0.35f, turn: new Vector3(0, 45, 0));
        }
        if (kind == 0)
        {
            Crack(-1.9f, 1.2f, 1.1f, 35); Crack(-1.1f, 0.75f, 0.9f, 10); Crack(-0.45f, 0.95f, 0.6f, -30);
        }
        return body.Build(floor: false);

        void Plate(float x, float z, float width, float depth, string color) => body.Box(new Vector3(x, -0.05f, z), new Vector3(width, 0.2f, depth), color, 0.05f);
        void Line(float x, float z, float length, float turn) => body.Box(new Vector3(x, 0.055f, z), new Vector3(length, 0.05f, 0.16f), Inlay, 0.02f, glow: 0.35f, turn: new Vector3(0, turn, 0));
        void Crack(float x, float z, float length, float turn) => body.Box(new Vector3(x, 0.035f, z), new Vector3(length, 0.04f, 0.05f), Dark, 0.01f, turn: new Vector3(0, turn, 0));
    }

    private static Mesh Guard(string cloth, string skin) => new Body()
        .Box(new Vector3(-0.2f, 0.25f, 0), new Vector3(0.28f, 0.5f, 0.34f), skin, 0.05f)
        .Box(new Vector3(0.2f, 0.25f, 0), new Vector3(0.28f, 0.5f, 0.34f), skin, 0.05f)
        .Box(new Vector3(0, 0.85f, 0), new Vector3(0.85f, 0.8f, 0.55f), cloth, 0.1f, 1.15f)
        .Box(new Vector3(0, 0.62f, 0), new Vector3(0.9f, 0.14f, 0.6f), "#C79A4B", 0.04f)
        .Box(new Vector3(-0.62f, 0.85f, 0.05f), new Vector3(0.26f, 0.65f, 0.28f), skin, 0.07f)
        .Box(new Vector3(0.62f, 0.85f, 0.05f), new Vector3(0.26f, 0.65f, 0.28f), skin, 0.07f)
        .Box(new Vector3(0, 1.62f, 0), new Vector3(0.8f, 0.7f, 0.7f), skin, 0.14f)
        .Box(new Vector3(-0.16f, 1.62f, 0.36f), new Vector3(0.12f, 0.12f, 0.06f), "#FFE066", 0.02f, glow: 1)
        .Box(new Vector3(0.16f, 1.62f, 0.36f), new Vector3(0.12f, 0.12f, 0.06f), "#FFE066", 0.02f, glow: 1)
        .Box(new Vector3(-0.25f, 2.1f, 0), new Vector3(0.2f, 0.45f, 0.16f), cloth, 0.04f, 0.4f)
        .Box(new Vector3(0.25f, 2.1f, 0), new Vector3(0.2f, 0.45f, 0.16f), cloth, 0.04f, 0.4f)
        .Build();
}
