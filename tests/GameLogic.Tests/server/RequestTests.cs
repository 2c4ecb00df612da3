using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class RequestTests : IDisposable
{
    private const int Equip = (int)ItemType.Equip;

    /// <summary>Requests that cannot be carried out, and the numbers of what comes of them.</summary>
    private static readonly (string Answers, NetEventId Request, object[] Cells)[] s_bad =
    [
        ("", NetEventId.CLIENT_SERVER_CREATE_MONSTER, [Vector3.Zero, 99, 1001, 0]),
        ("", NetEventId.CLIENT_SERVER_CREATE_BOSS, [Vector3.Zero, 1, 1001, 0, "Nobody"]),
        ("", NetEventId.CLIENT_SERVER_CREATE_PARTNER, ["Monster_1", Vector3.Zero, "Partner_Fox", 0, 0, 0, 1f]),
        ("", NetEventId.CLIENT_SERVER_CREATE_PARTNER, [ServerGame.Hero, Vector3.Zero, "Nobody", 0, 0, 0, 1f]),
        ("", NetEventId.CLIENT_SERVER_REQUEST_ITEM_INFO, [99L]),
        ("", NetEventId.CLIENT_SERVER_REQUEST_BAG_EQUIP_INFO, [11L]),
        ("", NetEventId.CLIENT_SERVER_REQUEST_EQUIPPED_EQUIP_INFO, [3L]),
        ("", NetEventId.CLIENT_SERVER_USE_ITEM, [Equip, 99L]),
        ("", NetEventId.CLIENT_SERVER_USE_ITEM, [Equip, 1L]),
        ("", NetEventId.CLIENT_SERVER_USE_ITEM, [Equip, 4L]),
        ("tip", NetEventId.CLIENT_SERVER_USE_ITEM, [Equip, 5L]),
        ("", NetEventId.CLIENT_SERVER_USE_ITEM, [(int)ItemType.Props, 99L]),
        ("", NetEventId.CLIENT_SERVER_UN_USE_ITEM, [Equip, 3L]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 12L, "", 5]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 12L, "", -1]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 99L, "", 1]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 13L, "", 1]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 11L, "", 1]),
        ("", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ["Monster_1", 12L, "", 1]),
        ("0", NetEventId.CLIENT_SERVER_USE_SKILL_INFO, [ServerGame.Hero, 12L, "", 0]),
        ("", NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, [ServerGame.Hero, 12L, "", 0]),
        ("", NetEventId.CLIENT_SERVER_SWAP_SKILL_INFO, [ServerGame.Hero, 1, 11L, 0, 12L]),
        ("", NetEventId.CLIENT_SERVER_UPDATE_SKILL_INFO, [ServerGame.Hero, 12L, 0, 3f]),
        ("60", NetEventId.CLIENT_SERVER_PLAY_SKILL, [ServerGame.Hero, 1, 12L, "", true]),
        ("", NetEventId.CLIENT_SERVER_PLAY_SKILL, ["Monster_1", 1, 11L, "", true]),
        ("", NetEventId.CLIENT_SERVER_SKILL_HURT, [ServerGame.Hero, 1, "", 0, 1, 1f, true, false, 0f, 0f, false, ServerGame.Hero]),
        ("", NetEventId.CLIENT_SERVER_MOSAIC_SKILL, [ServerGame.Hero, 21L, "", 9, 11L]),
        ("", NetEventId.CLIENT_SERVER_MOSAIC_SKILL, [ServerGame.Hero, 99L, "", 0, 11L]),
        ("", NetEventId.CLIENT_SERVER_DISMANTLE_SKILL, [ServerGame.Hero, 21L, "", 0, 11L]),
        ("82", NetEventId.CLIENT_SERVER_SELL_BAG_ITEMS, [7]),
        ("84", NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, [Equip, 1L]),
        ("84", NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, [9, 3L]),
        ("", NetEventId.CLIENT_SERVER_ATTACK, []),
    ];

    private readonly ServerGame _game = new();

    public RequestTests()
    {
        _game.Enter(new G2C_GetUserInfo
        {
            Level = 1,
            Equips = { ItemGame.Equip(1, "EWM021001N"), ItemGame.Equip(2, "EHM021001N"), ItemGame.Equip(3, "EHM021001M", new ProtoEquipDyProp { Key = "AtkAdd", Value = 5 }), ItemGame.Equip(4, "EWithdrawn"), ItemGame.Equip(5, "EHM022001R") },
            MainSkills = { ItemGame.Skill(11, "SItem_FireBall"), ItemGame.Skill(12, "SItem_FireBall"), ItemGame.Skill(13, "SWithdrawn") },
            AssistSkills = { ItemGame.Assist(21, "AItem_AstCopyFlight") },
        });
        _game.Host.Run(0.1f);
        _game.TakeAll();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Equipment_goes_on_and_comes_off()
    {
        Assert.Equal("51 45 43 32 66", Use(1));
        Assert.Equal("45 43 32 66", Use(2));
        // The old helmet is back in the bag before the new one has left it.
        Assert.Equal("44 45 43 32 66", Use(3));
        ServerGame.Ask(NetEventId.CLIENT_SERVER_EQUIP_INFO);
        Assert.Equal("2,0,1,EWM021001N,1,0,0,0,0,3,EHM021001M,1,1,1,AtkAdd,5,0,0,0,", _game.Await(NetEventId.SERVER_CLIENT_EQUIP_INFO)[^1].Store.ToString());
        ServerGame.Ask(NetEventId.CLIENT_SERVER_UN_USE_ITEM, Equip, 1L);
        Assert.Equal("51 45 42 32 66", _game.IdsUpTo(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE));

        string Use(long equip)
        {
            ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, Equip, equip);
            return _game.IdsUpTo(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE);
        }
    }

    // While the game server still thinks, he puts on the sword 1 and inlays 21 into 11, which he puts into a slot.
    [Theory]
    [InlineData(ItemType.Equip, 1L, "51 45 42 66 34", "Skill_Default; 11 in its slot; 21 in 11")]
    [InlineData(ItemType.MainSkill, 11L, "53 79 34", "Skill_SwordCombo; 21 in 0")]
    [InlineData(ItemType.AssistSkill, 21L, "79 67 34", "Skill_SwordCombo; 11 in its slot")]
    public void What_is_sold_is_gone_even_if_it_was_put_to_use_meanwhile(ItemType type, long id, string answers, string left)
    {
        ServerGame.Ask(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, (int)type, id);
        C2G_FastSell request = _game.Remote.Read<C2G_FastSell>();
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, Equip, 1L);
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 11L, "", 0);
        ServerGame.Ask(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, ServerGame.Hero, 21L, "", 2, 11L);
        _game.Settle();
        _game.TakeAll();
        ProtoPropsPackage gone = new();
        switch (type)
        {
            case ItemType.Equip:
                gone.Equips.Add(ItemGame.Equip(id, "EWM021001N"));
                break;
            case ItemType.MainSkill:
                gone.MainSkills.Add(ItemGame.Skill(id, "SItem_FireBall"));
                break;
            default:
                gone.AssistSkills.Add(ItemGame.Assist(id, "AItem_AstCopyFlight"));
                break;
        }
        _game.Remote.Send(GameServer.Frame(new G2C_RefreshItem { RemovePackage = gone }));
        _game.Remote.Answer(request, new G2C_FastSell { SellSucceed = true, Gold = 5 });
        List<Answer> heard = _game.Await(NetEventId.SERVER_CLIENT_SELL_BAG_SINGLE_ITEM);
        _game.Settle();
        heard.AddRange(_game.TakeAll());
        Assert.Equal(answers, ServerGame.Ids(heard, 34, 42, 45, 51, 53, 66, 67, 79));
        ServerUsedSkillGroup slots = ServerSkillManager.Ins.GetSkillLogic(ServerGame.Hero)!.skillGroup;
        Assert.Equal(left, string.Join("; ", [
            slots.GetNormalAttack()!.skillId,
            .. slots.skillList[..4].OfType<ServerUsedSkill>().Select(static slot => $"{slot.mainSkillUid} in its slot"),
            .. ServerBagManager.Ins.skillItems.OfType<ServerAssistSkillItem>().Select(static assist => $"{assist.uniqueId} in {assist.mainSkillUid}")]));
        Assert.Equal((null, null), (ServerBagManager.Ins.GetItemInfo(id), ServerEquipManager.Ins.Get(id)));
    }

    [Fact]
    public void A_boss_comes_with_his_skills_at_rest_and_a_partner_with_a_share_of_the_hero()
    {
        ServerGame.Ask(NetEventId.CLIENT_SERVER_CREATE_BOSS, Vector3.UnitZ, 1, 1001, 2, "Cobra_1");
        Assert.Equal("61 61 61 2", _game.IdsUpTo(NetEventId.SERVER_CLIENT_CREATE_MONSTER));
        ServerGame.Ask(NetEventId.CLIENT_SERVER_CREATE_PARTNER, ServerGame.Hero, Vector3.UnitZ, "Partner_Fox", 10, 0, 0, 0.02f);
        VarStore partner = _game.Await(NetEventId.SERVER_CLIENT_CREATE_PARTNER)[^1].Store;
        ServerProp fox = ServerUnitManager.Ins.Get(partner.GetStore(1)!.GetString(0))!;
        // 10 of his own, 2 for the hero's level and half of the hero's 20; of his life's 30 seconds 0.6 are left.
        Assert.Equal((22, 1), (fox.attackValue, partner.GetStore(3)!.GetInt(0)));
        Assert.Equal("17", _game.IdsUpTo(NetEventId.SERVER_CLIENT_DEAD, 17));
    }

    [Fact]
    public void Bad_requests_change_nothing_and_the_next_one_works()
    {
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_ITEM, Equip, 1L);
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 11L, "", 0);
        _game.Settle();
        string before = State();
        foreach ((string answers, NetEventId request, object[] cells) in s_bad)
        {
            _game.TakeAll();
            ServerGame.Ask(request, cells);
            _game.Settle();
            string heard = ServerGame.Ids(_game.TakeAll());
            if (API.Gui.GetCurrentShowPanles().Contains("SystemTipsPanel"))
            {
                heard += "tip";
                API.CommonUI.Close();
            }
            Assert.Equal((request, string.Join(' ', cells), answers, before), (request, string.Join(' ', cells), heard, State()));
        }
        ServerGame.Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, ServerGame.Hero, 12L, "", 1);
        Assert.Equal("51", _game.IdsUpTo(NetEventId.SERVER_CLIENT_USE_SKILL_INFO));
        Assert.DoesNotContain(_game.Panels.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    private static string State()
    {
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        return $"{hero} {hero.ToStore()} {hero.dynamicProp.ToStore()} {ServerSkillManager.Ins.GetSkillLogic(hero.uniqueId)!.skillGroup.ToStore()} {ServerBagManager.Ins.ToStore()}";
    }
}
