using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly LogLines _log = new();
    private readonly List<string> _stopped = [];
    private readonly AnimationPlayer _player;

    public AnimationTests()
    {
        _player = Figure(Body()).GetComponent<AnimationPlayer>()!;
        _player.Stopped += _stopped.Add;
    }

    public void Dispose()
    {
        _log.Dispose();
        _host.Dispose();
    }

    /// <summary>A body with one joint at a height of 1, which each clip moves along x: from 0 to 1 in "walk", at 2 in "idle", at 5 in "attack".</summary>
    private static Model Body()
    {
        Mesh mesh = new([new MeshVertex(new Vector3(0, 1, 0), Vector3.UnitY, 0), new MeshVertex(new Vector3(0, 2, 1), Vector3.UnitY, 0)], []);
        return new Model(mesh)
        {
            Name = "body",
            Joints = [new ModelJoint("hand", -1, new Vector3(0, 1, 0))],
            Attachments = [new Attachment("Hand", 0, new Vector3(0, 2, 0)), new Attachment("HUD", -1, new Vector3(0, 3, 0))],
            Clips = [Clip("idle", true, 2, 2), Clip("walk", true, 0, 1), Clip("attack", false, 5, 5), Clip("death", false, 5, 9)],
        };

        // Half a second long.
        static Clip Clip(string name, bool loops, float from, float to) => new(name, loops, 1,
            [.. Enumerable.Range(0, 16).Select(i => new JointPose(new Vector3(float.Lerp(from, to, i / 15f), 1, 0), Quaternion.Identity, Vector3.One))]);
    }

    private static SceneObject Figure(Model model)
    {
        SceneObject figure = new("figure");
        new SceneObject("Hand").Transform.SetParent(figure.Transform);
        figure.AddComponent<FigureRenderer>().Model = model;
        figure.AddComponent<AnimationPlayer>();
        return figure;
    }

    private float HandAt => _player.Transform.Find("Hand")!.LocalPosition.X;

    private string[] TakeStopped()
    {
        string[] names = [.. _stopped];
        _stopped.Clear();
        return names;
    }

    [Fact]
    public void A_figure_idles_until_it_is_told_to_move_and_keeps_the_last_pose_of_what_has_ended()
    {
        _host.Step();
        Assert.Equal(("idle", 2f), (_player.Current?.Name, HandAt));
        _player.Play("death");
        Assert.True(_player.IsPlaying);
        Assert.Empty(_stopped);
        _host.Step();
        Assert.Equal(["idle"], TakeStopped());
        _host.Run(0.45f);
        Assert.Empty(_stopped);
        _host.Run(0.1f);
        Assert.Equal(["death"], TakeStopped());
        _host.Run(1);
        Assert.Equal((false, 9f), (_player.IsPlaying, HandAt));
        Assert.Empty(_stopped);
    }

    [Fact]
    public void A_clip_glides_in_from_the_present_pose()
    {
        _host.Step();
        _player.CrossFade("attack", 0.1f);
        float last = 2;
        for (int frame = 0; frame < 5; frame++)
        {
            _host.Step();
            Assert.InRange(HandAt, last + 0.01f, 4.99f);
            last = HandAt;
        }
        _host.Step();
        Assert.Equal(5, HandAt, 3);
    }

    [Fact]
    public void Whoever_waits_for_a_clip_hears_of_its_end_once_however_it_ends()
    {
        _player.Play("attack");
        _host.Run(0.3f);
        TakeStopped();
        // The same clip anew is no end of it.
        _player.CrossFade("attack", 0.05f);
        _host.Run(0.4f);
        Assert.Empty(_stopped);
        _player.Play("death");
        _player.Play("attack");
        _host.Step();
        Assert.Equal(["death"], TakeStopped());
        _player.Stop();
        Assert.Empty(_stopped);
        _host.Step();
        Assert.Equal(["attack"], TakeStopped());
        _player.Play("attack");
        _player.SceneObject.SetActive(false);
        Assert.Equal(["attack"], TakeStopped());
        _player.SceneObject.SetActive(true);
        Assert.Equal("idle", _player.Current?.Name);
    }

    [Fact]
    public void A_loop_that_is_asked_for_again_goes_on()
    {
        _player.Play("walk");
        _host.Run(0.25f);
        float at = HandAt;
        _player.CrossFade("walk", 0.05f);
        _host.Step();
        Assert.Equal(at + 1f / 30f, HandAt, 3);
        _host.Run(0.5f);
        Assert.Equal(at + 1f / 30f, HandAt, 3);
        Assert.Equal(["idle"], TakeStopped());
    }

    [Fact]
    public void A_clip_that_is_missing_is_logged_once_and_keeps_nobody_waiting()
    {
        _player.Stopped += name => _player.Play(name);
        _player.Play("fly");
        Assert.Null(_player.GetState("fly"));
        _host.Run(0.1f);
        Assert.Equal(["The figure 'body' has no clip 'fly'."], _log.Take());
        Assert.Contains("fly", _stopped);
        Assert.Equal("idle", _player.Current?.Name);
    }

    [Theory]
    [InlineData(2f, 0.25f)]
    [InlineData(0.5f, 1f)]
    [InlineData(float.PositiveInfinity, 0.01f)] // a cast that takes no time
    [InlineData(float.NaN, 0.5f)]
    public void The_speed_of_a_clip_says_how_long_it_takes(float speed, float seconds)
    {
        _player.GetState("attack")!.Speed = speed;
        _player.Play("attack");
        _host.Run(seconds - 0.02f);
        Assert.True(_player.IsPlaying);
        _host.Run(0.04f);
        Assert.False(_player.IsPlaying);
    }

    [Theory]
    [InlineData(0f, 1f)] // on the spot
    [InlineData(1f, 0.5f)]
    [InlineData(2f, 1f)]
    [InlineData(3f, 1.5f)]
    [InlineData(90f, 2f)] // thrown
    public void Who_runs_takes_as_many_steps_as_his_way_needs(float speed, float steps)
    {
        Clip run = new("run", true, 1, new JointPose[61]) { Pace = 2f };
        SceneObject runner = Figure(new Model(Body().Mesh) { Joints = Body().Joints, Clips = [run] });
        AnimationPlayer player = runner.GetComponent<AnimationPlayer>()!;
        player.Play("run");
        _host.Step();
        float start = player.Current!.Time;
        for (int frame = 0; frame < 30; frame++)
        {
            runner.Transform.Position += new Vector3(0f, 1f, speed / 60f);
            _host.Step();
        }
        Assert.Equal(start + 0.5f * steps, player.Current.Time, 0.001f);
    }

    [Fact]
    public void A_copy_of_a_figure_moves_by_itself()
    {
        SceneObject copy = SceneObject.Instantiate(_player.SceneObject);
        copy.GetComponent<AnimationPlayer>()!.Play("death");
        _host.Run(1);
        Assert.Equal((2f, 9f), (HandAt, copy.Transform.Find("Hand")!.LocalPosition.X));
        Assert.Empty(_stopped);
    }

    [Fact]
    public void The_mesh_turns_about_its_joints()
    {
        Matrix4x4[] moves = new Matrix4x4[2];
        Model arm = new(new Mesh([], [])) { Joints = [new("shoulder", -1, new Vector3(0, 2, 0)), new("elbow", 0, new Vector3(1, 2, 0))] };
        arm.Bend([new(new Vector3(0, 2, 0), Maths.Euler(0, 0, 90), Vector3.One), new(new Vector3(1, 0, 0), Maths.Euler(0, 0, -90), new Vector3(2))], moves);
        Vector3 hand = Vector3.Transform(new Vector3(2, 2, 0), moves[1]);
        Assert.True(Vector3.Distance(new Vector3(2, 3, 0), hand) < 1e-5f, $"{hand}");
    }

    [Fact]
    public void Models_come_back_from_their_files_as_they_were_and_damaged_ones_are_told()
    {
        using PackagedFiles files = new();
        Model body = new(Body().Mesh) { Joints = Body().Joints, Clips = Body().Clips, Attachments = Body().Attachments, Cubes = [new CubeGroup([Vector2.One], [Vector3.UnitX])] };
        byte[] bytes = ModelFile.Write(body);
        files.Add("models/Body.model", bytes);
        files.Add("models/Half.model", bytes[..(bytes.Length / 2)]);
        Model read = Resources.Load<Model>("models/Body")!;
        Assert.Equal(bytes, ModelFile.Write(read));
        Assert.Same(read.Mesh, Resources.Load<Mesh>("models/Body"));
        Assert.Null(Resources.Load<Model>("models/Half"));
        Assert.StartsWith("models/Half.model: it cannot be read", Assert.Single(_log.Take()));
    }

    public static TheoryData<Model> Damages
    {
        get
        {
            Mesh mesh = new([default, default], [0, 1]);
            ModelJoint root = new("root", -1, default);
            return
            [
                new Model(mesh) { Joints = [root, new ModelJoint("hand", 2, default)] },
                new Model(mesh) { Joints = [new ModelJoint("root", 0, default)] },
                new Model(mesh) { Joints = [new ModelJoint("root", -2, default)] },
                new Model(mesh) { Joints = [root], Attachments = [new Attachment("Hand", 1, default)] },
                new Model(mesh) { Joints = [root], Clips = [new Clip("walk", true, 1, [])] },
                new Model(new Mesh([default], [0, 1])),
            ];
        }
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_model_whose_parts_name_missing_ones_is_no_model(Model model)
    {
        using PackagedFiles files = new();
        files.Add("models/Odd.model", ModelFile.Write(model));
        Assert.Null(Resources.Load<Model>("models/Odd"));
        Assert.Equal("models/Odd.model: it cannot be read: it is damaged.", Assert.Single(_log.Take()));
    }
}
