using System.Numerics;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class MainScreenTests : IDisposable
{
    private const string Link = "<link=3,77><b><u>[Tongue of the Sun]</u></b></link>";

    private readonly PanelGame _game = new();
    private readonly Fight _fight = new();
    private readonly List<string> _asked = [];

    public MainScreenTests()
    {
        API.DataService.Init();
        API.DataService.OpenEntryService();
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_GET_OTHER_EQUIP_INFO, store => _asked.Add($"{store.GetInt64()} {store.GetInt64()}"));
    }

    private PlayerProp Hero => (PlayerProp)_fight.Hero.unitProp;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("a <b>bold</b> <color=#FF0000>lie <lt>", "a <b>bold</b> <color=#FF0000>lie <lt>", "")]
    [InlineData(Link, "[Tongue of the Sun]", "3,77")]
    [InlineData("<size=200>" + Link + "</size>", "<size=200>[Tongue of the Sun]</size>", "3,77")]
    [InlineData("<link=3,77><b><u>[<size=90>Sun]</u></b></link>", "<link=3,77><b><u>[<size=90>Sun]</u></b></link>", "")]
    [InlineData("<link=http://x><b><u>[Sun]</u></b></link>", "<link=http://x><b><u>[Sun]</u></b></link>", "")]
    [InlineData("one\ntwo\r\nthree", "one two three", "")]
    public void Only_links_to_equipment_are_more_than_text(string written, string seen, string link)
    {
        Open();
        Say(written);
        Text plain = PanelGame.Put("<Canvas><Text fontSize='38'/></Canvas>").GetComponent<Text>()!;
        plain.Content = seen;
        CTextMesh content = Content(Lines[0]);
        // Bold letters are wider, and a link's are bold.
        Assert.InRange(content.PreferredWidth, plain.PreferredWidth - 0.1f, plain.PreferredWidth * (link == "" ? 1.001f : 1.1f));
        Rect room = ((RectTransform)content.Transform).Rect;
        IEnumerable<string> links = from x in Enumerable.Range(0, 80) from y in Enumerable.Range(0, 12)
            let found = content.LinkAt(new Vector2(room.X + room.Width * x / 80f, room.Y + room.Height * y / 12f)) where found is not null select found;
        Assert.Equal(link, string.Join(' ', links.Distinct()));
    }

    [Theory]
    [InlineData("i", false)]
    [InlineData("Who comes to the tomb?", true)]
    [InlineData("Who comes to the Tomb of the King? We need one more, and there is bread for everybody, even for the cat.", false)]
    public void Bubbles_are_as_large_as_what_is_said(string words, bool isOwn)
    {
        Open();
        Say(words, isOwn ? _fight.Hero.unitId : "someone");
        MainChatCell line = Lines[0];
        CTextMesh content = Content(line);
        RectTransform bubble = (RectTransform)content.Transform.Parent!;
        float expected = content.PreferredWidth > 700f ? 700f : MathF.Max(80f, content.PreferredWidth + 50f);
        Assert.Equal((expected, content.PreferredHeight + 20f), (bubble.Size.X, bubble.Size.Y));
        Assert.Equal(bubble.Size.Y + 50f, ((RectTransform)line.Transform).Size.Y, 0.01f);
        Assert.Equal(expected == 700f, content.PreferredHeight > 60f);
        // From the row's edge to the bubble.
        Rect row = ((RectTransform)line.Transform).Rect;
        float left = line.Transform.ToLocal(bubble.ToWorld(Vector3.Zero)).X + bubble.Rect.X - row.X, right = row.Width - left - bubble.Size.X;
        Assert.Equal(isOwn ? 80f : 120f, isOwn ? right : left, 0.1f);
    }

    [Fact]
    public void The_chat_follows_its_last_line_unless_somebody_reads_further_up()
    {
        Open();
        for (int i = 0; i < 30; i++)
        {
            Say($"{i}");
        }
        SharpLoopVerticalRect chat = Find<SharpLoopVerticalRect>("Bottom/ChatLoopVertical");
        Assert.Equal((true, "29"), (chat.IsEnd, Content(Lines[^1]).text));
        chat.NormalizedPosition = new Vector2(0.3f);
        _game.Settle();
        string[] seen = [.. Lines.Select(static line => Content(line).text)];
        Say("30");
        Assert.Equal(seen, Lines.Select(static line => Content(line).text));
    }

    [Theory]
    [InlineData("Good evening.", true)]
    [InlineData("<link=3,77><b><u>[Sunrise]</u></b></link>", false)]
    public void Clicks_on_the_chat_are_meant_for_the_street_unless_they_hit_a_link(string words, bool isForStreet)
    {
        Open();
        Say(words);
        Hands.TouchDown(Hands.MiddleOf(Content(Lines[^1]).SceneObject));
        _game.Host.Step();
        Assert.Equal((true, isForStreet), (EventSystem.IsPointerOverUI, EventSystem.IsForWorld(Input.Touches[0])));
    }

    [Fact]
    public void Others_are_asked_for_their_equipment_once_in_three_seconds()
    {
        Open();
        Tap("3");
        Tap("3,77,5");
        Tap("4,x");
        Assert.Equal(("3 77", "MainPanelService_CoolTime"), (string.Join(", ", _asked), PanelGame.Find("SystemTipsPanel", "Root/Stack/Item4/Text").GetComponent<Text>()!.Content));
        _game.Host.Run(3f);
        Tap("4,x");
        Assert.Equal(["3 77", "4 0"], _asked);

        void Tap(string link)
        {
            Find<SharpLoopVerticalRect>("Bottom/ChatLoopVertical").DispatchEvent(SharpScrollCell.CELL_SELECT_EVENT, VarStore.CreateVarStore().AddString(link));
            _game.Settle();
        }
    }

    [Fact]
    public void More_buffs_than_there_is_room_for_can_be_drawn_into_view()
    {
        Open();
        string[] buffs = [.. Enumerable.Repeat("Buff_Burn", 15), "Buff_Rage"];
        Array.ForEach(buffs, buff => API.DataService.buffData!.AddBuff(buff));
        _game.Settle();
        SharpLoopHorizontalRect list = Find<SharpLoopHorizontalRect>("TopLeft/LoopBuffIcon");
        SceneObject icon = list.SceneObject.GetComponentsInChildren<BuffIconCell>().First(static cell => cell.index == 10).SceneObject;
        Hands.Drag(icon, new Vector2(-400f, 0f));
        _game.Settle();
        Assert.InRange(list.NormalizedPosition.X, 0.95f, 1.1f);
    }

    [Fact]
    public void A_new_name_closes_the_dialog_that_asked_for_it()
    {
        Open();
        API.Gui.GetPanel<MainPanel>()!.DispatchEvent(MainPanel.SHOW_CHANGE_USERNAME, null);
        _game.Settle();
        Assert.True(API.Gui.HasPanel("UserNamePanel"));
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, null);
        _game.Settle();
        Assert.False(API.Gui.HasPanel("UserNamePanel"));
    }

    [Fact]
    public void The_screen_shows_how_the_hero_is_also_after_it_was_away()
    {
        Hero.userName = "<b>Nefer";
        (Hero.exp, Hero.needLevelExp) = (0, 0);
        Open();
        // A bar without an end is empty, not broken.
        Assert.Equal((0f, "0/0"), (Find<CImage>("Bottom/ExpBar/exp").FillAmount, Text("Bottom/ExpBar/expTxt")));
        for (int i = 0; i < 2; i++)
        {
            (Hero.hpValue, Hero.maxHpValue, Hero.gold) = (30 + i, 120, 1000 + i);
            _fight.Hero.DispatchEvent(UnitProp.PROP_REDUCE_HP, null);
            API.GameEvent.Send(GameEventId.GOLD_REFRESH_FINISHED, VarStore.CreateVarStore().AddInt64(Hero.gold));
            API.DataService.buffData!.AddBuff("Buff_Burn");
            _game.Host.Run(2f);
            Assert.Equal(($"{30 + i}/120", (30 + i) / 120f, $"{1000 + i}"), (Text("TopLeft/hpProgressBar/progressTxt"), Find<CImage>("TopLeft/hpProgressBar/progressBar").FillAmount, Text("TopRight/Resources/Gold/txt")));
            Assert.Equal(i + 1, Find<SharpLoopHorizontalRect>("TopLeft/LoopBuffIcon").SceneObject.GetComponentsInChildren<BuffIconCell>().Count(static cell => cell.Data is not null));
            API.UIService.Close<MainPanelService>();
            _game.Settle();
            Open();
        }
    }

    [Fact]
    public void Touches_beside_the_elements_reach_the_world()
    {
        Open();
        API.DataService.buffData!.AddBuff("Buff_Burn");
        Say("Hello");
        SceneObject panel = API.Gui.GetPanel("MainPanel")!.uiPrefab!;
        Transform[] solid =
        [
            .. panel.GetComponentsInChildren<CButton>().Select(static button => button.Transform),
            .. panel.GetComponentsInChildren<BuffIconCell>().Select(static buff => buff.Transform),
            Content(Lines[0]).Transform.Parent!,
        ];
        for (float y = 10f; y < 1920f; y += 20f)
        {
            for (float x = 10f; x < 1080f; x += 20f)
            {
                Graphic? hit = Canvases.Under(new Vector2(x, y) * Screen.Size / new Vector2(1080f, 1920f));
                Assert.True(hit == null || solid.Any(element => IsIn(hit.Transform, element)), $"{(hit == null ? "" : hit.SceneObject.Name)} takes the touch at {x}, {y}.");
            }
        }

        static bool IsIn(Transform at, Transform element) => at == element || (at.Parent != null && IsIn(at.Parent, element));
    }

    private static MainChatCell[] Lines => [.. Find<SharpLoopVerticalRect>("Bottom/ChatLoopVertical").SceneObject.GetComponentsInChildren<MainChatCell>().Where(static line => line.Data is not null).OrderBy(static line => line.index)];

    private static CTextMesh Content(MainChatCell line) => line.GetChild<CTextMesh>("ChatItem/Background/Content")!;

    private static T Find<T>(string path) where T : Component => PanelGame.Find("MainPanel", "Root/" + path).GetComponent<T>()!;

    private static string Text(string path) => Find<CTextMesh>(path).text;

    private void Open()
    {
        API.UIService.OpenGround<MainPanelService>();
        _game.Settle();
    }

    private void Say(string content, string id = "someone")
    {
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString(id).AddString("").AddString("Nefer").AddString(content).AddInt64(0));
        _game.Settle();
    }
}
