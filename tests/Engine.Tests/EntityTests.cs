using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class EntityTests
{
    private record struct LifeTime(float Value);

    private sealed class Spawn(Entity template, int count)
    {
        public Entity Template { get; } = template;
        public int Count { get; } = count;
    }

    private sealed class Ageing : EntitySystem
    {
        public override void Update(float seconds)
        {
            Column<LifeTime> lives = World.All<LifeTime>();
            foreach (Entity entity in World.With<LifeTime>())
            {
                ref LifeTime life = ref lives[entity];
                life.Value -= seconds;
                if (life.Value <= 0f)
                {
                    World.DestroyLater(entity);
                    Assert.True(World.Exists(entity));
                }
            }
        }
    }

    private sealed class Spawning : EntitySystem
    {
        public override void Update(float seconds)
        {
            foreach (Entity spawner in World.With<Spawn>())
            {
                Spawn spawn = World.All<Spawn>()[spawner];
                for (int i = 0; i < spawn.Count; i++)
                {
                    World.Set(World.Copy(spawn.Template), new Motion(new Vector3(i, 5, 0)));
                }
                World.Remove<Spawn>(spawner);
            }
        }
    }

    private sealed class Failing : EntitySystem
    {
        public override void Update(float seconds) => throw new InvalidOperationException("no");
    }

    private static SceneObject Cube()
    {
        SceneObject template = new("cube", scene: null, isRect: false) { Layer = Layers.Number("Effect") };
        template.Transform.LocalScale = new Vector3(0.2f);
        MeshRenderer renderer = template.AddComponent<MeshRenderer>();
        renderer.Mesh = new Mesh([new MeshVertex(Vector3.Zero, Vector3.UnitY, 0)], [0, 0, 0]);
        renderer.Material = new Material("Solid");
        template.AddComponent<EntityBody>().Gravity = 2f;
        return template;
    }

    [Fact]
    public void Spawners_copy_their_template_and_fade_away()
    {
        using HeadlessHost host = new();
        using EntityWorld world = new("Test");
        using LogLines log = new();
        world.Add(new Failing());
        world.Add(new Spawning());
        world.Add(new Ageing());
        Entity template = world.Convert(Cube());
        Entity spawner = world.Create();
        world.Set(spawner, new LifeTime(0.05f));
        world.Set(spawner, new Spawn(template, 200));
        host.Step();
        Assert.Contains("Failing in the world 'Test'", Assert.Single(log.Take()));
        Assert.Equal(202, world.Count);
        host.Run(0.1f);
        Assert.Equal(201, world.Count);
        Assert.False(world.Exists(spawner));
        world.Set(spawner, new LifeTime(9f));
        Entity next = world.Create();
        Assert.Equal(spawner.Index, next.Index);
        Assert.False(world.Has<LifeTime>(next));

        // A template that never came: nothing is made, and nobody else is touched.
        Entity nobody = world.Copy(default);
        world.All<Placement>()[nobody].Scale = 5f;
        world.Set(nobody, new LifeTime(1f));
        Assert.Equal((202, false), (world.Count, world.Exists(nobody)));
    }

    [Fact]
    public void Bodies_bounce_on_the_floor_until_their_solid_is_taken_away()
    {
        using HeadlessHost host = new();
        using EntityWorld world = new("Test");
        Entity cube = world.Copy(world.Convert(Cube()));
        world.All<Placement>()[cube].Position.Y = 0.1f;
        world.Set(cube, new Motion(new Vector3(3, 4, 0)));
        float lowest = 9f, highest = 0f;
        for (int i = 0; i < 300; i++)
        {
            host.Step();
            float height = world.All<Placement>()[cube].Position.Y;
            (lowest, highest) = (MathF.Min(lowest, height), MathF.Max(highest, height));
        }
        Assert.Equal(0.1f, lowest, 4);
        // Twice the gravity: 4² / (2 * 19.62).
        Assert.InRange(highest, 0.45f, 0.55f);
        Assert.Equal(0.1f, world.All<Placement>()[cube].Position.Y, 4);
        Assert.InRange(world.All<Motion>()[cube].Velocity.Length(), 0f, 0.1f);
        world.Remove<Solid>(cube);
        host.Run(1f);
        Assert.InRange(world.All<Placement>()[cube].Position.Y, -12f, -8f);
    }

    [Fact]
    public void Equal_looks_are_shown_by_one_renderer_as_long_as_there_are_any()
    {
        using HeadlessHost host = new();
        using EntityWorld world = new("Test");
        Entity template = world.Convert(Cube());
        Entity[] cubes = [.. Enumerable.Range(0, 3).Select(_ => world.Copy(template))];
        host.Step();
        InstancedRenderer renderer = Assert.Single(SceneObject.FindComponents<InstancedRenderer>());
        Assert.Equal(3, renderer.Instances.Count);
        Assert.Equal(0.2f, renderer.Instances[0].World.M11, 4);
        Assert.Equal("Effect", Layers.Name(renderer.SceneObject.Layer));
        foreach (Entity cube in cubes)
        {
            world.Destroy(cube);
        }
        host.Step();
        Assert.Empty(renderer.Instances);
        world.Dispose();
        host.Step();
        Assert.True(renderer == null);
    }

    private readonly struct Count(Column<LifeTime> lives) : IEntityJob
    {
        public void Run(Entity entity) => lives[entity].Value++;
    }

    [Theory]
    [InlineData(100)]
    [InlineData(30_000)]
    public void A_job_reaches_every_entity_once(int count)
    {
        using EntityWorld world = new("Test");
        Entity template = world.CreateTemplate();
        world.Set(template, new LifeTime());
        for (int i = 0; i < count; i++)
        {
            world.Copy(template);
        }
        Column<LifeTime> lives = world.All<LifeTime>();
        EntityWorld.RunAll(world.With<LifeTime>(), new Count(lives));
        int visited = 0;
        foreach (Entity entity in world.With<LifeTime>())
        {
            Assert.Equal(1f, lives[entity].Value);
            visited++;
        }
        Assert.Equal((count, 0f), (visited, lives[template].Value));
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using HeadlessHost host = new();
        using EntityWorld world = new("Test");
        world.Add(new Ageing());
        Entity template = world.Convert(Cube());
        for (int i = 0; i < 500; i++)
        {
            Entity cube = world.Copy(template);
            world.Set(cube, new Motion(new Vector3(1, 5, 0)));
            world.Set(cube, new LifeTime(100f));
        }
        for (int i = 0; i < 50; i++)
        {
            EntityWorld.AdvanceAll(0.01f);
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            EntityWorld.AdvanceAll(0.01f);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
