/*
 * Checks the ray, line and overlap queries of Physics against colliders placed by hand, whose
 * default shapes reach 0.5 from centre to side. Each test opens a HeadlessHost, builds objects
 * with Solid and asks at once, without stepping a frame. RayAll writes into _hits and returns a
 * count, from which Names makes a string of object names in hit order. One test holds RayAll
 * against a plain loop over the colliders, another measures allocations.
 */
using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class PhysicsTests
{
    private static readonly int s_monsters = Layers.Mask("Monster");
    /// <summary>
    /// Slots past the returned count may hold hits of an earlier call, so Names slices by the
    /// count.
    /// </summary>
    private readonly RayHit[] _hits = new RayHit[8];

    private static T Solid<T>(string name, Vector3 position, string layer = "Monster") where T : Collider
    {
        SceneObject carrier = new(name) { Layer = Layers.Number(layer) };
        carrier.Transform.Position = position;
        return carrier.AddComponent<T>();
    }

    private string Names(int count) => string.Join(",", _hits[..count].Select(hit => hit.SceneObject.Name));

    [Fact]
    public void A_ray_tells_what_it_enters_nearest_first()
    {
        using HeadlessHost host = new();
        Solid<SphereCollider>("c", new Vector3(0, 1, 9));
        Solid<CapsuleCollider>("a", new Vector3(0, 1, 3));
        Solid<BoxCollider>("b", new Vector3(0, 1, 6));
        Solid<BoxCollider>("other layer", new Vector3(0, 1, 7), "Player");
        Solid<BoxCollider>("aside", new Vector3(2, 1, 7));
        Vector3 from = new(0, 0.8f, 0);
        // The direction is three units long, yet the first distance is 3 - 0.5 = 2.5, so distances
        // are in world units and not in multiples of the direction. Creation order was c, a, b;
        // the expected order comes from distance alone.
        Assert.Equal("a,b,c", Names(Physics.RayAll(from, Vector3.UnitZ * 3f, 20f, s_monsters, _hits)));
        Assert.Equal(2.5f, _hits[0].Distance, 4);
        Assert.Equal(5.5f, _hits[1].Point.Z, 4);
        // With room for two, the nearest two must stay; filling the buffer in creation order would
        // give c and a.
        Assert.Equal("a,b", Names(Physics.RayAll(from, Vector3.UnitZ, 20f, s_monsters, _hits.AsSpan(0, 2))));
        Assert.Equal("a", Names(Physics.RayAll(from, Vector3.UnitZ, 5.4f, s_monsters, _hits)));
        Assert.Equal(0, Physics.RayAll(from, Vector3.UnitZ, 20f, s_monsters, []));
        Assert.Equal(0, Physics.RayAll(from, Vector3.Zero, 20f, s_monsters, _hits));
        Assert.False(Physics.Line(from, from, s_monsters, out _));
    }

    [Fact]
    public void A_ray_that_begins_inside_does_not_meet_what_it_leaves()
    {
        using HeadlessHost host = new();
        // The array is built before the loop, so at first all three overlap at the origin.
        // DestroyNow ends each pass by taking one away, and the last pass tests the box alone.
        foreach (Collider collider in new Collider[] { Solid<SphereCollider>("ball", default), Solid<CapsuleCollider>("pillar", default), Solid<BoxCollider>("box", default) })
        {
            Assert.False(Physics.Line(Vector3.Zero, new Vector3(0, 0, 5), s_monsters, out _));
            Assert.True(Physics.Line(new Vector3(0, 0, 5), Vector3.Zero, s_monsters, out RayHit hit));
            Assert.Equal(4.5f, hit.Distance, 4);
            EngineObject.DestroyNow(collider.SceneObject);
        }
    }

    [Fact]
    public void A_floor_without_height_is_met_from_above()
    {
        using HeadlessHost host = new();
        BoxCollider floor = Solid<BoxCollider>("floor", new Vector3(2.5f, 0, 2.5f), "Tile");
        // Around its centre at 2.5 the floor spans -0.5 to 5.5 in x and z. The slanted ray falls
        // 10 and drifts 10 * 0.1 = 1, landing at x = 5; a drop at 5.6 misses the edge, and a ray
        // from below at 5.4 still hits.
        floor.Size = new Vector3(6, 0, 6);
        Assert.True(Physics.Ray(new Vector3(4, 10, 5), new Vector3(0.1f, -1, 0), 200f, Layers.Mask("Tile"), out RayHit hit));
        Assert.Equal(0f, hit.Point.Y, 4);
        Assert.Equal(5f, hit.Point.X, 4);
        Assert.False(Physics.Ray(new Vector3(5.6f, 10, 5), -Vector3.UnitY, 200f, Layers.Mask("Tile"), out _));
        Assert.True(Physics.Ray(new Vector3(5.4f, -3, 5), Vector3.UnitY, 200f, Layers.Mask("Tile"), out _));
    }

    [Fact]
    public void Answers_hold_for_what_was_moved_turned_or_switched_a_line_before()
    {
        using HeadlessHost host = new();
        SceneObject parent = new("parent");
        BoxCollider box = Solid<BoxCollider>("box", default);
        box.Size = new Vector3(4, 1, 1);
        box.Transform.SetParent(parent.Transform);
        // The box reaches 2 along x but only 0.5 along z, so a ray down at z = 1.5 passes it until
        // the parent's quarter turn swings the long side round. No frame runs between a change and
        // the question.
        Vector3 above = new(0, 5, 1.5f);
        Assert.False(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
        parent.Transform.Euler = new Vector3(0, 90, 0);
        Assert.True(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
        parent.Transform.Position = new Vector3(50, 0, 0);
        Assert.False(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
        Assert.True(Physics.Ray(above + new Vector3(50, 0, 0), -Vector3.UnitY, 9f, s_monsters, out _));
        parent.Transform.Position = Vector3.Zero;
        box.Enabled = false;
        Assert.False(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
        box.Enabled = true;
        Assert.True(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
        box.SceneObject.Layer = Layers.Default;
        Assert.False(Physics.Ray(above, -Vector3.UnitY, 9f, s_monsters, out _));
    }

    /// <summary>
    /// Sphere and collider touch up to 0.25 + 0.5 = 0.75, which lies between the two distances.
    /// </summary>
    [Theory]
    [InlineData(0.74f, true)]
    [InlineData(0.76f, false)]
    public void A_sphere_finds_what_it_touches(float distance, bool expected)
    {
        using HeadlessHost host = new();
        Collider[] found = new Collider[1];
        Solid<CapsuleCollider>("pillar", new Vector3(distance, 0, 0));
        Solid<BoxCollider>("box", new Vector3(-distance, 0, 10));
        Assert.Equal(expected ? 1 : 0, Physics.Overlap(new Vector3(0, 0.4f, 0), 0.25f, s_monsters, found));
        Assert.Equal(expected ? 1 : 0, Physics.Overlap(new Vector3(0, 0.4f, 10), 0.25f, s_monsters, found));
    }

    [Fact]
    public void A_quick_look_misses_nothing_that_the_exact_one_finds()
    {
        using HeadlessHost host = new();
        // A fixed seed repeats the same scene and rays, so a failure can be run again.
        Random random = new(5);
        Vector3 Anywhere(float reach) => new((random.NextSingle() - 0.5f) * reach, (random.NextSingle() - 0.5f) * reach, (random.NextSingle() - 0.5f) * reach);
        for (int i = 0; i < 60; i++)
        {
            Collider collider = (i % 3) switch
            {
                0 => Solid<BoxCollider>("box", Anywhere(10)),
                1 => Solid<SphereCollider>("ball", Anywhere(10)),
                _ => Solid<CapsuleCollider>("pillar", Anywhere(10)),
            };
            collider.Transform.Euler = Anywhere(300);
            collider.Center = Anywhere(1);
        }
        // One slot for each collider, so that a full buffer cannot cut the count short.
        RayHit[] hits = new RayHit[60];
        int total = 0;
        for (int i = 0; i < 500; i++)
        {
            (Vector3 from, Vector3 to) = (Anywhere(16), Anywhere(16));
            Vector3 direction = Vector3.Normalize(to - from);
            float length = Vector3.Distance(from, to);
            int count = Physics.RayAll(from, direction, length, Layers.Everything, hits);
            // The slow way to the same answer: every collider is asked on its own, and a hit at
            // exactly the segment's length still counts.
            int expected = Physics.Colliders.Count(collider => collider.IsHit(from, direction, out float at) && at <= length);
            Assert.Equal(expected, count);
            total += expected;
        }
        // Without enough hits the loop could pass by comparing zero with zero.
        Assert.True(total > 100);
    }

    [Fact]
    public void Questions_allocate_nothing()
    {
        using HeadlessHost host = new();
        Collider[] found = new Collider[4];
        Transform monster = Solid<CapsuleCollider>("monster", new Vector3(0, 1, 3)).Transform;
        Solid<BoxCollider>("box", new Vector3(0, 1, 6));
        int answers = 0;
        void Ask()
        {
            monster.Position += new Vector3(0.001f, 0, 0);
            answers += Physics.RayAll(new Vector3(0, 1, 0), Vector3.UnitZ, 20f, s_monsters, _hits);
            answers += Physics.Overlap(new Vector3(0, 1, 6), 0.25f, s_monsters, found);
        }
        // A first round outside the measurement takes the one-time costs; its answers still count.
        Ask();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Ask();
        }
        // A round gives two ray hits and one overlap, so 101 rounds make 303. The monster drifts
        // only 0.101 in all, less than its radius of 0.5, and is hit to the end.
        Assert.Equal((303, 0), (answers, GC.GetAllocatedBytesForCurrentThread() - before));
    }
}
