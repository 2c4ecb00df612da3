using System.Numerics;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class MailTests : IDisposable
{
    private const string List = "Root/background/LoopScrollRect";

    private readonly PanelGame _game = new();
    private readonly List<string> _asked = [];

    public MailTests()
    {
        Resources.Give("texts", new TextAsset("MailPanel_SurplusTime={0} h"));
        Resources.Give("none", new TextAsset(""));
        TextManager.Ins.Init("texts", "none", "none", "none", null);
        API.Serializer.Load();
        API.DataService.Init();
        API.DataService.OpenEntryService();
        API.Timer.CorrectLocalTime(1_800_000_000_000);
        foreach (NetEventId request in (NetEventId[])[NetEventId.CLIENT_SERVER_GET_MAIL_DETAILS, NetEventId.CLIENT_SERVER_ACCEPT_MAIL, NetEventId.CLIENT_SERVER_GET_ALL_ITEM_MAIL, NetEventId.CLIENT_SERVER_DEL_ALL_ITEM_MAIL])
        {
            API.NetEvent.Add(request, store => _asked.Add($"{(int)request}:{(store is null || store.GetCount() == 0 ? 0 : store.GetInt64())}"));
        }
    }

    private static List<MailVo> Mails => API.DataService.mailData!.mailVos;

    private static MailCell[] Cells => [.. PanelGame.Find("MailPanel", List).GetComponentsInChildren<MailCell>().Where(static cell => cell.Data is not null).OrderBy(static cell => cell.index)];

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(90, "1 h")]
    [InlineData(30, "0 h")]
    [InlineData(-30, "0 h")]
    [InlineData(-90, "-1 h")]
    public void A_mail_says_how_many_whole_hours_it_stays(int minutes, string expected)
    {
        Mails.Add(new MailVo { uniqueId = 1, endTime = API.Timer.serverMilliSecond + minutes * 60_000L });
        Open();
        Assert.Equal(expected, Cells[0].GetChild<CTextMesh>("time")!.text);
    }

    [Fact]
    public void Unread_mails_stand_first_and_rows_that_are_used_again_are_bright()
    {
        for (int i = 1; i <= 100; i++)
        {
            Mails.Add(new MailVo { uniqueId = i, title = $"{i}<b>", endTime = i, markRead = i % 2 == 0, hasGift = i % 3 == 0 });
        }
        Open();
        Assert.Equal(Enumerable.Range(1, 50).Select(static i => 101L - 2 * i).Concat(Enumerable.Range(0, 50).Select(static i => 100L - 2 * i)), Mails.Select(static mail => mail.uniqueId));
        Color bright = Cells[0].GetChild<CTextMesh>("title")!.Color;
        SharpLoopScrollRect list = PanelGame.Find("MailPanel", List).GetComponent<SharpLoopScrollRect>()!;
        foreach (float place in (float[])[0f, 1f])
        {
            list.NormalizedPosition = new Vector2(0f, place);
            _game.Settle();
            foreach (MailCell cell in Cells)
            {
                MailVo mail = (MailVo)cell.Data!;
                Assert.Equal((!mail.markRead, !mail.markRead, mail.hasGift), (cell.GetChild<CTextMesh>("title")!.Color == bright, IsShown(cell, "newIcon"), IsShown(cell, "itemIcon")));
            }
        }
        MailCell second = Cells[1];
        Hands.Tap(second.GetGameObject("background")!);
        _game.Settle();
        Assert.Equal([$"102:{((MailVo)second.Data!).uniqueId}"], _asked);

        static bool IsShown(MailCell cell, string name) => cell.GetChild<CImage>(name)!.Transform.LocalScale.X > 0f;
    }

    [Fact]
    public void A_mail_that_comes_while_another_screen_lies_over_the_list_stands_in_it_afterwards()
    {
        Open();
        API.UIService.Open<RankPanelService>(null);
        _game.Settle();
        Mails.Add(new MailVo { uniqueId = 1 });
        API.GameEvent.Send(GameEventId.MAIL_SINGLE_RECIVED, null);
        API.UIService.Close<RankPanelService>();
        _game.Settle();
        Assert.Single(Cells);
    }

    [Fact]
    public void Only_the_letter_that_is_shown_counts_as_read()
    {
        Mails.AddRange([new MailVo { uniqueId = 1, hasGift = true }, new MailVo { uniqueId = 2 }, new MailVo { uniqueId = 3 }]);
        Open();
        Answer(0);
        Assert.False(API.UIService.StateRunning<MailDetailedPanelService>());
        // Two taps in a row.
        Answer(2);
        Answer(3);
        _game.Settle();
        Assert.Equal(("<lt>i>Two", "2"), (PanelGame.Find("MailDetailedPanel", "Root/background/Title").GetComponent<CTextMesh>()!.text, string.Join(' ', Mails.Where(static mail => mail.markRead).Select(static mail => mail.uniqueId))));
        // Beside the letter.
        Hands.Tap(new Vector2(20f, 20f));
        _game.Settle();
        Assert.False(API.UIService.StateRunning<MailDetailedPanelService>());

        static void Answer(long id)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_MAIL_DETAILS, VarStore.CreateVarStore().AddInt64(id).AddString("<i>Two").AddString("").AddInt64(0).AddInt64(0).AddInt64(0).AddBool(false));
            API.NetEvent.Update();
        }
    }

    [Fact]
    public void Taking_the_gifts_closes_the_letter_and_the_list_knows()
    {
        Mails.AddRange([new MailVo { uniqueId = 1, hasGift = true }, new MailVo { uniqueId = 2, hasGift = true }]);
        Open();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_GET_MAIL_DETAILS, VarStore.CreateVarStore().AddInt64(2).AddString("").AddString("").AddInt64(60).AddInt64(0).AddInt64(0).AddBool(true));
        _game.Settle();
        Vector2 place = Hands.MiddleOf(PanelGame.Find("MailDetailedPanel", "Root/background/btnGet"));
        Hands.Tap(place);
        Hands.Tap(place);
        _game.Host.Run(0.1f);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ACCEPT_MAIL, null);
        _game.Host.Run(0.2f);
        // Now the button for all mails is there.
        Hands.Tap(place);
        _game.Settle();
        Assert.Equal(["104:2"], _asked);
        Assert.False(API.UIService.StateRunning<MailDetailedPanelService>());
        Assert.Equal([1L], Mails.Where(static mail => mail.hasGift).Select(static mail => mail.uniqueId));
    }

    [Theory]
    [InlineData("btnGetAll", "", "MainPanel_MailExits")]
    [InlineData("btnGetAll", "-", "MainPanel_MailNoHasGift")]
    [InlineData("btnGetAll", "-g", "106:0")]
    [InlineData("btnDelAll", "", "MainPanel_MailZero")]
    [InlineData("btnDelAll", "-g", "MainPanel_HasGift")]
    [InlineData("btnDelAll", "--", "108:0")]
    public void Gifts_are_taken_together_and_mails_go_only_without_them(string button, string mails, string expected)
    {
        Mails.AddRange(mails.Select(static (kind, i) => new MailVo { uniqueId = i + 1, hasGift = kind == 'g' }));
        Open();
        TapTwice("MailPanel", button);
        string said = API.Gui.TryGetPanel("SystemTipsPanel", out _) ? Line(4) + Line(3) : "";
        Assert.Equal(expected, said + string.Join(' ', _asked));

        static string Line(int place) => PanelGame.Find("SystemTipsPanel", $"Root/Stack/Item{place}/Text").GetComponent<Text>()!.Content;
    }

    [Fact]
    public void Who_has_taken_all_gifts_can_delete_the_mails_at_once()
    {
        Mails.Add(new MailVo { uniqueId = 1, hasGift = true });
        Open();
        Hands.Tap(PanelGame.Find("MailPanel", "Root/background/btnGetAll"));
        _game.Host.Run(0.1f);
        Mails[0].hasGift = false;
        Hands.Tap(PanelGame.Find("MailPanel", "Root/background/btnDelAll"));
        _game.Settle();
        Assert.Equal(["106:0", "108:0"], _asked);
    }

    private void TapTwice(string panel, string button)
    {
        Vector2 place = Hands.MiddleOf(PanelGame.Find(panel, "Root/background/" + button));
        Hands.Tap(place);
        Hands.Wait(0.15f);
        Hands.Tap(place);
        _game.Settle();
    }

    private void Open()
    {
        API.UIService.Open<MailPanelService>(null);
        _game.Settle();
    }
}
