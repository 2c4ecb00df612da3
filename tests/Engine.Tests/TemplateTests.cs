using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly PackagedFiles _files = new();
    private readonly LogLines _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _files.Dispose();
        _host.Dispose();
    }

    private enum Mood { Calm, Wild }

    [Serializable]
    private sealed class Step
    {
        public float Delay = 1f;
        public Transform? Target;
    }

    private sealed class Sample : Component
    {
        private float m_speed;
        public Mood Mood;
        public Vector3 Direction;
        public int[] Numbers = [];
        public List<Step> Steps = [];
        public SceneObject? Door;
        public Sample? Friend;
        public Sprite? Icon;

        public string Text { get; set; } = "";
        public Color Tint { get; set; }
        public Curve? Curve { get; set; }
        public float Speed => m_speed;
    }

    private sealed class Mark : Component
    {
        public int Size = 1;
        public int Mask;
    }

    private SceneObject Load(string xml)
    {
        _files.Add("Panel.xml", xml);
        return Resources.Load<SceneObject>("Panel")!;
    }

    [Theory]
    [InlineData("fill", 0, 0, 1000, 2000)]
    [InlineData("fill in 36", 36, 36, 928, 1928)]
    [InlineData("fill in 10,20,30,40", 10, 40, 960, 1940)]
    [InlineData("300x200", 350, 900, 300, 200)]
    [InlineData("top-right 96x96 in 24", 880, 1880, 96, 96)]
    [InlineData("bottom *x160 in 36,12 at 0,5", 36, 17, 928, 160)]
    [InlineData("left 50%-6x*", 0, 0, 494, 2000)]
    [InlineData("right 50%x25% in 100", 500, 775, 400, 450)]
    public void A_place_is_written_in_a_few_words(string rect, float left, float bottom, float width, float height)
    {
        SceneObject panel = Load($"""<Object rect="1000x2000"><Object name="a" rect="{rect}"/><Object name="b" rect="{rect}" pivot="top-left"/></Object>""");
        foreach (string name in (string[])["a", "b"])
        {
            RectTransform place = panel.FindChild(name)!.RectTransform;
            Vector3 corner = place.ToWorld(new Vector3(place.Rect.X, place.Rect.Y, 0f));
            Assert.Equal((left, bottom, width, height), (corner.X + 500f, corner.Y + 1000f, place.Size.X, place.Size.Y));
        }
        Assert.Empty(_log.Take());
    }

    [Fact]
    public void Elements_are_objects_and_components_and_attributes_their_values()
    {
        _files.Add("Prefabs/UI/UIAtlas/Common.sheet", PackagedFiles.Sheet("0 0 4 4 0 0 0 0 Gem"));
        SceneObject panel = Load("""
            <Sample rect="fill" text="Hello" tint="#FF0000" speed="2.5" mood="wild" direction="1,2,3" numbers="4;5" curve="0:0 1:2" icon="Common/Gem">
              <Step delay="0.5" target="Door"/>
              <Step/>
              <Mark size="3" enabled="false" mask="UI;Tile"/>
              <Object name="Door" active="false" tag="Exit" rotation="90">
                <Sample name="Knob" friend="/" door=".."/>
              </Object>
              <Mark name="Statue" position="1,2,3" scale="2" layer="Effect"/>
            </Sample>
            """);
        Assert.Empty(_log.Take());
        Sample sample = panel.GetComponent<Sample>()!;
        Assert.Equal(("Panel", "Hello", 2.5f, Mood.Wild, new Vector3(1, 2, 3)), (panel.Name, sample.Text, sample.Speed, sample.Mood, sample.Direction));
        Assert.Equal((new Color(1, 0, 0), "Gem", 1f), (sample.Tint, sample.Icon!.Name, sample.Curve!.Evaluate(0.5f)));
        Assert.Equal([4, 5], sample.Numbers);
        SceneObject door = panel.FindChild("Door")!, statue = panel.FindChild("Statue")!;
        Assert.Equal([(0.5f, door.Transform), (1f, null)], sample.Steps.Select(step => (step.Delay, step.Target)));
        Assert.Equal((3, false), (panel.GetComponent<Mark>()!.Size, panel.GetComponent<Mark>()!.Enabled));
        Assert.Equal(Layers.Mask("UI", "Tile"), panel.GetComponent<Mark>()!.Mask);
        Assert.Equal((false, "Exit", Layers.UI), (door.ActiveSelf, door.Tag, door.Layer));
        Sample knob = panel.FindChild("Door/Knob")!.GetComponent<Sample>()!;
        Assert.Same(sample, knob.Friend);
        Assert.Same(door, knob.Door);
        Assert.True(statue.Transform is not RectTransform && statue.Layer == Layers.Number("Effect") && statue.Transform.LocalScale == new Vector3(2));
        Assert.Same(sample, Resources.Load<Sample>("Panel"));
        Assert.Same(sample, Resources.Load<Sample>("Panel"));
    }

    [Fact]
    public void A_piece_is_written_once_and_used_with_other_words_values_and_children()
    {
        _files.Add("pieces/Frame.piece", """
            <Sample rect="fill" text="{title|Untitled}" speed="1">
              <Mark size="2"/>
              <Object name="Body"><Slot/></Object>
              <Object name="Foot"><Slot name="foot"><Object name="Usual"/></Slot></Object>
              <Thing class="{hintClass|Sample}" name="Hint" text="{hint}"/>
            </Sample>
            """);
        _files.Add("pieces/Shop.piece", """<Frame title="{title} shop"><Into slot="foot"><Slot/></Into></Frame>""");
        SceneObject panel = Load("""
            <Object rect="fill">
              <Frame/>
              <Frame name="Second" title="Bag" hintClass="Mark" speed="3" active="false"><Mark size="7"/><Object name="Gold"/></Frame>
              <Shop title="Sword"><Mark name="Sign"/></Shop>
            </Object>
            """);
        Assert.Empty(_log.Take());
        Sample first = panel.FindChild("Frame")!.GetComponent<Sample>()!, second = panel.FindChild("Second")!.GetComponent<Sample>()!;
        Assert.Equal(("Untitled", 1f, 2), (first.Text, first.Speed, first.GetComponent<Mark>()!.Size));
        Assert.Equal(("Bag", 3f, 7, false), (second.Text, second.Speed, second.GetComponent<Mark>()!.Size, second.SceneObject.ActiveSelf));
        Assert.NotNull(panel.FindChild("Second/Body/Gold"));
        Assert.NotNull(panel.FindChild("Second/Foot/Usual"));
        Assert.Equal("", panel.FindChild("Frame/Hint")!.GetComponent<Sample>()!.Text);
        Assert.NotNull(panel.FindChild("Second/Hint")!.GetComponent<Mark>());
        Assert.Equal("Sword shop", panel.FindChild("Shop")!.GetComponent<Sample>()!.Text);
        Assert.NotNull(panel.FindChild("Shop/Foot/Sign"));
    }

    [Fact]
    public void Mistakes_are_named_with_their_line_and_the_rest_is_made()
    {
        _files.Add("pieces/Endless.piece", "<Object><Endless/></Object>");
        _files.Add("pieces/Plain.piece", "<Object/>");
        SceneObject panel = Load("""
            <Object rect="fill" colour="red">
              <Smaple name="a"><Mark name="inner"/></Smaple>
              <Sample name="b" txet="x"
                      speed="fast" tint="red" mood="sad" text="kept"/>
              <Sample name="c" rect="upper 10x10" friend="a" door="x/y" icon="Common/Gem" text="kept"/>
              <Mark name="d" layer="Nowhere">
                <Unknown/>
                text
              </Mark>
              <Endless/>
              <Plain><Into slot="foot"/></Plain>
            </Object>
            """);
        string[] expected =
        [
            "1 An object has no 'colour'.", "2 There is no component or piece called 'Smaple'.", "3 Sample.txet", "4 Sample.speed", "4 Sample.tint", "4 Sample.mood",
            "5 rect", "5 Sample.friend", "5 Sample.door", "5 Sample.icon", "6 layer", "7 There is no component, piece or part called 'Unknown'.",
            "7 'text'", "11 The piece 'Plain' has no slot 'foot'.", "1 The piece 'Endless' contains itself.",
        ];
        string[] lines = _log.Take();
        foreach (string mistake in expected)
        {
            string[] parts = mistake.Split(' ', 2);
            Assert.Contains(lines, line => line.Contains($"({parts[0]}): {parts[1]}"));
        }
        Assert.Equal(expected.Length, lines.Length);
        Assert.NotNull(panel.FindChild("a/inner"));
        Assert.Equal(("kept", "kept"), (panel.FindChild("b")!.GetComponent<Sample>()!.Text, panel.FindChild("c")!.GetComponent<Sample>()!.Text));

        _files.Add("Broken.xml", "<Object>\n<Object>\n</Object>");
        Assert.Null(Resources.Load("Broken"));
        Assert.Contains("Broken.xml(3): ", Assert.Single(_log.Take()));
    }

    [Fact]
    public void A_panel_is_written_with_its_texts_and_layouts()
    {
        SceneObject panel = SceneObject.Instantiate(Load("""
            <Object name="Panel" rect="fill">
              <Canvas overrideSorting="true" sortingLayer="High" sortingOrder="40000"/>
              <Object name="List" rect="fill">
                <VerticalLayout padding="24,12" spacing="8" alignment="topLeft" expandsWidth="true"/>
                <RichText name="Title" content="&lt;b&gt;勇者&lt;/b&gt;" fontSize="42" color="#EFE3C8" fit="dots" outlineWidth="2"/>
                <Image name="Bar" rect="100x20" fillAmount="0.5" fillDirection="up"/>
              </Object>
            </Object>
            """));
        Canvases.UpdateLayout();
        RectTransform title = panel.FindChild("List/Title")!.RectTransform, bar = panel.FindChild("List/Bar")!.RectTransform;
        Assert.Empty(_log.Take());
        Assert.Equal(new Vector2(1080f - 48f, 20f), bar.Size);
        Assert.Equal(title.GetComponent<Text>()!.PreferredHeight, title.Size.Y);
        Assert.Equal(-12f - title.Size.Y - 8f - 10f, bar.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void A_template_that_is_loaded_in_the_background_waits_for_its_pictures()
    {
        _files.Add("Prefabs/UI/UIAtlas/Common.sheet", PackagedFiles.Sheet("0 0 4 4 0 0 0 0 Gem"));
        _files.Add("Other.xml", "<Object/>");
        _files.Add("Panel.xml", """<Object rect="fill"><Sample icon="Common/Gem"/><Sample name="a" icon="Common/Gem" door="a/b"/></Object>""");
        AssetRequest panel = Resources.LoadAsync("Panel");
        _host.Step();
        AssetRequest sheet = Resources.LoadAsync("Prefabs/UI/UIAtlas/Common");
        Assert.False(panel.IsDone || sheet.IsDone);
        _host.Step();
        Assert.True(panel.IsDone && sheet.IsDone);
        Assert.Same(Resources.Load<Sprite>("Prefabs/UI/UIAtlas/Common"), ((SceneObject)panel.Asset!).GetComponent<Sample>()!.Icon);
    }
}
