using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A piece of the game's world to look at things in: floor squares, a light, a camera and some figures.</summary>
internal static class Theatre
{
    private static readonly Material s_surface = new("surface");

    public static void Build(int squares, int figures = 60)
    {
        Light light = new SceneObject("light").AddComponent<Light>();
        light.Transform.LocalEuler = new Vector3(50, 35, 0);

        Camera camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Background = Color.Hex("#0E2A33");
        camera.FieldOfView = 45;
        camera.SceneObject.AddComponent<PostProcessing>();
        camera.Transform.SetPlace(new Vector3(0, 13, -12), Maths.Euler(45, 0, 0));

        Mesh[] slabs = [.. Enumerable.Range(0, 6).Select(Slab)];
        Random random = new(3);
        int row = 0, column = 0;
        for (int i = 0; i < squares; i++)
        {
            MeshRenderer slab = Place(slabs[random.Next(slabs.Length)], new Vector3((column - 5) * 6, 0, (row - 2) * 6));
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

    public static MeshRenderer Place(Mesh mesh, Vector3 place)
    {
        MeshRenderer renderer = new SceneObject("thing").AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Material) = (mesh, s_surface);
        renderer.Transform.LocalPosition = place;
        return renderer;
    }

    private static Mesh Slab(int kind)
    {
        string[] tones = ["#D9B87E", "#D2AE73", "#DEC08A", "#CFA96C"];
        Random random = new(kind);
        Body body = new();
        body.Box(new Vector3(0, -0.55f, 0), new Vector3(5.94f, 0.9f, 5.94f), "#A9854F", 0.08f);
        body.Box(new Vector3(0, -2.4f, 0), new Vector3(5f, 3f, 5f), "#7B6040", 0.2f);
        // Flagstones of uneven size make the top.
        float split = 2f + random.NextSingle() * 2f, cross = 2f + random.NextSingle() * 2f;
        float[] x = [0, split, 6], z = [0, cross, 6];
        for (int i = 0; i < 2; i++)
        {
            for (int j = 0; j < 2; j++)
            {
                Vector3 size = new(x[i + 1] - x[i] - 0.07f, 0.24f, z[j + 1] - z[j] - 0.07f);
                body.Box(new Vector3((x[i] + x[i + 1]) / 2 - 3, -0.12f, (z[j] + z[j + 1]) / 2 - 3), size, tones[random.Next(4)], 0.05f);
            }
        }
        return body.Build(floor: false);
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
