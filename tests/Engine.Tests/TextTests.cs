using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class TextTests
{
    private const float Em = 10f;

    private readonly HeadlessHost _host = new();

    /// <summary>The text in lines of so many Chinese characters, joined by "|".</summary>
    private static string Wrapped(string source, float characters)
    {
        TextBlock block = new();
        block.Shape(new Markup().Read(source, new TextStyle(Em, false), block.Runs, block.Links));
        block.Break(characters * Em, 1f);
        List<string> lines = [];
        foreach (TextLine line in block.Lines)
        {
            int end = line.First + line.Count;
            int endIndex = end < block.Glyphs.Length ? block.Glyphs[end].Index : block.Text.Length;
            lines.Add(line.Count == 0 ? "" : block.Text[block.Glyphs[line.First].Index..endIndex].TrimEnd());
        }
        return string.Join("|", lines);
    }

    private static T Show<T>(string content, float width = 500f, float height = 100f) where T : Text
    {
        SceneObject root = new("root", typeof(RectTransform), typeof(Canvas), typeof(CanvasScaler)) { Layer = Layers.UI };
        SceneObject thing = new("text", typeof(RectTransform), typeof(T)) { Layer = Layers.UI };
        thing.Transform.SetParent(root.Transform, keepWorld: false);
        thing.RectTransform.Size = new Vector2(width, height);
        T text = thing.GetComponent<T>()!;
        text.Content = content;
        return text;
    }

    [Theory]
    [InlineData("勇者的装备", 2f, "勇者|的装|备")]
    [InlineData("勇者，装备", 2f, "勇|者，|装备")]
    [InlineData("勇（装备）", 2f, "勇|（装|备）")]
    [InlineData("one two three", 4f, "one two|three")]
    [InlineData("aaaa one two", 5f, "aaaa one|two")]
    [InlineData("aaaa one\u00A0two", 5f, "aaaa|one\u00A0two")]
    [InlineData("aaaa <nobr>one two</nobr>", 5f, "aaaa|one two")]
    [InlineData("three\nlines\n", 50f, "three|lines|")]
    [InlineData("a\n\nb", 50f, "a||b")]
    [InlineData("", 50f, "")]
    public void Lines_end_where_a_reader_expects_it(string source, float characters, string lines) => Assert.Equal(lines, Wrapped(source, characters));

    [Theory]
    [InlineData("<b>x</b><u>y</u>", "xy", 2)]
    [InlineData("<color=#FF0000>x</color> <size=20>y</size>", "x y", 3)]
    [InlineData("<link=12,7>x</link>", "x", 1)]
    [InlineData("<b>never closed", "never closed", 1)]
    [InlineData("<b><u>x</b>y</u>z", "xyz", 3)]
    [InlineData("x</b> <i>y</i> <color=quick>z", "x</b> <i>y</i> <color=quick>z", 1)]
    [InlineData("1 < 2 <", "1 < 2 <", 1)]
    [InlineData("<nobr>a\u00A0b</nobr>", "a\u00A0b", 1)]
    public void Tags_shape_the_text_and_what_is_no_tag_is_text(string source, string shown, int styles)
    {
        List<TextRun> runs = [];
        Assert.Equal(shown, new Markup().Read(source, new TextStyle(Em, false), runs, []));
        Assert.Equal(styles, runs.Where(run => run.Start < shown.Length).Select(run => run.Style).Aggregate(
            new List<TextStyle>(), (seen, style) =>
            {
                if (seen.Count == 0 || seen[^1] != style)
                {
                    seen.Add(style);
                }
                return seen;
            }).Count);
    }

    [Fact]
    public void A_text_is_measured_at_once_and_whatever_the_pictures_size()
    {
        Text text = Show<Text>("Level 12 勇者的装备", width: 1000f);
        (float width, float height) = (text.PreferredWidth, text.PreferredHeight);
        Assert.True(width > 0f && height > 0f);
        Screen.SetResolution(540, 960);
        _host.Step();
        text.Content += "!";
        Assert.True(text.PreferredWidth > width);
        text.Content = text.Content[..^1];
        Assert.Equal((width, height), (text.PreferredWidth, text.PreferredHeight));
        text.RectTransform.Size = new Vector2(width, 50f);
        Assert.Equal(height, text.PreferredHeight);
        text.RectTransform.Size = new Vector2(width - 1f, 50f);
        Assert.Equal(height * 2f, text.PreferredHeight, 0.01f);
        text.Content = "";
        Assert.Equal((0f, 0f), (text.PreferredWidth, text.PreferredHeight));
    }

    [Fact]
    public void Links_are_found_where_they_stand()
    {
        RichText text = Show<RichText>("see <link=12,7>this</link> or <link=https://a.b/?c=d>that</link>");
        List<string?> found = [];
        for (float x = -249f; x < 249f; x += 4f)
        {
            string? link = text.LinkAt(new Vector2(x, 0f));
            if (found.Count == 0 || found[^1] != link)
            {
                found.Add(link);
            }
        }
        Assert.Equal([null, "12,7", null, "https://a.b/?c=d", null], found);
        Assert.Null(text.LinkAt(new Vector2(-150f, 40f)));
    }

    [Fact]
    public void A_caret_stands_where_a_touch_put_it()
    {
        Text text = Show<Text>("one two\nthree 勇者", width: 90f);
        for (int index = 0; index <= text.Content.Length; index++)
        {
            Rect caret = text.CaretAt(index);
            Assert.True(caret.Height > 0f);
            Assert.Equal(index, text.IndexAt(caret.Center));
        }
        Assert.True(text.CaretAt(9).Y < text.CaretAt(0).Y);
    }

    [Theory]
    [InlineData(TextFit.Overflow)]
    [InlineData(TextFit.Shrink)]
    [InlineData(TextFit.Dots)]
    public void A_text_too_large_for_its_room_does_as_it_is_told(TextFit fit)
    {
        Text text = Show<Text>("a sentence that has too many words", width: 200f, height: 60f);
        (text.Fit, text.SmallestSize) = (fit, 5f);
        CanvasMesh mesh = text.Canvas!.Paint.Mesh;
        Assert.Equal(1, Canvases.Shown.Length);
        IEnumerable<Vector2> corners = mesh.Vertices.Take(mesh.Count).Select(vertex => vertex.Position);
        Assert.Equal(fit != TextFit.Overflow, corners.All(corner => MathF.Abs(corner.X - 540f) <= 102f && MathF.Abs(corner.Y - 960f) <= 32f));
        Assert.Equal(fit != TextFit.Dots, mesh.Count / 6 == "asentencethathastoomanywords".Length);
    }

    [Fact]
    public void Pictures_stand_between_the_letters()
    {
        using PackagedFiles files = new();
        files.Add("Prefabs/UI/UIAtlas/Common.sheet", PackagedFiles.Sheet("0 0 8 4 0 0 0 0 Gem"));
        RichText text = Show<RichText>("one<sprite=Common/Gem> two");
        float width = text.PreferredWidth;
        Assert.Equal(2, Canvases.Shown[0].Paint.Draws.Count);
        text.Content = "one two";
        Assert.Equal(width - 2f * TextBlock.PictureHeight * text.FontSize, text.PreferredWidth, 0.1f);
        text.Content = "<sprite=Common/None>";
        Assert.True(text.PreferredWidth > 200f);
    }
}
