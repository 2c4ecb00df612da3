using System.Numerics;
using GameLogic.Screens;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public class BillboardTests
{
    private const string Board = "BillboardPanel", Text = "Root/RightPart/ScrollView/Viewport/Content";

    private static IEnumerable<ActivityCellItem> Cells(ScreenGame game) =>
        game.Find<Transform>(Board, "Root/LeftScroll").SceneObject.GetComponentsInChildren<ActivityCellItem>().OrderBy(row => row.index);

    private static string Rows(ScreenGame game) => string.Join(' ', Cells(game).Select(row => $"{row.GetChild<CText>("BtnActivity/Text")!.text}{Mark(row, "imgSelected", '*')}{Mark(row, "New", '!')}"));

    private static string Mark(ActivityCellItem row, string name, char mark) => row.GetChild<Transform>("BtnActivity/" + name)!.LocalScale.X > 0f ? $"{mark}" : "";

    [Fact]
    public void What_was_read_is_no_longer_new_and_each_opening_begins_with_the_first()
    {
        using ScreenGame game = new("Out");
        Config.SetServerNotice("""
            <Object><Announcement Version="1">
              <Property Index="3" Name="Gate" Icon="Star" New="1" Text="The gate is open."/>
              <Property Index="1" Name="Well" Icon="Star" New="1" Text="The well is dry."/>
              <Property Index="2" Name="Moon" Icon="Star" New="0" Text="The moon is full."/>
            </Announcement></Object>
            """);
        game.Open<BillboardPanelService>();
        Assert.Equal(("Gate*! Well! Moon", "Gate", "The gate is open."), (Rows(game), game.Find<Text>(Board, "Root/RightPart/imgTitle/Title").Content, game.Find<Text>(Board, Text).Content));
        Hands.Tap(Cells(game).ElementAt(1).SceneObject);
        game.Host.Run(0.3f);
        Assert.Equal(("Gate! Well* Moon", "The well is dry."), (Rows(game), game.Find<Text>(Board, Text).Content));
        game.Tap(Board, "Root/btnClose");
        game.Open<BillboardPanelService>();
        Assert.Equal("Gate*! Well Moon", Rows(game));
    }

    [Fact]
    public void Each_text_is_read_from_its_beginning()
    {
        using ScreenGame game = new("Out");
        string text = string.Concat(Enumerable.Repeat("The road is long. ", 200));
        Config.SetServerNotice($"""
            <Object><Announcement Version="1">
              <Property Index="1" Name="Road" Icon="Star" New="0" Text="{text}"/>
              <Property Index="2" Name="Way back" Icon="Star" New="0" Text="{text}It always is."/>
            </Announcement></Object>
            """);
        game.Open<BillboardPanelService>();
        ScrollView view = game.Find<ScrollView>(Board, "Root/RightPart/ScrollView");
        view.NormalizedPosition = Vector2.Zero;
        Assert.Equal((0f, 1f), (Choose(0), Choose(1)));

        // Returns what part of the text is in view then.
        float Choose(int row)
        {
            Hands.Tap(Cells(game).ElementAt(row).SceneObject);
            game.Host.Run(0.5f);
            return MathF.Round(view.NormalizedPosition.Y, 2);
        }
    }

    [Fact]
    public void Only_web_pages_open_from_a_text()
    {
        using ScreenGame game = new("Out");
        game.Open<BillboardPanelService>();
        RichText text = game.Find<RichText>(Board, Text);
        foreach (string link in (string[])["https://velmora.example/news?a=1", "http://velmora.example", "file:///etc/passwd", "news.html", "//velmora.example", "javascript:alert(1)", ""])
        {
            text.LinkClicked.Raise(link);
        }
        Assert.Equal(["https://velmora.example/news?a=1", "http://velmora.example/"], game.Host.OpenedPages.Select(page => page.AbsoluteUri));
    }
}
