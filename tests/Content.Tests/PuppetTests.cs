using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Tests;

public sealed class PuppetTests : IDisposable
{
    // A body of 100 x 100 with a red arm behind and a blue hat in front of it.
    private const string Doll = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-100 -200 200 200">
          <metadata>CLIPS</metadata>
          <g id="body" transform="translate(0,-20)" fill="#00FF00">
            <g id="arm" transform="translate(50,-50)"><rect width="60" height="10" fill="#FF0000"/></g>
            <rect x="-50" y="-100" width="100" height="100"/>
            <g id="hat" transform="translate(0,-100)"><rect x="-10" y="-20" width="20" height="20" fill="#0000FF"/></g>
          </g>
        </svg>
        """;

    private readonly HeadlessHost _host = new();
    private readonly Workshop _shop = new();

    public void Dispose()
    {
        _shop.Dispose();
        _host.Dispose();
    }

    private Puppet Build(string clips = "")
    {
        _shop.Write("puppets/Doll.svg", Doll.Replace("CLIPS", clips));
        Assert.DoesNotContain(_shop.Build(), line => line.Contains("error"));
        return Resources.Load<Puppet>("puppets/Doll")!;
    }

    /// <summary>The puppet on a canvas, two pixels for each of its units.</summary>
    private PuppetGraphic Show(Puppet puppet)
    {
        Screen.SetResolution(1080, 1920);
        new SceneObject("camera").AddComponent<Camera>().CullingMask = Layers.Mask("UI");
        SceneObject canvas = new("canvas", typeof(RectTransform), typeof(Canvas)) { Layer = Layers.UI };
        PuppetGraphic graphic = new SceneObject("doll", typeof(RectTransform), typeof(PuppetGraphic)) { Layer = Layers.UI }.GetComponent<PuppetGraphic>()!;
        graphic.Transform.SetParent(canvas.Transform, keepWorld: false);
        graphic.Puppet = puppet;
        Bounds body = puppet.Body.Mesh.Bounds;
        graphic.RectTransform.Size = new Vector2(body.Extents.X, body.Extents.Y) * 400f;
        return graphic;
    }

    /// <summary>The middle of a piece in the picture, counted from the back, seen from where it is at rest.</summary>
    private Vector2 Way(int piece, Vector2[]? rest)
    {
        CanvasDraw draw = App.Picture.Views[0].Canvases[0];
        Vector2 middle = Vector2.Zero;
        foreach (ref readonly CanvasVertex corner in draw.Mesh.Vertices.AsSpan(draw.FirstVertex + piece * 6, 6))
        {
            middle += corner.Position / 6f;
        }
        return rest is null ? middle : middle - rest[piece];
    }

    [Fact]
    public void Groups_with_a_name_are_joints_and_keep_their_place_among_the_others()
    {
        Puppet doll = Build();
        Assert.Equal(["all", "body", "arm", "hat"], doll.Body.Joints.Select(joint => joint.Name));
        Assert.Equal(new Vector3(0.5f, 0.7f, 0f), doll.Body.Joints[2].Place);
        Assert.Equal([2, 1, 3], doll.Body.Mesh.Vertices.Chunk(4).Select(piece => (int)piece[0].Joint));
        // Red, the green of the group around it, blue.
        Assert.Equal([0xFF0000FFu, 0xFF00FF00u, 0xFFFF0000u], doll.Body.Mesh.Vertices.Chunk(4).Select(piece =>
        {
            Vector2 middle = (piece[0].Uv + piece[2].Uv) / 2f;
            return BitConverter.ToUInt32(doll.Texture.Pixels, ((int)(middle.Y * doll.Texture.Height) * doll.Texture.Width + (int)(middle.X * doll.Texture.Width)) * 4);
        }));
    }

    [Fact]
    public void Movements_on_several_tracks_add_up()
    {
        Puppet doll = Build("""
            <Clip name="idle" length="1" loops="true"><Key at="0" body.at="0,0"/><Key at="0.5" body.at="0,-10"/></Clip>
            <Clip name="greet" length="1"><Key at="0.5" ease="Linear" hat.at="30,0"/></Clip>
            """);
        PuppetGraphic graphic = Show(doll);
        graphic.Motion!.Stop(0);
        _host.Run(0.5f);
        Vector2[] rest = [Way(0, null), Way(1, null), Way(2, null)];

        graphic.Motion.Play(0, "idle", loops: true);
        _host.Run(2.5f);
        Assert.Equal((0f, 20f), Round(Way(1, rest)));
        graphic.Motion.Play(1, "greet", loops: false);
        _host.Run(0.5f);
        // The hat goes with the body, which is down again, and aside by itself.
        Assert.Equal((0f, 0f), Round(Way(1, rest)));
        Assert.Equal((60f, 0f), Round(Way(2, rest)));
        Assert.Equal((1f, 1f, 0f), (graphic.Motion.Length(0), graphic.Motion.Length(1), graphic.Motion.Length(2)));
        _host.Run(1f);
        Assert.Equal((0f, 0f), Round(Way(2, rest)));

        graphic.Motion.Stop(0);
        _host.Run(0.5f);
        int version = App.Picture.Views[0].Canvases[0].Mesh.Version;
        _host.Run(0.1f);
        Assert.Equal(version, App.Picture.Views[0].Canvases[0].Mesh.Version);

        static (float, float) Round(Vector2 way) => (MathF.Round(way.X) + 0f, MathF.Round(way.Y) + 0f);
    }

    [Theory]
    [InlineData("<Clip name=\"a\"><Key at=\"0\" hand=\"5\"/></Clip>", "", "Doll.svg(2)", "'Key' has no 'hand'.")]
    [InlineData("<Clip name=\"a\"><Key at=\"0\" arm.size=\"big\"/></Clip>", "", "Doll.svg(2)", "arm.size: ")]
    [InlineData("", "translate(50,-50) rotate(20)", "Doll.svg(4)", "A joint can only be moved")]
    public void Mistakes_are_told_with_their_place(string clip, string transform, string place, string text)
    {
        _shop.Write("puppets/Doll.svg", Doll.Replace("CLIPS", clip).Replace("translate(50,-50)", transform == "" ? "translate(50,-50)" : transform));
        string mistake = Assert.Single(_shop.Build(), line => line.Contains("error"));
        Assert.Contains($"{place}: error", mistake);
        Assert.Contains(text, mistake);
    }
}
