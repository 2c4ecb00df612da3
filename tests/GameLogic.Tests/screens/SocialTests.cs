/*
 * Plays the chat and the ranking from both ends: hands type, tap and scroll in the panels, while
 * the tests themselves stand in for the server. What the panels ask for lands in _asked through
 * two net event handlers, and Say and Answer send back what a server would. These helpers settle
 * the game before they return, so a check after them sees the panels up to date. Rows and Seen
 * then read the result from the cells on the screen.
 */
using System.Numerics;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

/// <summary>The chat screen and the ranking.</summary>
public sealed class SocialTests : IDisposable
{
    private readonly PanelGame _game = new();
    /// <summary>
    /// Initialisers run in the order of the text, so the game stands before the fight is made, and
    /// both before the constructor adds its handlers.
    /// </summary>
    private readonly Fight _fight = new();
    /// <summary>
    /// Requests in the order they went out: a chat line as its text and a flag, a ranking page as
    /// "start-end".
    /// </summary>
    private readonly List<string> _asked = [];

    public SocialTests()
    {
        API.DataService.Init();
        API.DataService.OpenEntryService();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_CHAT_INFO, store => _asked.Add($"{store.GetString()} {store.GetBool()}"));
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_GET_RANK_INFO, store => _asked.Add($"{store.GetInt()}-{store.GetInt()}"));
    }

    /// <summary>
    /// Looked up again at each use, since a panel may have been closed and opened in between.
    /// </summary>
    private static SharpLoopVerticalRect Chat => PanelGame.Find("ChatPanel", "Root/Bag/ChatLoopVertical").GetComponent<SharpLoopVerticalRect>()!;

    private static SharpLoopVerticalRect Ranking => PanelGame.Find("RankPanel", "Root/LoopVertical").GetComponent<SharpLoopVerticalRect>()!;

    private static CInputField Field => PanelGame.Find("ChatPanel", "Root/inputTxt").GetComponent<CInputField>()!;

    /// <summary>What the lines say that can be seen, from above.</summary>
    private static string[] Seen => [.. Rows<ChatCell>(Chat).Where(IsInView).Select(static row => ((ChatVo)row.Data!).content)];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Lines_are_sent_with_three_seconds_between_them_and_none_gets_lost()
    {
        Open<ChatPanelService>();
        Assert.True(Field.IsTyping);
        // Return on an empty field only brings a tip; the check of _asked below shows that no
        // request went out for it.
        Hands.Press(Key.Return);
        _game.Settle();
        Assert.Equal("ChatPanel_IsNull", PanelGame.Find("SystemTipsPanel", "Root/Stack/Item4/Text").GetComponent<Text>()!.Content);
        // The text goes out untrimmed, hence the two blanks in " one  True": one was typed, the
        // other parts text and flag. "two" comes too early for Return and button alike and has to
        // stay in the field.
        Write(" one ");
        Write("two");
        Hands.Tap(PanelGame.Find("ChatPanel", "Root/btnSend"));
        _game.Settle();
        Assert.Equal((" one  True", "two"), (string.Join(", ", _asked), Field.text));
        _game.Host.Run(3f);
        Hands.Tap(PanelGame.Find("ChatPanel", "Root/btnSend"));
        _game.Settle();
        Assert.Equal((" one  True, two True", ""), (string.Join(", ", _asked), Field.text));
        // The next time one need not wait.
        Assert.True(Field.IsTyping);
        API.UIService.Close<ChatPanelService>();
        _game.Settle();
        Assert.False(Input.IsTyping);
        // "two" has only just gone out, yet "three" passes at once: the wait ends with the panel
        // that was closed.
        Open<ChatPanelService>();
        Write("three");
        Assert.Equal("three True", _asked[^1]);

        void Write(string text)
        {
            Hands.Type(text);
            Hands.Press(Key.Return);
            _game.Settle();
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(3, false)]
    [InlineData(130, true)]
    public void The_newest_line_stands_right_above_the_field(int lines, bool isOwn)
    {
        // The earlier lines are there before the panel opens, and only the newest comes while it
        // is open. With one line the range is empty and the chat opens without any.
        Say(Enumerable.Range(1, lines - 1));
        Open<ChatPanelService>();
        Say([lines], isOwn ? _fight.Hero.unitId : "someone");
        ChatCell last = Rows<ChatCell>(Chat)[^1];
        RectTransform bubble = last.GetChild<RectTransform>("ChatItem/Background")!, list = (RectTransform)PanelGame.Find("ChatPanel", "Root/Bag").Transform;
        Assert.Equal($"{lines}", ((ChatVo)last.Data!).content);
        Rect room = list.Rect;
        // One's own bubble is measured at its lower right corner, another's at its lower left.
        // Going through world space brings the corner into the coordinates of the list, where the
        // distances to its edges can be read.
        Vector3 corner = list.ToLocal(bubble.ToWorld(new Vector3(isOwn ? bubble.Rect.XMax : bubble.Rect.X, bubble.Rect.Y, 0f)));
        Assert.InRange(corner.Y - room.Y, 0f, 30f);
        Assert.InRange(isOwn ? room.XMax - corner.X : corner.X - room.X, 60f, 120f);
    }

    [Fact]
    public void Who_reads_old_lines_misses_none_while_the_oldest_go()
    {
        Say(Enumerable.Range(0, 120));
        Open<ChatPanelService>();
        Chat.NormalizedPosition = new Vector2(0f, 0.5f);
        _game.Settle();
        string[] seen = Seen;
        // With 150 lines sent, 0 to 29 drop out above the reader, and what he sees must not move.
        Say(Enumerable.Range(120, 30));
        Assert.Equal(seen, Seen);
        List<int> read = [];
        // Scrolls on frame by frame and notes only numbers above the last one noted, so a skipped
        // line leaves a gap in read. The limit of 400 frames keeps a list that never reaches its
        // end from hanging the test.
        for (int i = 0; i < 400 && !Chat.IsEnd; i++)
        {
            read.AddRange(Seen.Select(int.Parse).Where(line => read.Count == 0 || line > read[^1]));
            Chat.Velocity = new Vector2(0f, 3000f);
            _game.Host.Step();
        }
        // The loop stops as soon as the end is reached, before that last view has been read.
        read.AddRange(Seen.Select(int.Parse).Where(line => line > read[^1]));
        Assert.Equal(Enumerable.Range(int.Parse(seen[0]), 150 - int.Parse(seen[0])), read);

        // What he reads may be the oldest itself.
        Chat.NormalizedPosition = default;
        _game.Settle();
        Assert.Equal("30", Seen[0]);
        Say([150, 151]);
        Assert.Equal("32", Seen[0]);
    }

    [Fact]
    public void The_ranking_comes_page_by_page_and_nobody_stands_in_it_twice()
    {
        Open<RankPanelService>();
        Answer(0, 20);
        Assert.Equal(["0-20"], _asked);
        ScrollToEnd();
        ScrollToEnd();
        // The first of the two answers has not come when one scrolls up and down again.
        Assert.Equal(["0-20", "20-40", "20-40"], _asked);
        Answer(20, 40);
        // The same page a second time must add nothing: the next request starts at 40, not at 60.
        Answer(20, 40);
        ScrollToEnd();
        Assert.Equal("40-60", _asked[^1]);
        // Pages may overtake each other.
        Answer(45, 50);
        // Ranks 46 to 50 came first and 41 to 45 follow; the list still has to run from 1 to 50.
        Answer(40, 45);
        Assert.Equal(Enumerable.Range(1, 50), Ranking.ObjectData!.Cast<RankVo>().Select(static row => row.rank));
        Assert.False(IsShown(PanelGame.Find("RankPanel", "Root/Empty")));

        API.UIService.Close<RankPanelService>();
        _game.Settle();
        Open<RankPanelService>();
        // A reopened ranking starts over, without the old rows and with a request for the first
        // page.
        Assert.Equal((0, "0-20"), (Rows<RankCell>(Ranking).Length, _asked[^1]));
        Answer(0, 0);
        Assert.True(IsShown(PanelGame.Find("RankPanel", "Root/Empty")));

        void ScrollToEnd()
        {
            // Up to the top first, so that a list already at its end really moves again.
            Ranking.NormalizedPosition = default;
            _game.Settle();
            Ranking.NormalizedPosition = Vector2.One;
            _game.Settle();
        }

        // The element is found either way; its scale tells whether it can be seen.
        static bool IsShown(SceneObject element) => element.Transform.LocalScale.X > 0f;
    }

    [Fact]
    public void What_comes_while_another_screen_lies_over_the_lists_stands_in_them_afterwards()
    {
        Open<ChatPanelService>();
        Open<RankPanelService>();
        Say([1, 2]);
        API.UIService.Close<RankPanelService>();
        _game.Settle();
        Assert.Equal(["1", "2"], Seen);
        API.UIService.Close<ChatPanelService>();
        _game.Settle();

        Open<RankPanelService>();
        Open<ChatPanelService>();
        Answer(0, 3);
        API.UIService.Close<ChatPanelService>();
        _game.Settle();
        Assert.Equal(3, Rows<RankCell>(Ranking).Length);
    }

    /// <summary>
    /// The end is exclusive and ranks count from one: Answer(20, 40) carries ranks 21 to 40. The
    /// number of rows goes first, and 0 makes an empty page.
    /// </summary>
    private void Answer(int start, int end)
    {
        VarStore rows = VarStore.CreateVarStore().AddInt(end - start);
        for (int i = start; i < end; i++)
        {
            rows.AddInt(i + 1).AddInt(9).AddString($"Hero {i}").AddInt(1001);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_RANK_INFO, rows);
        _game.Settle();
    }

    /// <summary>
    /// Cells without data are left out, and the sibling index puts the rest in order from above, so
    /// the last entry is the lowest row.
    /// </summary>
    private static T[] Rows<T>(SharpLoopVerticalRect list) where T : SharpScrollCell =>
        [.. list.SceneObject.GetComponentsInChildren<T>().Where(static row => row.Data is not null).OrderBy(static row => row.Transform.SiblingIndex)];

    private static bool IsInView(ChatCell row)
    {
        RectTransform view = (RectTransform)Chat.Content!.Parent!, place = (RectTransform)row.Transform;
        // Both edges are taken in the coordinates of the viewport. A row cut off by the edge
        // counts as seen, but not one that reaches in by a single unit or less.
        float top = view.ToLocal(place.ToWorld(new Vector3(0f, place.Rect.YMax, 0f))).Y, bottom = top - place.Rect.Height;
        return top > view.Rect.Y + 1f && bottom < view.Rect.YMax - 1f;
    }

    private void Open<T>() where T : BaseService
    {
        API.UIService.Open<T>(null);
        _game.Settle();
    }

    /// <summary>
    /// The whole batch is sent before the game settles once. The text of a line is its bare number,
    /// which lets the tests parse it back.
    /// </summary>
    private void Say(IEnumerable<int> lines, string id = "someone")
    {
        foreach (int line in lines)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString(id).AddString("").AddString("Nefer").AddString($"{line}").AddInt64(0));
        }
        _game.Settle();
    }
}
