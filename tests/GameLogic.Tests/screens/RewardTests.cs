using System.Numerics;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class RewardTests : IDisposable
{
    private readonly PanelGame _game = new();

    public RewardTests()
    {
        Resources.Give("texts", new TextAsset("OfflineGiftPanel_Desc={0} {1} {2}\r\nOfflineGiftPanel_Exp={0}\r\nOfflineGiftPanel_Gold={0}"));
        Resources.Give("none", new TextAsset(""));
        TextManager.Ins.Init("texts", "none", "none", "none", null);
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        API.DataService.Init();
        API.DataService.OpenEntryService();
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(3725, "1 2 5")]
    [InlineData(59, "0 0 59")]
    [InlineData(7200, "2 0 0")]
    public void Who_comes_back_sees_how_long_he_was_away_and_what_he_has(long seconds, string expected)
    {
        Earn(7);
        string[] texts = [.. new[] { "Content", "expValue", "goldValue" }.Select(static name => PanelGame.Find("OfflineGiftPanel", "Root/" + name).GetComponent<CTextMesh>()!.text)];
        Assert.Equal([expected, "22", "11"], texts);
        Assert.Equal(7, Shown("OfflineGiftPanel"));
        API.UIService.Close<OfflineGiftPanelService>();
        Earn(2);
        Assert.Equal(2, Shown("OfflineGiftPanel"));

        void Earn(int items)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, Add(VarStore.CreateVarStore().AddInt64(seconds).AddInt(11).AddInt(22), items));
            _game.Settle();
            API.UIService.Open<OfflineGiftPanelService>(null);
            _game.Settle();
        }
    }

    [Theory]
    [InlineData(149, "OfflineGiftPanel_Empty")]
    [InlineData(150, "DeadPanel_Full")]
    public void Who_comes_back_to_no_items_hears_of_a_full_bag(int owned, string expected)
    {
        for (int i = 0; i < owned; i++)
        {
            API.DataService.bagData!.Add(new CItem { itemId = "PTablet", itemType = ItemType.Props, locatType = LocatType.Bag });
        }
        API.UIService.Open<OfflineGiftPanelService>(null);
        _game.Settle();
        Assert.Equal(expected, PanelGame.Find("OfflineGiftPanel", "Root/Empty").GetComponent<CText>()!.text);
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 3)]
    [InlineData(false, 0)]
    public void Gifts_are_shown_whether_they_or_the_panel_come_first(bool isFirst, int count)
    {
        int asked = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_REQUEST_GATE_GIFT, _ => asked++);
        API.UIService.Open<GiftTipPanelService>(null);
        if (!isFirst)
        {
            _game.Settle();
            // The answer may also be a refusal, which the player reads elsewhere.
            Assert.Equal((true, false), (IsShown("Waiting"), IsShown("Empty")));
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_REQUEST_GATE_GIFT, Add(VarStore.CreateVarStore(), count));
        API.NetEvent.Update();
        _game.Settle();
        Assert.Equal((1, count, false, count == 0), (asked, Shown("GiftTipPanel"), IsShown("Waiting"), IsShown("Empty")));

        static bool IsShown(string line) => PanelGame.Find("GiftTipPanel", "Root/" + line).Transform.LocalScale.X > 0f;
    }

    [Theory]
    [InlineData("Root/BtnSure")]
    [InlineData("mask")]
    public void Button_and_mask_close_both(string path)
    {
        API.UIService.Open<GiftTipPanelService>(null);
        API.UIService.Open<OfflineGiftPanelService>(null);
        foreach (string panel in (string[])["OfflineGiftPanel", "GiftTipPanel"])
        {
            _game.Settle();
            Vector2 place = path == "mask" ? new Vector2(20f, 20f) : Hands.MiddleOf(PanelGame.Find(panel, path));
            Hands.Tap(place);
            _game.Settle();
        }
        Assert.False(API.UIService.StateRunning<GiftTipPanelService>() || API.UIService.StateRunning<OfflineGiftPanelService>());
    }

    private static int Shown(string panel) => PanelGame.Find(panel, "Root/VerticalScrollRect").GetComponentsInChildren<GiftCell>().Count(static cell => cell.Data is CItem);

    private static VarStore Add(VarStore store, int count)
    {
        store.AddInt(count);
        for (int i = 0; i < count; i++)
        {
            store.AddEnum(ItemType.Props).AddInt64(i + 1).AddString("PCasket_Clay").AddEnum(LocatType.None);
        }
        return store;
    }
}
