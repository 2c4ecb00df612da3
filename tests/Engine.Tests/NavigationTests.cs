using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class NavigationTests
{
    // Two rooms of 18 x 18 with a hallway between them, made of squares of 6 x 6; the left room begins at (0, 0).
    private static readonly Rect[] s_rooms = [new(0, 0, 18, 18), new(18, 6, 12, 6), new(30, 0, 18, 18)];

    private static NavigationSurface Lay(params ReadOnlySpan<Rect> rooms)
    {
        foreach (Rect room in rooms)
        {
            for (float x = room.X; x < room.XMax; x += 6f)
            {
                for (float z = room.Y; z < room.YMax; z += 6f)
                {
                    SceneObject tile = new("tile") { Layer = Layers.Tile };
                    tile.Transform.Position = new Vector3(x + 3f, 0f, z + 3f);
                    tile.AddComponent<BoxCollider>().Size = new Vector3(6, 0, 6);
                }
            }
        }
        NavigationSurface surface = new SceneObject("floor").AddComponent<NavigationSurface>();
        surface.Build();
        return surface;
    }

    private static NavigationAgent Walker(float x, float z)
    {
        SceneObject walker = new("walker");
        walker.Transform.Position = new Vector3(x, 0, z);
        return walker.AddComponent<NavigationAgent>();
    }

    private static bool IsOnFloor(Vector3 point) => Navigation.Nearest(point, 0.001f, out _);

    [Fact]
    public void The_floor_is_what_the_tiles_cover_less_a_margin()
    {
        using HeadlessHost host = new();
        SceneObject idle = new("tile that waits in its pool") { Layer = Layers.Tile };
        idle.Transform.Position = new Vector3(10000);
        idle.AddComponent<BoxCollider>().Size = new Vector3(6, 0, 6);
        SceneObject ground = new("ground below the tiles") { Layer = Layers.Tile };
        ground.Transform.Position = new Vector3(0, -0.1f, 0);
        ground.AddComponent<BoxCollider>().Size = new Vector3(100, 0, 100);
        Lay(s_rooms);
        Assert.False(Navigation.Nearest(new Vector3(10000, 0, 10000), 100f, out _));
        Assert.True(IsOnFloor(new Vector3(18, 0, 9)), "where tiles meet there is no edge");
        Assert.True(IsOnFloor(new Vector3(0.5f, 0, 0.5f)));
        Assert.False(IsOnFloor(new Vector3(0.4f, 0, 5)));
        Assert.False(IsOnFloor(new Vector3(20, 0, 6.4f)));
        Assert.True(Navigation.Nearest(new Vector3(20, 0, 2), 5f, out Vector3 near));
        Assert.Equal(new Vector3(17.5f, 0, 2), near);
        Assert.False(Navigation.Nearest(new Vector3(-20, 0, 2), 5f, out _));
    }

    [Theory]
    [InlineData(2, 9, 40, 9, 40, 9)]
    [InlineData(2, 9, 2, 30, 2, 17.5)]
    [InlineData(2, 6.5, 40, 6.5, 40, 6.5)]
    [InlineData(9, 2, 40, 2, 17.5, 2)]
    public void A_ray_along_the_floor_ends_at_its_edge(float x1, float z1, float x2, float z2, float endX, float endZ)
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        Vector3 end = new(endX, 0, endZ);
        Assert.Equal(end != new Vector3(x2, 0, z2), Navigation.Ray(new Vector3(x1, 0, z1), new Vector3(x2, 0, z2), out Vector3 hit));
        Assert.True(Vector3.Distance(end, hit) < 0.01f, Maths.Text(hit));
    }

    [Fact]
    public void A_path_bends_only_at_the_corners_of_the_floor()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        NavigationPath path = new();
        Assert.True(Navigation.FindPath(new Vector3(2, 0, 2), new Vector3(46, 0, 2), path));
        Assert.Equal([new(2, 0, 2), new(17.5f, 0, 6.5f), new(30.5f, 0, 6.5f), new(46, 0, 2)], path.Corners);
        Assert.True(Navigation.FindPath(new Vector3(2, 0, 2), new Vector3(9, 0, 60), path));
        Assert.Equal([new(2, 0, 2), new(9, 0, 17.5f)], path.Corners);
    }

    [Fact]
    public void An_island_out_of_reach_is_approached_as_near_as_one_can()
    {
        using HeadlessHost host = new();
        Lay(s_rooms[0], s_rooms[2]);
        NavigationPath path = new();
        Assert.True(Navigation.FindPath(new Vector3(2, 0, 9), new Vector3(40, 0, 9), path));
        Assert.Equal(new Vector3(17.5f, 0, 9), path.Corners[^1]);
    }

    [Fact]
    public void An_agent_passes_corners_that_lie_on_one_line()
    {
        using HeadlessHost host = new();
        Lay(new(0, 6, 30, 18), new(24, 24, 12, 6), new(30, 30, 18, 6));
        NavigationAgent agent = Walker(36.7f, 30.8f);
        agent.Speed = 7f;
        // The line from the first corner leads exactly along the second one.
        agent.Destination = new Vector3(13.5f, 0, 16.5f);
        host.Step();
        Assert.True(host.RunUntil(() => !agent.HasPath, 6f), Maths.Text(agent.Transform.Position));
    }

    [Fact]
    public void An_agent_walks_to_its_destination_and_rests_there()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        NavigationAgent agent = Walker(2, 2);
        Vector3 destination = new(46.1f, 0.7f, 2.3f);
        agent.Destination = destination;
        Assert.True(agent.PathPending);
        host.Step();
        Assert.False(agent.PathPending);
        Assert.True(agent.HasPath);
        Assert.InRange(agent.RemainingDistance, 45f, 47f);
        agent.IsStopped = true;
        host.Run(1f);
        Assert.Equal(Vector3.Zero, agent.Velocity);
        agent.IsStopped = false;
        Assert.True(host.RunUntil(() => !agent.HasPath, 20f));
        Assert.Equal(destination, agent.Destination);
        Assert.Equal(0f, agent.RemainingDistance);
        Assert.True(Vector3.Distance(new Vector3(46.1f, 0, 2.3f), agent.Transform.Position) < 0.03f);

        // Carried away, it has no longer a destination, so that the same one can be given again.
        agent.Transform.Position = new Vector3(40, 0, 9);
        host.Step();
        Assert.NotEqual(destination, agent.Destination);
        Assert.False(agent.HasPath);
    }

    [Fact]
    public void A_warp_moves_what_is_switched_off_too()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        NavigationAgent agent = Walker(2, 2);
        agent.Enabled = false;
        agent.SceneObject.SetActive(false);
        agent.Warp(new Vector3(9, 0, 9));
        Assert.Equal(new Vector3(9, 0, 9), agent.Transform.Position);
        agent.Warp(new Vector3(9, 0, 500));
        Assert.Equal(new Vector3(9, 0, 17.5f), agent.Transform.Position);
    }

    [Fact]
    public void Without_a_floor_agents_wait_and_say_so_once()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        NavigationAgent agent = Walker(2, 2);
        agent.Warp(new Vector3(3, 0, 3));
        agent.Destination = new Vector3(9, 0, 9);
        agent.Velocity = Vector3.One;
        host.Run(0.2f);
        Assert.Contains("'walker'", Assert.Single(log.Take()));
        Assert.Equal(new Vector3(3, 0, 3), agent.Transform.Position);
        Assert.False(agent.FindPath(Vector3.Zero, new NavigationPath()));
        Lay(s_rooms);
        Assert.True(host.RunUntil(() => Vector3.Distance(agent.Transform.Position, new Vector3(9, 0, 9)) < 0.1f));
    }

    private sealed class Steerer : Component
    {
        public bool IsMoving;

        protected override void FixedUpdate()
        {
            NavigationAgent agent = GetComponent<NavigationAgent>()!;
            Vector3 before = agent.Velocity;
            Vector3 wanted = new(0, -3, 4);
            agent.Velocity = wanted;
            IsMoving = (wanted - before).Length() > 0f;
            Transform.Rotation = Maths.Look(wanted, Transform.Rotation);
        }
    }

    [Fact]
    public void A_steered_agent_moves_on_the_ground_and_stays_upright()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        NavigationAgent agent = Walker(9, 2);
        Steerer steerer = agent.SceneObject.AddComponent<Steerer>();
        host.Step();
        Vector3 start = agent.Transform.Position;
        for (int i = 0; i < 10; i++)
        {
            // Two physics steps in a frame: the second must see a difference as well.
            host.Step(1f / 30f);
            Assert.True(steerer.IsMoving);
        }
        Assert.Equal(4f / 3f, agent.Transform.Position.Z - start.Z, 3);
        Assert.Equal(Vector3.UnitY, agent.Transform.Up);
        steerer.Enabled = false;
        host.Run(1f);
        Assert.Equal(Vector3.Zero, agent.Velocity);
    }

    [Fact]
    public void A_hundred_agents_cross_the_floor_without_leaving_it_or_getting_stuck()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        List<NavigationAgent> agents = [];
        for (int i = 0; i < 100; i++)
        {
            bool isLeft = i % 2 == 0;
            agents.Add(Walker((isLeft ? 1.5f : 31.5f) + i / 2 % 8 * 2f, 1.5f + i / 16 * 2.4f));
        }
        Vector3[] starts = [.. agents.Select(agent => agent.Transform.Position)];
        for (int i = 0; i < agents.Count; i++)
        {
            agents[i].Destination = starts[i ^ 1];
        }
        host.Step();
        Assert.True(host.RunUntil(() =>
        {
            Assert.All(agents, agent => Assert.True(IsOnFloor(agent.Transform.Position)));
            return agents.TrueForAll(agent => !agent.HasPath);
        }, 60f));
        Assert.All(agents.Zip(starts.Select((_, i) => starts[i ^ 1])), pair => Assert.True(Vector3.Distance(pair.First.Transform.Position, pair.Second) < 0.5f));
    }

    [Fact]
    public void Walking_allocates_nothing()
    {
        using HeadlessHost host = new();
        Lay(s_rooms);
        NavigationAgent a = Walker(2, 2), b = Walker(46, 2);
        void Chase()
        {
            (a.Destination, b.Destination) = (b.Transform.Position, a.Transform.Position);
            Crowd.Advance(0.01f);
        }
        for (int i = 0; i < 50; i++)
        {
            Chase();
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Chase();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
