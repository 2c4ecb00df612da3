/*
 * Checks what reaches App.Picture and the Screen when a HeadlessHost runs. A typical test sets up
 * a main camera with Eye and objects with Thing, steps a frame so that the lists are filled, and
 * then reads views, draw calls and instances. Seen turns the first view into text in which an
 * object's x coordinate serves as its label, so a test that moves or adds objects must keep their
 * x values telling. Further tests cover projection, particles, ribbons and picture size.
 */
using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

/// <summary>What cameras see, read from the list that is drawn.</summary>
public class PictureTests
{
    /// <summary>
    /// One triangle, but its corners run from -0.5 to 0.5 on each axis, so it has the extent of a
    /// unit cube. Things share this one mesh, which lets those of equal material join in one draw
    /// call.
    /// </summary>
    private static readonly Mesh s_box = new(
        [new MeshVertex(new Vector3(-0.5f), Vector3.UnitY, uint.MaxValue), new MeshVertex(new Vector3(0.5f), Vector3.UnitY, uint.MaxValue), new MeshVertex(Vector3.UnitX * 0.5f, Vector3.UnitY, uint.MaxValue)],
        [0, 1, 2]);

    private static Camera Eye(Vector3 place, Vector3 turn = default)
    {
        Camera camera = new SceneObject("eye") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.SetPlace(place, Maths.Euler(turn));
        return camera;
    }

    private static MeshRenderer Thing(Vector3 place, Material material, string layer = "Default")
    {
        MeshRenderer renderer = new SceneObject("thing") { Layer = Layers.Number(layer) }.AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Material) = (s_box, material);
        renderer.Transform.Position = place;
        return renderer;
    }

    /// <summary>Where along x things are drawn, in their order, with a bar between two calls.</summary>
    private static string Seen() => string.Join(" | ", App.Picture.Views[0].Meshes.Select(draw =>
        string.Join(" ", App.Picture.Instances.GetRange(draw.FirstInstance, draw.InstanceCount).Select(one => one.World.Translation.X))));

    /// <summary>
    /// Both D3D12 names begin alike, so the part in brackets has to decide. An empty name counts as
    /// hardware.
    /// </summary>
    [Theory]
    [InlineData("llvmpipe (LLVM 15.0.7, 256 bits)", true)]
    [InlineData("Google SwiftShader", true)]
    [InlineData("D3D12 (Microsoft Basic Render Driver)", true)]
    [InlineData("GDI Generic", true)]
    [InlineData("Apple Software Renderer", true)]
    [InlineData("Apple M2", false)]
    [InlineData("D3D12 (Intel(R) UHD Graphics 620)", false)]
    [InlineData("Mesa Intel(R) UHD Graphics 620 (KBL GT2)", false)]
    [InlineData("", false)]
    public void Software_that_draws_in_place_of_a_graphics_card_is_known_by_its_name(string renderer, bool isSoftware) =>
        Assert.Equal(isSoftware, Painter.IsSoftware(renderer));

    [Theory]
    [InlineData(0, 0, 10, 540, 960, 10)] // straight ahead
    [InlineData(1, 0, 10, 626.6f, 960, 10)] // right is right
    [InlineData(0, 1, 10, 540, 1046.6f, 10)] // and up is up
    [InlineData(0, 0, 0.3f, 540, 960, 0.3f)]
    public void Points_are_seen_where_they_are_and_found_again(float x, float y, float z, float pixelX, float pixelY, float distance)
    {
        using HeadlessHost host = new();
        Camera camera = Eye(new Vector3(3, 4, 5), new Vector3(20, 130, 0));
        // The angle is vertical and in degrees. It gives 960 * 8.66 / 9.6 = 866 pixels per unit at
        // distance 1, so a point 1 aside and 10 ahead lies 86.6 pixels from the centre: 540 + 86.6
        // = 626.6.
        camera.FieldOfView = 2 * MathF.Atan(9.6f / 8.66f) * Maths.RadToDeg;
        Vector3 point = camera.Transform.ToWorld(new Vector3(x, y, z)), pixel = camera.WorldToScreen(point);
        Assert.True(Vector3.Distance(new Vector3(pixelX, pixelY, distance), pixel) < 0.1f, $"{pixel}");
        Assert.True(Vector3.Distance(point, camera.ScreenToWorld(pixel)) < 1e-3f);
        Ray ray = camera.ScreenRay(new Vector2(pixel.X, pixel.Y));
        // For a direction of length 1, the length of the cross product is the point's distance
        // from the ray's line.
        Assert.True(Vector3.Cross(ray.Direction, point - ray.Origin).Length() < 1e-3f, "the ray through a pixel meets the point");
    }

    /// <summary>
    /// Dividing by a depth of -5 would mirror a point to the other side and put (0, 0, -5) in the
    /// middle of the picture; a depth of 0 allows no division. The answer must lie off the screen,
    /// on the point's own side.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -5)]
    [InlineData(0.001f, 0, -5)]
    [InlineData(2, 3, -5)]
    [InlineData(-2, 1, 0)]
    public void A_point_behind_the_camera_is_never_on_the_screen(float x, float y, float z)
    {
        using HeadlessHost host = new();
        Vector3 pixel = Eye(default).WorldToScreen(new Vector3(x, y, z));
        Assert.False(Screen.SafeArea.Contains(new Vector2(pixel.X, pixel.Y)), $"{pixel}");
        // Comparisons bind before ==, so this reads (x > 0) == (pixel.X > 540), with 540 as the
        // middle of the picture.
        Assert.True(x == 0 || x > 0 == pixel.X > 540, "one turns to the side on which it lies");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    public void Squares_of_a_floor_show_each_of_their_meshes_also_when_they_get_others_where_they_lie(int count)
    {
        using HeadlessHost host = new();
        Eye(new Vector3(0f, 100f, 0f), new Vector3(90f, 0f, 0f));
        Material stone = new("surface");
        List<PavingRenderer> floor = [];
        for (int i = 0; i < 100; i++)
        {
            floor.Add(new SceneObject("square").AddComponent<PavingRenderer>());
            (floor[i].Meshes, floor[i].Material) = ([s_box], stone);
            floor[i].Transform.Position = new Vector3(i % 10 - 5, 0f, i / 10 - 5) * 6f;
        }
        host.Step();
        Mesh[] meshes = [.. Enumerable.Range(0, count).Select(static _ => new Mesh(s_box.Vertices, s_box.Indices))];
        // The squares have been shown once and do not move, so their Mesh must follow the new
        // array without any other change. Comparing sets asks that each mesh is used at least
        // once, not how often.
        floor.ForEach(square => square.Meshes = meshes);
        host.Step();
        Assert.Equal(meshes.ToHashSet(), floor.Select(static square => square.Mesh!).ToHashSet());
    }

    [Fact]
    public void Equal_things_are_drawn_together_and_only_where_a_camera_looks()
    {
        using HeadlessHost host = new();
        Material stone = new("surface"), gold = new("surface");
        Eye(default);
        for (int i = -1; i < 2; i++)
        {
            Thing(new Vector3(1, i, 10), stone);
        }
        Thing(new Vector3(2.5f, 0, 10), gold);
        Thing(new Vector3(0, 0, -10), gold); // behind
        Thing(new Vector3(10000), gold); // where pools keep what is idle
        // Another test draws default-layer things at x = 2 and x = 3 at this depth, so the layer
        // alone keeps these two out.
        Thing(new Vector3(2, 0, 10), gold, "Hide");
        Thing(new Vector3(3, 0, 10), gold, "UI");
        Thing(new Vector3(4, 0, 10), gold).SceneObject.SetActive(false);
        host.Step();
        // The three stone things share mesh and material and make one call; gold is another
        // material, though of the same shader, and gets its own. Sorting leaves the order of the
        // calls open.
        Assert.Equal(["1 1 1", "2.5"], Seen().Split(" | ").Order());
    }

    [Fact]
    public void See_through_things_come_last_from_far_to_near()
    {
        using HeadlessHost host = new();
        Eye(default);
        Material glass = new("veil"), stone = new("surface"), fading = new("surface") { Queue = 3000 };
        Thing(new Vector3(1, 0, 5), glass);
        Thing(new Vector3(2, 0, 15), fading);
        Thing(new Vector3(3, 0, 10), glass);
        Thing(new Vector3(4, 0, 20), glass).SortingOrder = 1;
        Thing(new Vector3(0, 0, 2), stone);
        host.Step();
        // The see-through things go by distance, 15, 10, 5, but the one at 20 comes last for its
        // higher SortingOrder. Neighbours of one material still share a call, hence 3 1 4. Queue
        // 3000 puts fading among them although it has the shader of stone.
        Assert.Equal("0 | 2 | 3 1 4", Seen());
    }

    [Fact]
    public void The_backdrop_comes_first_and_solid_things_from_near_to_far()
    {
        using HeadlessHost host = new();
        Eye(default).Backdrop = 50f;
        Material glass = new("veil");
        MeshRenderer isle = Thing(new Vector3(1, 0, 60), new Material("surface"));
        Thing(new Vector3(2, 0, 80), glass);
        Thing(new Vector3(3, 0, 20), new Material("surface"));
        Thing(new Vector3(4, 0, 30), glass);
        Thing(new Vector3(0, 0, 10), new Material("surface"));
        host.Run(1f);
        // Backdrop calls lead the list and BackdropCount tells how many: the still things beyond
        // 50, solid before glass. Then come the solid ones at 10 and 20 and the glass at 30, which
        // cannot join the other glass across that border.
        Assert.Equal(("1 | 2 | 0 | 3 | 4", 2), (Seen(), App.Picture.Views[0].BackdropCount));
        // What moves there is no backdrop, or it would be seen where it was.
        isle.Transform.Position += Vector3.UnitY;
        host.Step();
        // The isle is an ordinary solid thing again and takes its place by distance, 10, 20, 60,
        // ahead of the near glass.
        Assert.Equal(("2 | 0 | 3 | 1 | 4", 1), (Seen(), App.Picture.Views[0].BackdropCount));
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(10, 1)]
    [InlineData(50, 2)]
    public void What_is_small_in_the_picture_is_drawn_with_fewer_triangles(float distance, int detail)
    {
        using HeadlessHost host = new();
        Eye(default);
        // The chain runs fine, coarse, coarser, outline, and even at distance 50 the picture gets
        // coarser, not the last link. All four hold the same triangle, so the object alone shows
        // which was picked.
        Mesh outline = new(s_box.Vertices, s_box.Indices), coarser = new(s_box.Vertices, s_box.Indices) { Coarse = outline };
        Mesh coarse = new(s_box.Vertices, s_box.Indices) { Coarse = coarser }, fine = new(s_box.Vertices, s_box.Indices) { Coarse = coarse };
        Thing(new Vector3(0, 0, distance), new Material("surface")).Mesh = fine;
        host.Step();
        Assert.Same(((Mesh[])[fine, coarse, coarser])[detail], App.Picture.Views[0].Meshes[0].Mesh);
    }

    [Fact]
    public void What_moves_visibly_or_changes_its_colour_does_not_stand_still()
    {
        using HeadlessHost host = new();
        Eye(default);
        Material stone = new("surface");
        MeshRenderer wall = Thing(new Vector3(0, 0, 10), stone), boat = Thing(new Vector3(1, 0, 10), stone), bird = Thing(new Vector3(2, 0, 10), stone), lamp = Thing(new Vector3(3, 0, 10), stone);
        // Over 60 frames the boat drifts 0.006 in all and still counts as resting, while the bird
        // covers 0.6. The lamp stays in place, but its Flash keeps changing.
        for (int i = 0; i < 60; i++)
        {
            boat.Transform.Position += new Vector3(0, 0.0001f, 0);
            bird.Transform.Position += new Vector3(0, 0.01f, 0);
            lamp.Flash = new Color(1, 1, 1, i / 60f);
            host.Step();
        }
        // All four share mesh and material, yet they are split into a still call and a moving one.
        // True sorts after false, so descending order puts the still call first.
        Assert.Equal(["0 1", "2 3"], App.Picture.Views[0].Meshes.OrderByDescending(static draw => draw.IsStill)
            .Select(static draw => string.Join(" ", App.Picture.Instances.GetRange(draw.FirstInstance, draw.InstanceCount).Select(static one => one.World.Translation.X).Order())));
    }

    [Fact]
    public void What_throws_its_shadow_into_the_picture_is_drawn()
    {
        using HeadlessHost host = new();
        Eye(new Vector3(0, 10, 0), new Vector3(90, 0, 0));
        Light light = new SceneObject("sun").AddComponent<Light>();
        light.Transform.LocalEuler = new Vector3(45, 90, 0); // its rays go toward +x
        Material stone = new("surface");
        // The rays fall as fast as they go right. From (-9, 9) the shadow reaches x = 0 at height
        // 0, below the camera; from (9, 9) it lands at x = 18. Neither thing is in view itself, as
        // the check without shadows proves.
        Thing(new Vector3(-9, 9, 0), stone);
        Thing(new Vector3(9, 9, 0), stone);
        host.Step();
        Assert.Equal("-9", Seen());
        light.HasShadows = false;
        host.Step();
        Assert.Equal("", Seen());
    }

    [Fact]
    public void What_one_changes_of_its_own_look_nobody_else_shows()
    {
        using HeadlessHost host = new();
        Material stone = new("surface"), gold = new("surface");
        MeshRenderer thing = Thing(default, stone);
        // The first read makes a copy and the next returns the same one. Once Material is set,
        // OwnMaterial must copy anew: reusing the old copy would colour own, and making none would
        // colour gold.
        Material own = thing.OwnMaterial!;
        Assert.Same(own, thing.OwnMaterial);
        thing.Material = gold;
        thing.OwnMaterial!.Color = Color.Clear;
        Assert.Equal((Color.White, Color.White, Color.White), (stone.Color, own.Color, gold.Color));
    }

    [Fact]
    public void A_figure_brings_its_pose()
    {
        using HeadlessHost host = new();
        Eye(new Vector3(0, 0, -5));
        for (int i = 0; i < 2; i++)
        {
            FigureRenderer figure = new SceneObject("figure").AddComponent<FigureRenderer>();
            (figure.Mesh, figure.Material) = (s_box, new Material("surface"));
            figure.Pose = [Matrix4x4.CreateTranslation(i, 0, 0), Matrix4x4.CreateTranslation(i, 1, 0)];
        }
        host.Step();
        // Entry 0 is the identity, so two figures of two joints each start at 1 and 3, and the
        // list holds 1 + 2 * 2 = 5. Sorting the starts leaves open which figure is drawn first.
        Assert.Equal([1f, 3f], App.Picture.Instances.Select(one => one.FirstJoint).Order());
        Assert.Equal(Matrix4x4.Identity, App.Picture.Joints[0]);
        Assert.Equal(5, App.Picture.Joints.Count);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using HeadlessHost host = new();
        Eye(new Vector3(0, 5, -5), new Vector3(30, 0, 0));
        new SceneObject("sun").AddComponent<Light>().Transform.LocalEuler = new Vector3(50, 30, 0);
        Material stone = new("surface");
        for (int i = 0; i < 300; i++)
        {
            Thing(new Vector3(i % 20 - 10, 0, i / 20), stone);
        }
        Particles dust = new SceneObject("dust").AddComponent<Particles>();
        (dust.Loops, dust.Rate, dust.Burst) = (true, 100, 10);
        Ribbon trail = new SceneObject("trail").AddComponent<Ribbon>();
        // These 200 frames let lists and pools grow before the count begins; memory taken for the
        // first time would otherwise be measured too.
        for (int i = 0; i < 200; i++)
        {
            Move(i);
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Move(i);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Move(int i)
        {
            trail.Transform.LocalPosition = new Vector3(MathF.Sin(i * 0.3f), 1, 2);
            host.Step();
        }
    }

    /// <summary>
    /// One second must be enough to reach the limit in each case. The last row gets there without
    /// an extreme burst or rate: about 100 + 5000 * 1 particles, none of which dies in that time.
    /// </summary>
    [Theory]
    [InlineData(int.MaxValue, 0f, 1f)]
    [InlineData(0, float.PositiveInfinity, 1f)]
    [InlineData(0, 1e9f, 1f)]
    [InlineData(100, 5000f, 1e9f)]
    public void No_object_has_more_particles_than_the_game_can_bear(int burst, float rate, float life)
    {
        using HeadlessHost host = new();
        Particles flood = new SceneObject("flood").AddComponent<Particles>();
        (flood.Burst, flood.Rate, flood.Life, flood.Loops) = (burst, rate, new Vector2(life), true);
        host.Run(1f);
        Assert.Equal(Particles.MostParticles, flood.Count);
        // Put as a negation, so that a NaN, for which <= is false, would also pass as too many.
        Assert.False(flood.WantedParticles <= Particles.MostParticles);
    }

    [Fact]
    public void An_effect_that_loops_keeps_its_pace_in_a_game_that_runs_for_a_week()
    {
        using HeadlessHost host = new();
        Particles embers = new SceneObject("embers").AddComponent<Particles>();
        (embers.Rate, embers.Life, embers.Loops) = (100f, new Vector2(0.5f), true);
        // 60 s at this scale make 600,000 s, about seven days. A float of that size moves in steps
        // of 0.0625, too coarse for particles that are due every 0.01 s.
        Time.Scale = 10_000f;
        host.Run(60f);
        Time.Scale = 1f;
        host.Run(2f);
        // Rate times life gives 100 * 0.5 = 50 alive at once. The two seconds at normal speed have
        // replaced whatever the fast run left.
        Assert.InRange(embers.Count, 48, 52);
    }

    /// <summary>
    /// The second number is the share cut from each side. At full strength the dim square is kept:
    /// (1 - 0.5) / 2 = 0.25. At 0.4 it has only 0.2 left and no longer counts, so the bright one
    /// decides: (1 - 0.25) / 2 = 0.375. At 0 the particle lives but nothing is drawn.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.25f)]
    [InlineData(0.4f, 0.375f)]
    [InlineData(0f, null)]
    public void Of_a_light_only_the_part_is_drawn_that_still_shines(float strength, float? empty)
    {
        using HeadlessHost host = new();
        Eye(default);
        Particles light = new SceneObject("light").AddComponent<Particles>();
        light.Transform.Position = new Vector3(0, 0, 5);
        // A bright square in a dim one in an empty one.
        Texture picture = Texture.Paint(64, static (x, y) => MathF.Max(MathF.Abs(x), MathF.Abs(y)) switch { < 0.25f => 1f, < 0.5f => 0.5f, _ => 0f });
        (light.Burst, light.Colors, light.Material) = (1, [Color.White.WithAlpha(strength)], new Material("glow") { Texture = picture });
        host.Step();
        Assert.Equal((1, empty is null ? 0 : 1), (light.Count, App.Picture.Instances.Count));
        if (empty is { } share)
        {
            Vector4 cut = App.Picture.Instances[0].Cut;
            // The cut may fall short by 0.02, a little over one of 64 texels (0.0156), but must
            // not pass the margin, or it would clip light.
            Assert.All((float[])[cut.X, cut.Y, cut.Z, cut.W], side => Assert.InRange(side, share - 0.02f, share));
        }
    }

    [Fact]
    public void Particles_can_be_stopped_cleared_and_played_again()
    {
        using HeadlessHost host = new();
        Particles sparks = new SceneObject("sparks").AddComponent<Particles>();
        (sparks.Burst, sparks.Life, sparks.Duration, sparks.Delay) = (5, new Vector2(0.5f), 0.2f, 0.1f);
        // The delay lasts until 0.1, so 0.08 shows nothing and 0.18 the whole burst. With a life
        // of 0.5 all are gone by 0.78, and the duration is over as well.
        host.Run(0.08f);
        Assert.Equal(0, sparks.Count);
        host.Run(0.1f);
        Assert.Equal(5, sparks.Count);
        host.Run(0.6f);
        Assert.Equal((0, false), (sparks.Count, sparks.IsPlaying));

        Again();
        host.Run(0.15f);
        Assert.Equal(5, sparks.Count);
        Again();
        // Clear empties at once, without a frame. After the Stop below no burst comes, though the
        // run of 0.3 outlasts the delay.
        Assert.Equal(0, sparks.Count);
        sparks.Stop();
        host.Run(0.3f);
        Assert.Equal(0, sparks.Count);

        void Again()
        {
            sparks.Stop();
            sparks.Clear();
            // Winding the clock back makes the delay count anew, so the burst is due 0.1 s after
            // Play.
            sparks.Time = 0;
            sparks.Play();
        }
    }

    [Fact]
    public void A_trail_follows_what_flies_and_not_what_is_put_elsewhere()
    {
        using HeadlessHost host = new();
        Eye(default);
        Transform shot = new SceneObject("shot").AddComponent<Ribbon>().Transform;
        // A single place makes no trail and a move of 0.5 makes one. A jump of thousands starts
        // over, on leaving and on coming back, so no streak crosses the picture.
        Assert.Equal(0, Trails(new Vector3(-2, 0, 20)));
        Assert.Equal(1, Trails(new Vector3(-1.5f, 0, 20)));
        Assert.Equal(0, Trails(new Vector3(10000)));
        Assert.Equal(0, Trails(new Vector3(0, 0, 20)));
        Assert.Equal(1, Trails(new Vector3(0.5f, 0, 20)));

        int Trails(Vector3 place)
        {
            shot.Position = place;
            host.Step();
            return App.Picture.Views[0].Meshes.Count;
        }
    }

    /// <summary>
    /// The picture is 9 to 16, and the side that is too long gives way: 1080 * 9 / 16 = 607.5
    /// becomes 608, and 600 * 16 / 9 = 1066.7 becomes 1067.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 608, 1080)]
    [InlineData(600, 2000, 600, 1067)]
    [InlineData(540, 960, 540, 960)]
    public void The_picture_keeps_its_proportions_in_any_window(int width, int height, int pictureWidth, int pictureHeight) =>
        Assert.Equal(new Vector2Int(pictureWidth, pictureHeight), Screen.Fit(width, height));

    [Fact]
    public void A_resolution_limits_the_pixels_and_leaves_the_window_alone()
    {
        using HeadlessHost host = new();
        Screen.Set(new Vector2Int(1080, 1920));
        Screen.SetResolution(576, 1024);
        Assert.Equal(new Vector2Int(576, 1024), Screen.Size);
        // The limit only takes pixels away: a screen smaller than 576 x 1024 keeps its own size.
        // DisplayMode stays at 1080 x 1920 throughout.
        Screen.Set(new Vector2Int(540, 960));
        Assert.Equal(new Vector2Int(540, 960), Screen.Size);
        Assert.Equal("1080 x 1920 @ 60Hz", Screen.DisplayMode.ToString());
    }
}
