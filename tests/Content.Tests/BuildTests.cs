using System.Numerics;
using System.Text;
using Velmora.Engine;

namespace Velmora.Content.Tests;

public sealed class BuildTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Workshop _shop = new();

    public void Dispose()
    {
        _shop.Dispose();
        _host.Dispose();
    }

    [Theory]
    [InlineData("local/Config/Version.txt", "Local/Config/Version")]
    [InlineData("local/Config/Login.xml", "Local/Config/Login")]
    [InlineData("tables/Item.csv", "Config/Xml/Item")]
    [InlineData("texts/China/UiString.txt", "Languages/China/Language/UiString")]
    [InlineData("scripts/Module/Shop.lua", "Config/Lua/Module/Shop.lua")]
    [InlineData("notes/Any.txt", "notes/Any")]
    public void Texts_are_found_by_the_keys_of_the_game(string source, string key)
    {
        _shop.Write(source, "<text/>");
        _shop.Build();
        Assert.Equal("<text/>", Resources.Load<TextAsset>(key)?.Text.TrimEnd());
    }

    [Theory]
    [InlineData("panels/Bag.xml", "Prefabs/UI/UIPanel/Bag")]
    [InlineData("subpanels/Row.xml", "Prefabs/UI/SubPanel/Row")]
    [InlineData("local/Prefabs/UI/MessageBox.xml", "Local/Prefabs/UI/MessageBox")]
    [InlineData("effects/Slash.xml", "effects/Slash")]
    public void Templates_can_use_the_pieces(string source, string key)
    {
        _shop.Write("pieces/Frame.xml", "<Object rect=\"fill\"/>");
        _shop.Write(source, "<Object><Frame/></Object>");
        _shop.Build();
        Assert.NotNull(Resources.Load<SceneObject>(key)!.FindChild("Frame"));
    }

    [Fact]
    public void Lines_of_string_tables_end_as_the_game_expects()
    {
        _shop.Write("texts/English/UiString.txt", "a=1\nb=2\r\nc=3\n");
        _shop.Build();
        Assert.Equal("a=1\r\nb=2\r\nc=3\r\n", Resources.Load<TextAsset>("Languages/English/Language/UiString")!.Text);
    }

    [Fact]
    public void Lists_of_a_table_follow_its_rows()
    {
        _shop.Write("tables/Guide.csv", "id\n1\n2");
        _shop.Write("tables/Guide.steps.csv", "id,panel\n1,Bag\n");
        _shop.Write("tables/Guide.ends.csv", "id,at\n2,5\n");
        _shop.Build();
        Assert.Equal("id\n1\n2\n[ends]\nid,at\n2,5\n[steps]\nid,panel\n1,Bag\n", Resources.Load<TextAsset>("Config/Xml/Guide")!.Text);
    }

    [Fact]
    public void Icons_become_sprites_with_borders()
    {
        _shop.Write("icons/Bag/Red.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10" data-border="1,2,3,4"><rect width="20" height="10" fill="#FF0000"/></svg>""");
        _shop.Write("icons/Bag/Gem.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 128 128"><rect y="64" width="128" height="64" fill="#0000FF"/></svg>""");
        _shop.Build();
        SpriteSheet sheet = Resources.Load<SpriteSheet>("Prefabs/UI/UIAtlas/Bag")!;
        Sprite red = sheet.Find("Red")!, gem = sheet.Find("Gem")!;
        Assert.Equal((new Vector2(20, 10), new Vector4(1, 4, 3, 2)), (red.Size, red.Border));
        Assert.Equal((new Vector2(128, 128), Vector4.Zero), (gem.Size, gem.Border));
        Assert.Equal("FF0000FF", Pixel(red, -1, -1));
        Assert.Equal("FF0000FF", Pixel(red, 19, 10));
        Assert.Equal("00000000", Pixel(red, 10, 11));
        Assert.Equal("0000FFFF", Pixel(gem, 0, 63));
        Assert.Equal("00000000", Pixel(gem, 0, 64));

        static string Pixel(Sprite sprite, int x, int y)
        {
            Texture texture = sprite.Texture;
            int row = texture.Height - 1 - ((int)sprite.Area.Y + y);
            return Convert.ToHexString(texture.Pixels, (row * texture.Width + (int)sprite.Area.X + x) * 4, 4);
        }
    }

    private sealed class Joiner : Builder
    {
        public List<string> Built { get; } = [];

        public Action<Work> Begin { get; init; } = static _ => { };

        public override string? KeyOf(string source) => source.StartsWith("parts/") ? "joined/" + source.Split('/')[1] : null;

        public override void Build(Work work)
        {
            Begin(work);
            lock (Built)
            {
                Built.Add(work.Key);
            }
            string text = string.Concat(work.Sources.Select(work.ReadText)) + work.ReadText("shared.txt");
            if (text.Contains('?'))
            {
                work.Report(work.Sources[0], 3, "What?");
            }
            work.Write(work.Key + ".txt", Encoding.UTF8.GetBytes(text));
        }
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        _shop.Write("parts/a/1.txt", "1");
        _shop.Write("parts/a/2.txt", "2");
        _shop.Write("parts/b/1.txt", "b");
        _shop.Write("shared.txt", "!");
        Assert.Equal("joined/a joined/b", Build());
        Assert.Equal("12!", Resources.Load<TextAsset>("joined/a")!.Text);
        Assert.Equal("", Build());
        _shop.Write("parts/a/1.txt", "one");
        Assert.Equal("joined/a", Build());
        _shop.Write("parts/b/0.txt", "new");
        Assert.Equal("joined/b", Build());
        _shop.Write("shared.txt", ".");
        Assert.Equal("joined/a joined/b", Build());
        _shop.Delete("parts/a/2.txt");
        Assert.Equal("joined/a", Build());
        _shop.Delete("parts/a/1.txt");
        Assert.Equal("", Build());
        Assert.Null(Resources.Load("joined/a"));
        File.Delete(Path.Combine(_shop.Packaged, "joined", "b.txt"));
        Assert.Equal("joined/b", Build());

        string Build()
        {
            Joiner joiner = new();
            Assert.DoesNotContain(_shop.Build(joiner, Builders.All[^1]), line => line.Contains("error"));
            return string.Join(" ", joiner.Built.Order());
        }
    }

    [Fact]
    public void Builders_may_ask_for_sources_from_several_threads()
    {
        _shop.Write("parts/a/1.txt", "1");
        _shop.Write("shared.txt", "");
        Joiner joiner = new() { Begin = static work => System.Threading.Tasks.Parallel.For(0, 2_000, i => work.Has($"missing/{i}")) };
        Assert.DoesNotContain(_shop.Build(joiner, Builders.All[^1]), static line => line.Contains("error"));
    }

    [Fact]
    public void A_game_that_runs_meanwhile_finds_the_former_content()
    {
        _shop.Write("parts/a/1.txt", "old");
        _shop.Write("shared.txt", "");
        _shop.Build(new Joiner(), Builders.All[^1]);
        _shop.Write("parts/a/1.txt", "new");
        string path = Path.Combine(_shop.Packaged, "joined", "a.txt"), meanwhile = "";
        _shop.Build(new Joiner { Begin = _ => meanwhile = File.ReadAllText(path) }, Builders.All[^1]);
        Assert.Equal(("old", "new"), (meanwhile, File.ReadAllText(path)));
    }

    [Fact]
    public void Mistakes_are_told_until_they_are_mended()
    {
        _shop.Write("parts/a/1.txt", "?");
        _shop.Write("shared.txt", "");
        _shop.Write("notes/A.txt", "");
        _shop.Write("notes/a.csv", "");
        _shop.Write("notes/Nothing", "");
        _shop.Write("icons/Bag/Good.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>""");
        _shop.Write("icons/Bag/Bad.svg", "<svg>\n</sgv>");
        for (int i = 0; i < 2; i++)
        {
            string[] lines = _shop.Build([new Joiner(), .. Builders.All]);
            Assert.Contains("content/parts/a/1.txt(3): error CONTENT: What?", lines);
            Assert.Contains(lines, line => line.StartsWith("content/icons/Bag/Bad.svg(2): error CONTENT: "));
            Assert.Contains(lines, line => line.StartsWith("content/notes/a.csv(1): error CONTENT: "));
            Assert.Contains(lines, line => line.StartsWith("content/notes/Nothing(1): error CONTENT: "));
            Assert.Equal("?", Resources.Load<TextAsset>("joined/a")!.Text);
            Assert.NotNull(Resources.Load<SpriteSheet>("Prefabs/UI/UIAtlas/Bag")!.Find("Good"));
        }
    }
}
