using System.Numerics;

namespace Velmora.Bench;

/// <summary>What movement and minds cost in one frame of a full fight.</summary>
internal sealed class MindFigures : Figures
{
    private const int Frames = 1000;

    public override void Measure()
    {
        Rays();
        Walkers();
        Trees();
        Cubes();
    }

    private static void Rays()
    {
        using HeadlessHost host = new();
        List<Transform> monsters = [];
        for (int i = 0; i < 300; i++)
        {
            Solid<BoxCollider>("Tile", new Vector3(i % 20 * 6, 0, i / 20 * 6)).Size = new Vector3(6, 0, 6);
        }
        for (int i = 0; i < 60; i++)
        {
            monsters.Add(Solid<CapsuleCollider>("Monster", new Vector3(i * 2, 1, i % 8 * 10)).Transform);
        }
        Print("10,000 rays among 60 monsters and 300 floor boxes", Median(Frames / 5, () =>
        {
            foreach (Transform monster in monsters)
            {
                monster.Position += new Vector3(0.01f, 0, 0);
            }
            for (int i = 0; i < 10_000; i++)
            {
                (float sin, float cos) = MathF.SinCos(i);
                Physics.Ray(new Vector3(60, 1.5f, 45), new Vector3(sin, -0.05f, cos), 30f, Layers.Everything, out _);
            }
        }));
    }

    private static void Walkers()
    {
        using HeadlessHost host = new();
        // Rooms of 5 x 5 squares, joined by hallways.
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
        Print("frame in which 100 agents chase one through rooms and hallways", Median(Frames, () =>
        {
            if (frame++ % 500 == 0)
            {
                hero.Destination = frame % 1000 == 1 ? new Vector3(110, 0, 110) : Vector3.Zero;
            }
            foreach (NavigationAgent monster in monsters)
            {
                monster.Destination = hero.Transform.Position;
            }
            host.Step();
        }));
    }

    private sealed class IsNear : ConditionTask
    {
        public SharedFloat Distance = 1f;

        protected override TreeStatus OnUpdate() => Transform.Position.Length() < Distance.Value ? TreeStatus.Success : TreeStatus.Failure;
    }

    private sealed class Linger : ActionTask
    {
        protected override TreeStatus OnUpdate() => TreeStatus.Running;
    }

    private static void Trees()
    {
        using HeadlessHost host = new();
        // As a monster thinks: three reactions beside a choice that death can interrupt.
        TreeAsset asset = TreeAsset.Read("monster", """
            <Tree>
              <Parallel>
                <Repeat><Selector>
                  <Sequence abort="true"><IsNear distance="1"/><Linger/></Sequence>
                  <Sequence abort="true"><IsNear distance="2"/><Linger/></Sequence>
                  <Sequence><IsNear distance="3"/><Linger/></Sequence>
                  <Sequence><Invert><IsNear distance="4"/></Invert><Linger/></Sequence>
                </Selector></Repeat>
                <Repeat><IsNear/></Repeat>
                <Repeat><IsNear/></Repeat>
                <Repeat><IsNear/></Repeat>
              </Parallel>
            </Tree>
            """);
        for (int i = 0; i < 200; i++)
        {
            SceneObject monster = new("monster");
            monster.Transform.Position = new Vector3(10, 0, i);
            monster.AddComponent<BehaviorTree>().Asset = asset;
        }
        Print("frame with 200 trees", Median(Frames, () => host.Step()));
    }

    private static void Cubes()
    {
        using HeadlessHost host = new();
        using EntityWorld world = new("Burst");
        Material material = new("Solid");
        for (int group = 0; group < 10; group++)
        {
            Entity template = world.CreateTemplate();
            world.Set(template, new Placement(Vector3.Zero, Quaternion.Identity, 0.2f));
            world.Set(template, new Solid(0.1f, 0.9f));
            world.Set(template, new Look(new Mesh([], []), material, Layers.Default));
            for (int i = 0; i < 300; i++)
            {
                (float sin, float cos) = MathF.SinCos(i);
                world.Set(world.Copy(template), new Motion(new Vector3(sin, 10f, cos)));
            }
        }
        Print("frame with 3,000 burst cubes", Median(Frames, () => host.Step()));
    }

    private static T Solid<T>(string layer, Vector3 position) where T : Collider
    {
        SceneObject carrier = new(layer) { Layer = Layers.Number(layer) };
        carrier.Transform.Position = position;
        return carrier.AddComponent<T>();
    }
}
