using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Tests;

public sealed class ModelTests : IDisposable
{
    private const string Skeleton = """
        <Skeleton>
          <all>
            <hips at="0,1,0">
              <leg pair="true" at="0.2,0,0"><knee at="0,-0.5,0.05"><foot at="0,-0.45,-0.05" stands="true"/></knee></leg>
              <chest at="0,0.2,0"><Slot name="Head" at="0,0.6,0"/><arm pair="true" at="0.4,0.3,0"><Slot name="Hand" at="0,-0.5,0"/></arm></chest>
            </hips>
          </all>
          <Clip name="idle" length="1" loops="true"><Key at="0" hips.at="0,0,0"/><Key at="0.5" hips.at="0,-0.3,0.1" chest="20,0,0"/></Clip>
          <Clip name="wave" length="1"><Key at="0.5" rightArm="0,0,90"/></Clip>
        </Skeleton>
        """;

    private const string Guard = """
        <Model skeleton="Legs" cloth="red">
          <chest><Box size="0.6,0.6,0.3" color="cloth"/></chest>
          <arm><Box size="0.1,0.5,0.1" at="0,-0.25,0" color="#00FF00"/></arm>
          <foot><Box size="0.2,0.1,0.3" color="blue"/></foot>
          CLIPS
        </Model>
        """;

    private readonly HeadlessHost _host = new();
    private readonly Workshop _shop = new();

    public ModelTests()
    {
        _shop.Write("models/Palette.xml", """<Palette red="#FF0000" blue="#0000FF"/>""");
        _shop.Write("models/skeletons/Legs.xml", Skeleton);
    }

    public void Dispose()
    {
        _shop.Dispose();
        _host.Dispose();
    }

    private Model Build(string description)
    {
        _shop.Write("models/Body.xml", description);
        Assert.DoesNotContain(_shop.Build(), line => line.Contains("error"));
        return Resources.Load<Model>("models/Body")!;
    }

    /// <summary>Where the corners that a joint moves are, on average, at a time of a clip.</summary>
    private static Vector3 Middle(Model model, string joint, string clip, float time)
    {
        JointPose[] pose = new JointPose[model.Joints.Length];
        Matrix4x4[] moves = new Matrix4x4[pose.Length];
        model.Clips.Single(one => one.Name == clip).Sample(time, pose);
        model.Bend(pose, moves);
        int number = Array.FindIndex(model.Joints, one => one.Name == joint);
        MeshVertex[] corners = [.. model.Mesh.Vertices.Where(corner => corner.Joint == number)];
        return corners.Aggregate(Vector3.Zero, (sum, corner) => sum + Vector3.Transform(corner.Position, moves[number])) / corners.Length;
    }

    [Theory]
    [InlineData("""<Box size="1,2,3" bevel="0"/>""", 6)]
    [InlineData("""<Box size="1,1,1" bevel="0.1"/>""", 0.945)]
    [InlineData("""<Box size="1,1,1" bevel="0.5" round="8"/>""", 0.51)] // nearly a ball
    [InlineData("""<Box size="2,1,2" bevel="0" taper="0"/>""", 1.333)] // a pyramid
    [InlineData("""<Cylinder size="2,1,1" sides="64" bevel="0"/>""", 1.57)]
    [InlineData("""<Cylinder size="2,1,2" sides="64" bevel="0" square="1"/>""", 3.9)]
    [InlineData("""<Cone size="2,3,2" sides="64"/>""", 3.14)]
    [InlineData("""<Sphere size="2,2,2" sides="40"/>""", 4.14)]
    [InlineData("""<Lathe outline="1,0 2,0 2,1 1,1 1,0" sides="64"/>""", 9.42)] // a ring
    [InlineData("""<Lathe outline="1,1 1,0" sides="64"/>""", 3.14)] // from above
    [InlineData("""<Plate outline="0,0 2,0 2,2 1,1 0,2" depth="1" bevel="0"/>""", 3)] // with a notch
    [InlineData("""<Plate outline="0,2 2,2 2,0 0,0" depth="1" bevel="0.2,0.5"/>""", 3.25)] // a blade, the other way round
    [InlineData("""<Tube path="0,0,0 0,0,3" width="1" sides="4"/>""", 1.5)]
    [InlineData("""<Tube path="0,0,0 3,0,0" width="2 0" sides="4"/>""", 2)]
    [InlineData("""<Box size="1" bevel="0" at="3,0,0" mirror="true"/>""", 2)]
    [InlineData("""<Box size="1" bevel="0" at="3,0,0" scale="-1,1,2" ring="5"/>""", 10)]
    [InlineData("""<Group scale="2"><Ball edge="blue"/></Group>""", 8)]
    public void Shapes_are_closed_and_seen_from_outside(string shape, double volume)
    {
        _shop.Write("models/parts/Ball.xml", """<Part edge="red"><Box size="1" bevel="0" color="edge"/></Part>""");
        string colored = shape.Contains("Group") ? shape : shape.Replace("/>", " color=\"red\"/>");
        Mesh mesh = Build($"<Model>{colored}</Model>").Mesh;
        Assert.Equal(volume, Volume(mesh), volume * 0.01);
        Assert.All(mesh.Vertices, corner => Assert.Equal(1, corner.Normal.Length(), 1e-3));
    }

    /// <summary>Right only for closed meshes: a hole or a triangle that is turned over changes it.</summary>
    private static double Volume(Mesh mesh)
    {
        double sum = 0;
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            sum += Vector3.Dot(At(i), Vector3.Cross(At(i + 1), At(i + 2))) / 6;
        }
        return sum;

        Vector3 At(int index) => mesh.Vertices[mesh.Indices[index]].Position;
    }

    [Fact]
    public void A_figure_seen_from_afar_has_few_triangles_and_the_same_shape_and_colours()
    {
        Mesh fine = Build(Guard.Replace("CLIPS", """
            <chest><Sphere size="1.2" sides="40" at="0,0.5,0" color="red"/><Box size="0.6,0.01,0.6" at="0,1.5,0" color="blue"/></chest>
            """)).Mesh, coarse = fine.Coarse!, coarser = coarse.Coarse!, outline = coarser.Coarse!;
        Assert.True(coarse.Indices.Length < fine.Indices.Length / 5, $"{coarse.Indices.Length} of {fine.Indices.Length}");
        Assert.InRange(coarser.Indices.Length, outline.Indices.Length, coarse.Indices.Length);
        Assert.True(outline.Indices.Length < coarse.Indices.Length / 2, $"{outline.Indices.Length} of {coarse.Indices.Length}");
        Assert.Equal(Volume(fine), Volume(coarse), Volume(fine) * 0.06);
        Assert.Equal(fine.Bounds.Max.Y, coarse.Bounds.Max.Y, 0.05f);
        Assert.All(coarse.Vertices.Where(static corner => corner.Position.Y > 1.8f), corner => Assert.Equal(corner.Position.Y > 2.5f, (corner.Color & 0xFF) < (corner.Color >> 16 & 0xFF)));
    }

    [Fact]
    public void Feet_stay_on_the_floor_while_the_body_moves()
    {
        Model guard = Build(Guard.Replace("CLIPS", ""));
        Assert.True(Middle(guard, "chest", "idle", 0.5f).Y < Middle(guard, "chest", "idle", 0f).Y - 0.25f);
        foreach (string foot in (string[])["leftFoot", "rightFoot"])
        {
            Assert.True(Vector3.Distance(Middle(guard, foot, "idle", 0f), Middle(guard, foot, "idle", 0.5f)) < 1e-3f, foot);
        }
        Assert.Equal(Middle(guard, "chest", "idle", 0f), Middle(guard, "chest", "idle", 1f));
    }

    [Fact]
    public void The_feet_of_who_runs_tell_how_fast_he_goes()
    {
        // Half of a second for each step of 0.6, and through the air in a curve.
        Model guard = Build(Guard.Replace("CLIPS", """
            <Clip name="run" length="1" loops="true" steps="true">
              <Key at="0" rightFoot.at="0,0,0.3"/><Key at="0.5" ease="Linear" rightFoot.at="0,0,-0.3"/><Key at="0.75" rightFoot.at="0,0.2,0"/>
            </Clip>
            """));
        Assert.Equal([("idle", 0f), ("wave", 0f), ("run", 1.2f)], guard.Clips.Select(static clip => (clip.Name, MathF.Round(clip.Pace, 1))));
    }

    [Theory]
    [InlineData("", 0.65f, 0.4f)]
    [InlineData("""<Clip name="wave"><Key at="0.5" leftArm="0,0,90"/></Clip>""", 0.65f, 0.65f)] // changes the usual one
    [InlineData("""<Stance arm="0,0,30"/>""", 0.617f, 0.525f)] // on top of which the usual one comes
    [InlineData("""<Stance arm="0,0,30"/><Clip name="wave" whole="true"><Key at="0.5" arm="0,0,90"/></Clip>""", 0.65f, 0.65f)]
    [InlineData("""<Clip name="wave" loops="true" steps="true"><Key at="0" rightArm="0,0,0"/><Key at="0.5" rightArm="0,0,90"/></Clip>""", 0.65f, 0.4f)]
    public void Arms_are_described_once_for_both_sides(string more, float right, float left)
    {
        Model guard = Build(Guard.Replace("CLIPS", more));
        Assert.Equal(right, Middle(guard, "rightArm", "wave", 0.5f).X, 0.01f);
        Assert.Equal(left, -Middle(guard, "leftArm", "wave", 0.5f).X, 0.01f);
    }

    [Fact]
    public void Loose_parts_swing_after_the_body_and_come_to_rest()
    {
        Model guard = Build(Guard.Replace("CLIPS", """
            <hips><tail at="0,0,-0.2" sway="0.5"><Box size="0.1,0.6,0.1" at="0,-0.3,0" color="red"/></tail></hips>
            <Clip name="jump" length="2"><Key at="0.1" all.at="0,0,1" ease="Linear"/><Key at="1" all.at="0,0,1"/></Clip>
            """));
        float Lag(float time) => Middle(guard, "tail", "jump", time).Z - Middle(guard, "chest", "jump", time).Z;
        Assert.Equal(-0.2f, Lag(0f), 0.01f);
        Assert.True(Lag(0.1f) < -0.25f, "behind the body");
        Assert.True(Enumerable.Range(6, 20).Any(i => Lag(i / 30f) > -0.18f), "past it, when it stops");
        Assert.Equal(-0.2f, Lag(2f), 0.01f);
    }

    [Fact]
    public void Templates_use_a_model_by_its_name_and_put_things_into_its_hands()
    {
        _shop.Write("materials/Figure.xml", """<Material shader="surface"/>""");
        _shop.Write("pieces/Attachment.xml", "<Object><Slot/></Object>");
        _shop.Write("models/Sword.xml", """<Model><Box color="blue"/></Model>""");
        _shop.Write("units/Knight.xml", """<Body layer="Monster"><Into slot="RightHand"><Sword position="0,0,1"/></Into></Body>""");
        Build(Guard.Replace("CLIPS", """<Collider radius="0.5" height="2"/>"""));
        SceneObject knight = SceneObject.Instantiate(Resources.Load<SceneObject>("units/Knight")!);
        Assert.Equal(2, knight.GetComponent<CapsuleCollider>()!.Height);
        Assert.Equal(["Center", "Head", "HUD", "LeftHand", "RightHand", "SelfBody"],
            Enumerable.Range(0, knight.Transform.ChildCount).Select(i => knight.Transform.GetChild(i).Name).Order());
        knight.GetComponent<AnimationPlayer>()!.Play("wave");
        _host.Run(0.5f);
        Vector3 sword = knight.Transform.Find("RightHand/Sword")!.Position;
        Assert.True(Vector3.Distance(new Vector3(0.9f, 1.5f, 1), sword) < 0.03f, $"{sword}");
    }

    [Fact]
    public void A_monster_bursts_into_cubes_of_its_colours_that_lie_on_their_back()
    {
        CubeGroup[] groups = Build("""<Model><Box size="0.8" at="0,2.5,0" color="red"/><Box size="0.8" at="0,0.5,3" color="blue"/><Cubes size="0.5"/></Model>""").Cubes;
        Assert.Equal([8, 8], groups.Select(group => group.Points.Length).Order());
        Assert.Contains(groups, group => group.Points.All(point => point.Z > 2 && MathF.Abs(point.Y) < 0.5f));
        Assert.Contains(groups, group => group.Points.All(point => point.Z < 1 && point.Y < -2));
        Assert.All(groups, group => Assert.Equal(8, group.Uv.Length));
        Assert.NotEqual(groups[0].Uv, groups[1].Uv);
    }

    [Theory]
    [InlineData("<Ball color=\"red\"/>", "Body.xml(2)", "There is no shape or part called 'Ball'.")]
    [InlineData("<Box color=\"rot\"/>", "Body.xml(2)", "There is no colour 'rot'.")]
    [InlineData("<Box\n colour=\"red\" color=\"red\"/>", "Body.xml(3)", "'Box' has no 'colour'.")]
    [InlineData("<Box size=\"1,2\" color=\"red\"/>", "Body.xml(2)", "size: '1,2' should be 3 numbers")]
    [InlineData("<Tube path=\"0,0,0\" width=\"1\" color=\"red\"/>", "Body.xml(2)", "A tube needs a path")]
    [InlineData("<Clip name=\"idle\"><Key at=\"0\" cheast=\"1,2,3\"/></Clip>", "Body.xml(2)", "'Key' has no 'cheast'.")]
    [InlineData("<Loop/>", "parts/Loop.xml(1)", "The part 'Loop' contains itself.")]
    [InlineData("<Box>", "Body.xml(3)", "The 'Box' start tag")]
    public void Mistakes_are_told_with_their_place(string line, string place, string text)
    {
        _shop.Write("models/parts/Loop.xml", "<Part><Loop/></Part>");
        _shop.Write("models/Body.xml", $"<Model skeleton=\"Legs\">\n{line}\n<Box color=\"red\"/></Model>");
        string mistake = Assert.Single(_shop.Build(), line => line.Contains("error"));
        Assert.Contains($"{place}: error", mistake);
        Assert.Contains(text, mistake);
    }

    [Fact]
    public void What_bodies_share_is_told_once_and_built_again_when_it_changes()
    {
        _shop.Write("models/One.xml", Guard.Replace("CLIPS", ""));
        _shop.Write("models/Two.xml", Guard.Replace("CLIPS", ""));
        _shop.Write("models/skeletons/Legs.xml", Skeleton.Replace("hips.at=\"0,0,0\"", "hip=\"0,0,0\""));
        Assert.Contains("skeletons/Legs.xml(8): error", Assert.Single(_shop.Build(), line => line.Contains("error")));
        _shop.Write("models/skeletons/Legs.xml", Skeleton);
        Assert.DoesNotContain(_shop.Build(), line => line.Contains("error"));
        Assert.NotNull(Resources.Load<Model>("models/Two"));
    }
}
