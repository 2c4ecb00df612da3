using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the screens know of the player, after the answers of the server inside the game.</summary>
public sealed class DataServiceTests : IDisposable
{
    private readonly PanelGame _game = new();
    private readonly List<string> _told = [];

    public DataServiceTests()
    {
        AllocUtils.Init(new HashSet<string> { "GameLogic" });
        API.Serializer.Load();
        ConfigManager.Ins.Load();
        _game.Host.Run(0.2f);
        foreach (GameEventId id in Enum.GetValues<GameEventId>())
        {
            API.GameEvent.Add(id, store => _told.Add(store is null ? $"{id}" : $"{id} {store.GetString()}"));
        }
        API.DataService.Init();
        API.DataService.OpenEntryService();
        _game.Log.Take();
    }

    private static DataService Data => API.DataService;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_bag_is_known_as_a_whole_and_by_kinds()
    {
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, Bag((1, ItemType.Equip), (2, ItemType.MainSkill), (3, ItemType.AssistSkill), (4, ItemType.Props), (5, ItemType.None)));
        Expect("BAG_DATA_REFREASH", "1 2 3 4 5", "1", "2 3", "4");
        // The second equipment 1 is a fault of somebody else's, which must not hide.
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_ADD_DATA_SINGLE, Item(6, ItemType.Props));
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_INSTEAD_DATA_SINGLE, Item(1, ItemType.Equip));
        Expect("BAG_DATA_REFREASH BAG_DATA_REFREASH", "1 2 3 4 5 6 1", "1 1", "2 3", "4 6");
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_REMOVE_DATA_SINGLE, Item(1, ItemType.Equip));
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_REMOVE_DATA_SINGLE, Item(3, ItemType.AssistSkill));
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_REMOVE_DATA_SINGLE, Item(99, ItemType.Props));
        Expect("BAG_DATA_REFREASH BAG_DATA_REFREASH BAG_DATA_REFREASH", "2 4 5 6 1", "1", "2", "4 6");
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, Bag());
        Expect("BAG_DATA_REFREASH", "", "", "", "");

        void Expect(string told, string all, string equips, string skills, string props)
        {
            Assert.Equal(told, Take());
            Assert.Equal([all, equips, skills, props], new[] { Data.bagData!.GetItems(), Data.bagData.GetEquipItem(), Data.bagData.GetSkillItem(), Data.bagData.GetPropsItems() }.Select(Ids));
        }
    }

    [Fact]
    public void Only_the_heros_buffs_are_kept()
    {
        Answer(NetEventId.SERVER_CLIENT_REFRESH_BUFF, VarStore.CreateVarStore().AddInt(2).AddString("a").AddString("b"));
        Assert.Equal(("a b", ""), (Buffs(), Take()));
        Answer(NetEventId.SERVER_CLIENT_ADD_NORMAL_BUFF, Normal("hero", "a", true));
        Answer(NetEventId.SERVER_CLIENT_ADD_TRIGGER_BUFF, Trigger("hero", "c", true));
        Answer(NetEventId.SERVER_CLIENT_ADD_NORMAL_BUFF, Normal("beetle", "d", false));
        Assert.Equal(("a b a c", "PLAYER_BUFF_ADD a PLAYER_BUFF_ADD c"), (Buffs(), Take()));
        Answer(NetEventId.SERVER_CLIENT_REMOVE_NORMAL_BUFF, Normal("hero", "a", true));
        Answer(NetEventId.SERVER_CLIENT_REMOVE_NORMAL_BUFF, Normal("hero", "z", true));
        Answer(NetEventId.SERVER_CLIENT_REMOVE_TRIGGER_BUFF, Trigger("beetle", "c", false));
        Answer(NetEventId.SERVER_CLIENT_CLEAR_ALL_BUFF, VarStore.CreateVarStore().AddString("beetle").AddBool(false));
        Assert.Equal(("b a c", "PLAYER_BUFF_REMOVE a"), (Buffs(), Take()));
        Answer(NetEventId.SERVER_CLIENT_CLEAR_ALL_BUFF, VarStore.CreateVarStore().AddString("hero").AddBool(true));
        Assert.Equal(("", "PLAYER_BUFF_CLEAR_ALL hero"), (Buffs(), Take()));

        static VarStore Normal(string unit, string buff, bool isHero) => VarStore.CreateVarStore().AddString(unit).AddInt(7).AddString(buff).AddBool(isHero);
        static VarStore Trigger(string unit, string buff, bool isHero) => VarStore.CreateVarStore().AddString(unit).AddString(buff).AddBool(isHero);
        static string Buffs() => string.Join(' ', Data.buffData!.GetPlayerBuffIds());
    }

    [Fact]
    public void Mails_come_are_read_and_go()
    {
        Assert.False(Data.mailData!.HaveNewMail());
        Answer(NetEventId.SERVER_CLIENT_GET_ALL_MAIL, Mail(Mail(VarStore.CreateVarStore().AddInt(2), 1, true, true), 2, true, false));
        Assert.Equal(("1 gift read, 2 gift", true, "MAIL_REFRESH"), (Mails(), Data.mailData.HaveNewMail(), Take()));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_RECIVED_MAIL, Mail(VarStore.CreateVarStore(), 3, true, false));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_RECIVED_MAIL, Mail(VarStore.CreateVarStore(), 4, false, false));
        _game.Host.Run(0.1f);
        Assert.Equal(("1 gift read, 2 gift, 3 gift, 4", "MAIL_SINGLE_RECIVED"), (Mails(), Take()));
        Data.mailData.SetReadMark(2);
        Data.mailData.SetHasGift(2);
        Assert.Equal(("1 gift read, 2 read, 3 gift, 4", "MAIL_REFRESH MAIL_REFRESH"), (Mails(), Take()));
        Answer(NetEventId.SERVER_CLIENT_GET_ALL_ITEM_MAIL, null);
        Assert.Equal(("1 read, 2 read, 3 read, 4 read", false, "MAIL_REFRESH"), (Mails(), Data.mailData.HaveNewMail(), Take()));
        Answer(NetEventId.SERVER_CLIENT_DEL_ALL_ITEM_MAIL, null);
        Assert.Equal(("", "MAIL_REFRESH"), (Mails(), Take()));

        static VarStore Mail(VarStore store, long id, bool hasGift, bool isRead) => store.AddInt64(id).AddString("title").AddString("text").AddInt64(9).AddBool(hasGift).AddBool(isRead);
        static string Mails() => string.Join(", ", Data.mailData!.mailVos.Select(static mail => $"{mail.uniqueId}{(mail.hasGift ? " gift" : "")}{(mail.markRead ? " read" : "")}"));
    }

    [Fact]
    public void The_chat_keeps_its_last_lines()
    {
        for (int i = 1; i <= 121; i++)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString("5").AddString("cat").AddString("Anna").AddString($"line {i}").AddInt64(i));
        }
        _game.Host.Run(0.1f);
        Assert.Equal("CHAT_INFO", Take());
        foreach (List<ChatVo> lines in (List<ChatVo>[])[Data.chatData!.chatPanelVos, Data.chatData.chatMainVos])
        {
            Assert.Equal((120, "line 2", "line 121"), (lines.Count, lines[0].content, lines[^1].content));
        }
        ChatVo last = Data.chatData.chatPanelVos[^1];
        Assert.Equal(("5", "cat", "Anna", 121L, false), (last.sendUid, last.photo, last.name, last.time, last.self));
    }

    [Fact]
    public void Rewards_for_the_time_away_add_up_until_the_player_leaves()
    {
        Answer(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, Award(60, 5, 6, 1, 2));
        Answer(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, Award(90, 7, 8, 3));
        OfflineAwardDataService award = Data.offlineAward!;
        Assert.Equal((true, 90L, 7, 8, "1 2 3"), (award.hasAward, award.offlineTime, award.gold, award.exp, Ids(award.itemInfos)));
        Assert.Equal("OFFLINE_AWARD OFFLINE_AWARD", Take());

        static VarStore Award(long seconds, int gold, int exp, params long[] items)
        {
            VarStore award = VarStore.CreateVarStore().AddInt64(seconds).AddInt(gold).AddInt(exp).AddInt(items.Length);
            items.ToList().ForEach(item => Item(item, ItemType.Props, award));
            return award;
        }
    }

    [Fact]
    public void The_next_player_finds_nothing_of_the_one_before()
    {
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, Bag((1, ItemType.Equip)));
        Answer(NetEventId.SERVER_CLIENT_REFRESH_BUFF, VarStore.CreateVarStore().AddInt(1).AddString("a"));
        Answer(NetEventId.CLIENT_SERVER_RECIVED_MAIL, VarStore.CreateVarStore().AddInt64(1).AddString("").AddString("").AddInt64(9).AddBool(true).AddBool(false));
        Answer(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore().AddString("5").AddString("").AddString("").AddString("Hello").AddInt64(1));
        Answer(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, Item(1, ItemType.Props, VarStore.CreateVarStore().AddInt64(1).AddInt(1).AddInt(1).AddInt(1)));
        Assert.Equal((1, 1, 1, 1, 1, 1), Counts());
        API.Scene.ResetGame();
        Assert.Equal((0, 0, 0, 0, 0, 0), Counts());
        Assert.Equal((false, 0L), (Data.offlineAward!.hasAward, Data.offlineAward.offlineTime));

        // What still comes for him finds nobody.
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, Bag((1, ItemType.Equip)));
        Assert.Empty(Data.bagData!.GetItems());
        int asked = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, _ => asked++);
        Data.OpenEntryService();
        Answer(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, Bag((2, ItemType.Equip)));
        Assert.Equal((1, "2"), (asked, Ids(Data.bagData.GetItems())));
        Assert.DoesNotContain(_game.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal));

        static (int, int, int, int, int, int) Counts() => (
            Data.bagData!.GetItems().Count, Data.buffData!.GetPlayerBuffIds().Count, Data.mailData!.mailVos.Count,
            Data.chatData!.chatPanelVos.Count, Data.chatData.chatMainVos.Count, Data.offlineAward!.itemInfos.Count);
    }

    private static VarStore Item(long uniqueId, ItemType type, VarStore? store = null) =>
        (store ?? VarStore.CreateVarStore()).AddEnum(type).AddInt64(uniqueId).AddString("thing").AddEnum(LocatType.Bag);

    private static VarStore Bag(params (long uniqueId, ItemType type)[] items)
    {
        VarStore bag = VarStore.CreateVarStore().AddInt(items.Length);
        foreach ((long uniqueId, ItemType type) in items)
        {
            Item(uniqueId, type, bag);
        }
        return bag;
    }

    private static string Ids(List<CItem> items) => string.Join(' ', items.Select(static item => item.uniqueId));

    private void Answer(NetEventId answer, VarStore? store)
    {
        API.NetEvent.SendAsync(answer, store);
        _game.Host.Run(0.1f);
    }

    /// <summary>What the screens were told since the last call.</summary>
    private string Take()
    {
        string told = string.Join(' ', _told);
        _told.Clear();
        return told;
    }
}
