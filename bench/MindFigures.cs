using System.Numerics;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>What movement and minds cost in one frame of a full fight.</summary>
internal static class MindFigures
{
    public static void Print()
    {
        Rays();
        Walkers();
    }

    private static void Rays()
    {
        using HeadlessHost host = new();
        List<Transform> monsters = [];
        for (int i = 0; i < 300; i++)
        {
            BoxCollider floor = Solid<BoxCollider>("Tile", new Vector3(i % 20 * 6, 0, i / 20 * 6));
            floor.Size = new Vector3(6, 0, 6);
        }
        for (int i = 0; i < 60; i++)
        {
            monsters.Add(Solid<CapsuleCollider>("Monster", new Vector3(i * 2, 1, i % 8 * 10)).Transform);
        }
        int hits = 0;
        Figure.Time("10,000 rays among 60 monsters and 300 floor boxes", () =>
        {
            foreach (Transform monster in monsters)
            {
                monster.Position += new Vector3(0.01f, 0, 0);
            }
            for (int i = 0; i < 10_000; i++)
            {
                (float sin, float cos) = MathF.SinCos(i);
                hits += Physics.Ray(new Vector3(60, 1.5f, 45), new Vector3(sin, -0.05f, cos), 30f, Layers.Everything, out _) ? 1 : 0;
            }
        });
    }

    private static void Walkers()
    {
        using HeadlessHost host = new();
        // Rooms of 5 x 5 squares in a ring, joined by hallways.
        for (int i = 0; i < 400; i++)
        {
            (int x, int z) = (i % 20, i / 20);
            if ((x % 7 < 5 && z % 7 < 5) || x % 7 == 2 || z % 7 == 2)
            {
                Solid<BoxCollider>("Tile", new Vector3(x * 6, 0, z * 6)).Size = new Vector3(6, 0, 6);
            }
        }
        new SceneObject("floor").AddComponent<NavigationSurface>().Build();
        NavigationAgent hero = new SceneObject("hero").AddComponent<NavigationAgent>();
        List<NavigationAgent> monsters = [];
        for (int i = 0; i < 100; i++)
        {
            NavigationAgent monster = new SceneObject("monster").AddComponent<NavigationAgent>();
            monster.Transform.Position = new Vector3(i % 10 * 11, 0, i / 10 * 11);
            monsters.Add(monster);
        }
        int frame = 0;
        Figure.Time("100 agents chase one that runs through rooms and hallways", () =>
        {
            if (frame++ % 300 == 0)
            {
                hero.Destination = frame % 600 == 1 ? new Vector3(110, 0, 110) : Vector3.Zero;
            }
            foreach (NavigationAgent monster in monsters)
            {
                monster.Destination = hero.Transform.Position;
            }
            host.Step();
        }, calls: 1000);
    }

    private static T Solid<T>(string layer, Vector3 position) where T : Collider
    {
        SceneObject carrier = new(layer) { Layer = Layers.Number(layer) };
        carrier.Transform.Position = position;
        return carrier.AddComponent<T>();
    }
}
