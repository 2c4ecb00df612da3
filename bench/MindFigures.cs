using System.Numerics;
using Velmora.Engine;

namespace Velmora.Bench;

/// <summary>What movement and minds cost in one frame of a full fight.</summary>
internal static class MindFigures
{
    public static void Print()
    {
        Rays();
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

    private static T Solid<T>(string layer, Vector3 position) where T : Collider
    {
        SceneObject carrier = new(layer) { Layer = Layers.Number(layer) };
        carrier.Transform.Position = position;
        return carrier.AddComponent<T>();
    }
}
