using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class ItemTests : IDisposable
{
    private readonly ItemGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_client_gets_items_in_the_order_in_which_it_reads_them()
    {
        ServerEquip equip = ServerItemManager.Ins.CreateEquip(ItemGame.Equip(5, "EHM021001N", new ProtoEquipDyProp { Key = "DefAdd", Value = 7, MinValue = 1, MaxValue = 9 }));
        equip.locatType = LocatType.Bag;
        Assert.Equal("0,5,EHM021001N,2,1,1,DefAdd,7,1,9,0,", equip.ToStore().ToString());

        ServerMainSkillItem main = ServerItemManager.Ins.CreateMainSkill(ItemGame.Skill(7, "SItem_FireBall"));
        ProtoAssistSkillItem record = ItemGame.Assist(8, "AItem_AstCopyFlight");
        record.SkillCorrInfos.Add(new ProtoSkillCorrInfo { Key = "SPEED", OverlapType = 3, FloatValue = 0.5f, StrValue = "s", Y = 2f });
        record.DynamicBuffInfo = new ProtoBuffInfo { UniqueId = 9, NeedMPKey = 3, NeedMPVaule = 0.2f, ElementTypeKey = 5, ElementTypeValues = { 0f, 2f }, ElementTypeRatio = 0.4f, ExtraEffect = "Buff" };
        ServerAssistSkillItem assist = ServerItemManager.Ins.CreateAssistSkill(record);
        const string Child = "3,8,0,AItem_AstCopyFlight,1,SPEED,3,0,0.5,s,(0.0, 2.0, 0.0),9,3,0.2,0,0,5,0.4,2,0,2,0,0,0,Buff,";
        Assert.Equal("3,8,AItem_AstCopyFlight,0," + Child, assist.ToStore().ToString());
        main.AddAssist(assist, 3, out _);
        Assert.Equal($"2,7,SItem_FireBall,0,1,3,{Child}4,2,11,13,12,", main.ToStore().ToString());

        AssistSkillItem read = Read<MainSkillItem>(main).assistSkillItems[3]!;
        Assert.Equal((8L, 0.5f, 0.2f, 0.4f, "Buff"), (read.uniqueId, read.skillCorrInfos[0].floatValue, read.assistRandomBuff!.needMPVaule, read.assistRandomBuff.elementTypeRatio, read.assistRandomBuff.extraEffect));
        Assert.Equal(8, Read<AssistSkillItem>(assist).uniqueId);
        Assert.Equal(("DefAdd", 7, 1, 9), Read<Equip>(equip).baseAndRandomAttr.baseEquipDyProps[0] is var (key, value, least, most) ? (key, value, least, most) : default);

        // All of the store is read, and nothing behind it.
        static T Read<T>(ServerItemInfo item) where T : CItem, new()
        {
            T copy = new();
            VarStore store = item.ToStore();
            copy.ReadStore(store);
            Assert.Equal(store.GetCount(), store.position);
            return copy;
        }
    }

    [Fact]
    public void Attributes_of_one_name_add_up_and_unknown_ones_count_for_nothing()
    {
        ProtoEquipAttrPackInfo attributes = new() { BaseProp = { new ProtoEquipDyProp { Key = "DefAdd", Value = 7 }, new ProtoEquipDyProp { Key = "7", Value = 7 } }, DynamicProp = { new ProtoEquipDyProp { Key = "DefAdd", Value = 3 } } };
        ServerEquipAttrPackInfo package = new(attributes);
        Assert.Equal(10, package.bonuses[Bonus.DefAdd]);
        Assert.Equal(10, Enum.GetValues<Bonus>().Sum(bonus => package.bonuses[bonus]));
        Assert.Equal(["Error: EquipAttrPackInfo filed not found => 7"], _game.TakeWarnings());
    }

    [Fact]
    public void Assist_skills_come_and_go_with_their_tags()
    {
        ServerMainSkillItem main = ServerItemManager.Ins.CreateMainSkillItem("SItem_FireBall")!;
        ServerAssistSkillItem copies = ServerItemManager.Ins.CreateAssistSkillItem("AItem_AstCopyFlight")!;
        ServerAssistSkillItem frost = ServerItemManager.Ins.CreateAssistSkillItem("AItem_AstFrostHeart")!;
        List<string> told = [];
        main.AddEventListener(ServerMainSkillItem.MAIN_SKILL_ADD_ASSIST_SKILL, store => told.Add($"+{((ServerItemInfo)store.GetObject()).itemId[9..]}"));
        main.AddEventListener(ServerMainSkillItem.MAIN_SKILL_REMOVE_ASSIST_SKILL, store => told.Add($"-{((ServerItemInfo)store.GetObject()).itemId[9..]}"));

        Assert.True(main.AddAssist(copies, 1, out ServerAssistSkillItem? previous));
        Assert.Null(previous);
        Assert.True(main.CompareTag("12"));
        Assert.Equal((main.uniqueId, 1), (ServerAssistManager.Ins.GetMainSkillUid(copies.uniqueId), ServerAssistManager.Ins.GetIndex(copies.uniqueId)));
        Assert.True(main.AddAssist(frost, 1, out previous));
        Assert.Equal((copies, 0L, -1), (previous, copies.mainSkillUid, ServerAssistManager.Ins.GetIndex(copies.uniqueId)));
        Assert.Equal((false, true), (main.CompareTag("12"), main.CompareTag("3")));
        Assert.False(main.AddAssist(copies, 4, out _));
        Assert.False(main.AddAssist(copies, -1, out _));
        Assert.False(main.RemoveAssist(copies.uniqueId));
        Assert.True(main.RemoveAssist(frost.uniqueId));
        Assert.Equal((false, false, 0L), (main.hasAssist, main.CompareTag("3"), frost.mainSkillUid));
        Assert.Equal(["+CopyFlight", "+FrostHeart", "-FrostHeart"], told);
    }

    [Theory]
    [InlineData("EWM021001M", true)]
    [InlineData("PTablet", true)]
    [InlineData("SItem_FireBall", true)]
    [InlineData("AItem_AstHeavyHand", true)]
    [InlineData("EWM", false)]
    [InlineData("PCasket", false)]
    [InlineData("SItem", false)]
    [InlineData("AItem", false)]
    [InlineData("XItem", false)]
    public void Previews_are_made_of_what_the_tables_have(string itemId, bool exists)
    {
        Assert.Equal(exists, ServerItemManager.Ins.CreateClientItem(itemId, out ServerItemInfo? item));
        if (exists)
        {
            ServerItemManager.Ins.CreateClientItem(itemId, out ServerItemInfo? second);
            Assert.Equal((itemId, 32767L), (item!.itemId, item.uniqueId >> 48));
            Assert.NotEqual(item, second);
        }
    }

    [Fact]
    public void Only_skills_that_nobody_can_own_are_hidden_ones()
    {
        Assert.Equal(LocatType.HiddenProps, ServerItemManager.Ins.CreateHiddenSkillItem("SItemThrust")!.locatType);
        Assert.Null(ServerItemManager.Ins.CreateHiddenSkillItem("SItem_FireBall"));
        Assert.Equal(["Warning: ServerItemManager::CreateTempSkillItem skillItemId not specified type = 1"], _game.TakeWarnings());
    }

    [Fact]
    public void A_player_finds_his_things_where_he_had_them()
    {
        G2C_GetUserInfo userInfo = new()
        {
            UniqueId = ItemGame.Player,
            Level = 1,
            Equips = { ItemGame.Equip(1, "EWM021001N"), ItemGame.Equip(2, "EHM021001N"), ItemGame.Equip(3, "EHM021001M") },
            MainSkills = { ItemGame.Skill(11, "SItem_FireBall") },
            AssistSkills = { ItemGame.Assist(21, "AItem_AstCopyFlight") },
        };
        ServerSkillLogic skills = ItemGame.LogIn(userInfo);
        Assert.Equal(5, ServerBagManager.Ins.ToStore().GetInt());
        Wear(1);
        Wear(2);
        Assert.Equal(2, Wear(3)!.uniqueId);
        ServerMainSkillItem main = Owned<ServerMainSkillItem>(11);
        skills.AddSkill(main, 2, 0f, out _);
        ServerLocatManager.Ins.Set(main, LocatType.Use);
        main.AddAssist(Owned<ServerAssistSkillItem>(21), 3, out _);
        ServerLocatManager.Ins.Set(Owned<ServerAssistSkillItem>(21), LocatType.Use);

        _game.TakeWarnings();
        skills = ItemGame.LogIn(userInfo);
        Assert.Equal([1L, 3L], ServerUnitManager.Ins.playerProp!.equips.Values.Select(equip => equip.uniqueId));
        Assert.Equal(LocatType.Bag, Owned<ServerEquip>(2).locatType);
        Assert.Equal("Skill_SwordCombo", skills.skillGroup.GetNormalAttack()!.skillId);
        Assert.Equal(11, skills.skillGroup.GetByIndex(2)!.mainSkillUid);
        Assert.True(Owned<ServerMainSkillItem>(11).TryGetAssistSkill(3, out ServerAssistSkillItem? assist));
        Assert.Equal((21L, LocatType.Use), (assist!.uniqueId, assist.locatType));
        Assert.Empty(_game.TakeWarnings());
    }

    // The saved location, then whether the saved slots and inlays know the item.
    [Theory]
    [InlineData(LocatType.Use, false, "worn, bag, bag, bag, bag, bag, bag")]
    [InlineData(LocatType.Use, true, "worn, bag, bag, bag, slot, inlaid, bag")]
    [InlineData(LocatType.Bag, true, "bag, bag, bag, bag, slot, bag, bag")]
    [InlineData(LocatType.UnUse, true, "bag, bag, bag, bag, bag, bag, bag")]
    [InlineData(LocatType.OutBag, false, "bag, bag, bag, bag, bag, bag, bag")]
    [InlineData(LocatType.HiddenProps, false, "bag, bag, bag, bag, bag, bag, bag")]
    public void Whatever_was_saved_every_item_can_be_used_or_sold(LocatType saved, bool isHeld, string expected)
    {
        G2C_GetUserInfo userInfo = new()
        {
            UniqueId = ItemGame.Player,
            Level = 1,
            Items = { ItemGame.Props(3, "PTablet") },
            Equips = { ItemGame.Equip(1, "EHM021001N"), ItemGame.Equip(2, "EHM021001M"), ItemGame.Equip(4, "EWithdrawn") },
            MainSkills = { ItemGame.Skill(5, "SItem_FireBall") },
            AssistSkills = { ItemGame.Assist(6, "AItem_AstCopyFlight"), ItemGame.Assist(7, "AWithdrawn") },
        };
        ServerSkillLogic skills = ItemGame.LogIn(userInfo);
        if (isHeld)
        {
            skills.AddSkill(Owned<ServerMainSkillItem>(5), 0, 0f, out _);
            ServerAssistManager.Ins.Set(6, 5, 0);
            ServerAssistManager.Ins.Set(7, 5, 1);
        }
        for (long item = 1; item <= 7; item++)
        {
            ServerLocatManager.Ins.Set(item, saved);
        }
        skills = ItemGame.LogIn(userInfo);
        Assert.Equal(expected, string.Join(", ", Enumerable.Range(1, 7).Select(Place)));

        string Place(int uniqueId)
        {
            if (ServerEquipManager.Ins.Get(uniqueId) is not null)
            {
                return "worn";
            }
            ServerItemInfo item = Owned<ServerItemInfo>(uniqueId);
            string holder = skills.Get(uniqueId) is not null ? "slot" : item is ServerAssistSkillItem { mainSkillUid: 5 } && Owned<ServerMainSkillItem>(5).TryGetAssistSkill(0, out _) ? "inlaid" : "bag";
            Assert.Equal(holder == "bag" ? LocatType.Bag : LocatType.Use, item.locatType);
            return holder;
        }
    }

    [Fact]
    public void A_casket_waits_for_the_player_but_not_for_ever()
    {
        ServerPropsInfo casket = ServerItemManager.Ins.CreateProps(ItemGame.Props(3, "PCasket_Clay"));
        ServerEquip made = ServerItemManager.Ins.CreateEquip(ItemGame.Equip(1, "EHM021001N"));
        new ServerPropsUseCreateEquipRule().Offer(casket, made);
        Assert.Equal(["89 0,1,EHM021001N,0,1,0,0,", "43 1,3,PCasket_Clay,0,"], _game.Take(34, 43, 89));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, null);
        Assert.Equal(["34 0,"], _game.Take(34, 43, 89));

        new ServerPropsUseCreateEquipRule().Offer(casket, made);
        _game.Take();
        _game.Host.Step(119f);
        Assert.Empty(_game.Take(34));
        _game.Host.Step(2f);
        Assert.Single(_game.Take(34));

        new ServerPropsUseCreateEquipRule().Offer(casket, made);
        ServerBagManager.Ins.Reset();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, null);
        _game.Host.Step(121f);
        Assert.Empty(_game.Take(34));
    }

    [Fact]
    public void Worn_pieces_work_once_however_often_the_hero_dies()
    {
        ItemGame.LogIn(new G2C_GetUserInfo
        {
            UniqueId = ItemGame.Player,
            Level = 14,
            Equips = { ItemGame.Equip(1, "EWM023001U", new ProtoEquipDyProp { Key = "AtkAdd", Value = 50 }), ItemGame.Equip(2, "EWM021001N", new ProtoEquipDyProp { Key = "AtkAdd", Value = 9 }) },
        });
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        hero.ForceUpdateBuffProp();
        (int attack, string buffs) bare = State();
        Wear(1);
        ServerEquip worn = ServerEquipManager.Ins.Get(1)!;
        (int attack, string buffs) armed = State();
        Assert.True(armed.attack >= bare.attack + 50);
        Assert.Equal("Buff_Equip_Sunrise " + bare.buffs, armed.buffs);

        hero.ClearBuff();
        // What was its buff may be anybody's by now.
        Assert.Null(worn.equipBuff);
        ServerUnitManager.Ins.ResetPlayer();
        ServerUnitManager.Ins.ResetPlayer();
        hero.ForceUpdateBuffProp();
        Assert.Equal(armed.attack, State().attack);
        Assert.Single(State().buffs.Split(' '), "Buff_Equip_Sunrise");

        Assert.Same(worn, Wear(2));
        ServerEquipManager.Ins.Remove(ServerEquipManager.Ins.Get(2)!);
        Assert.Equal(bare, State());
        Assert.Null(ServerEquipManager.Ins.Get(2));

        (int attack, string buffs) State()
        {
            List<string> ids = [];
            hero.GetBuffIds(ids);
            return (hero.attackValue, string.Join(' ', ids));
        }
    }

    // Equal effects of two pieces count once, and then for as long as either is worn.
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void An_effect_stays_while_one_piece_still_brings_it(long takenOff)
    {
        ItemGame.LogIn(new G2C_GetUserInfo { UniqueId = ItemGame.Player, Level = 14, Equips = { ItemGame.Equip(1, "EWM023001U"), ItemGame.Equip(2, "EHM023001R") } });
        Wear(1);
        Wear(2);
        Assert.Equal(1, Effects());
        ServerEquipManager.Ins.Remove(ServerEquipManager.Ins.Get(takenOff)!);
        Assert.Equal(1, Effects());
        ServerEquipManager.Ins.Remove(ServerEquipManager.Ins.Get(3 - takenOff)!);
        Assert.Equal(0, Effects());

        static int Effects()
        {
            List<string> ids = [];
            ServerUnitManager.Ins.playerProp!.GetBuffIds(ids);
            return ids.Count(static id => id == "Buff_Equip_Sunrise");
        }
    }

    private static T Owned<T>(long uniqueId) where T : ServerItemInfo => Assert.IsType<T>(ServerBagManager.Ins.GetItemInfo(uniqueId), exactMatch: false);

    /// <summary>Puts a piece on, and the old one into the bag.</summary>
    private static ServerEquip? Wear(long uniqueId)
    {
        ServerEquip equip = Owned<ServerEquip>(uniqueId);
        ServerBagManager.Ins.RemoveFromBag(equip);
        if (ServerEquipManager.Ins.WearEquip(equip, out ServerEquip? old))
        {
            ServerBagManager.Ins.AddToBag(old);
        }
        return old;
    }
}
