using GameLogic.Client.Messages;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class BuffTests
{
    // The first buff is A of group 1 with the intensity 5.
    [Theory]
    // Of the same id and of another one of the group, each by its own rule.
    [InlineData("A", 5, 0, 9, "+A", "A A")]
    [InlineData("A", 5, 1, 9, "-A +A", "A")]
    [InlineData("A", 4, 1, 9, "", "A")]
    [InlineData("A", 9, 2, 9, "", "A")]
    [InlineData("B", 5, 9, 0, "+B", "A B")]
    [InlineData("B", 6, 9, 1, "-A +B", "B")]
    [InlineData("B", 4, 9, 1, "", "A")]
    public void Buffs_hold_beside_each_other_or_replace_each_other(string id, int intensity, int unique, int groupUnique, string told, string then)
    {
        using UnitGame game = new();
        ServerMonsterProp unit = UnitGame.Monster();
        unit.AddBuff(Make("A", 5, unique, groupUnique));
        unit.AddEventListener(ServerProp.PROP_ADD_NORMAL_BUFF, store => game.Told.Add("+" + ((ServerBaseBuff)store.GetObject(1)).buffInfo!.BuffID));
        unit.AddEventListener(ServerProp.PROP_REMOVE_NORMAL_BUFF, store => game.Told.Add("-" + ((ServerBaseBuff)store.GetObject(1)).buffInfo!.BuffID));
        ServerBaseBuff buff = Make(id, intensity, unique, groupUnique);
        unit.AddBuff(buff);
        unit.AddBuff(buff);
        Assert.Equal(told, string.Join(' ', game.Take()));
        List<string> ids = [];
        unit.GetBuffIds(ids);
        Assert.Equal(then, string.Join(' ', ids));
        unit.ForceUpdateBuffProp();
        Assert.Equal(10 + ids.Count, unit.attackValue);
    }

    [Fact]
    public void Buffs_end_with_their_time_and_serve_others()
    {
        using UnitGame game = new(new BuffRow("Short") { Life = 2f, Bonuses = [(Bonus.AtkAdd, 5)] }, new BuffRow("Endless") { Group = 2, Life = -1f, Bonuses = [(Bonus.AtkAdd, 1)] });
        ServerMonsterProp unit = UnitGame.Monster();
        ServerBaseBuff ended = ServerBuffFactory.Ins.Get("Short", "Somebody")!;
        int id = ended.uniqueId;
        unit.AddBuff(ended);
        unit.AddBuff(ServerBuffFactory.Ins.Get("Endless", "")!);
        game.Host.Run(1.9f);
        Assert.Equal((16, "Somebody"), (unit.attackValue, ended.createrUid));
        game.Host.Run(0.3f);
        Assert.Equal(11, unit.attackValue);
        Assert.Same(ended, ServerBuffFactory.Ins.Get("Endless", ""));
        Assert.NotEqual(id, ended.uniqueId);
        Assert.False(ended.HasEventListener(ServerBaseBuff.BUFF_END_OF_LIFE));
    }

    [Fact]
    public void Missing_rows_make_buffs_that_do_nothing()
    {
        using UnitGame game = new();
        TableGame.Give("Buff", "buffID,buffType,extraAtrPkg,triggerEffectPkg\nPlain,3,None,\nThorns,15,None,None\nOdd,23,None,");
        game.Log.Take();
        ServerMonsterProp unit = UnitGame.Monster();
        Assert.Null(ServerBuffFactory.Ins.Get("Nothing", ""));
        game.Log.Take();
        Assert.IsType<ServerNormalBuff>(UnitGame.Give(unit, "Plain"));
        Assert.IsType<ServerNormalBuff>(UnitGame.Give(unit, "Odd"));
        Assert.Equal(2, game.Log.Take().Count(line => line.StartsWith("Warning: AttrPackage is null", StringComparison.Ordinal)));
        UnitGame.Give(unit, "Thorns");
        Assert.Contains(game.Log.Take(), line => line.StartsWith("Warning: TriggerPackage is null", StringComparison.Ordinal));
        Assert.Equal((10, 100), (unit.attackValue, unit.maxHpValue));
    }

    [Fact]
    public void A_partner_has_his_share_of_the_hero_for_as_long_as_he_lives()
    {
        using UnitGame game = new(new BuffRow("Buff_Partner", ServerBuffType.PartnerBuff) { Life = 1f });
        ServerPlayerProp hero = UnitGame.Hero(new HeroInfo { baseHP = 1000, baseAtk = 155, baseDef = 9 }, level: 10);
        ServerPartnerProp partner = ObjectPoolEx<ServerPartnerProp>.Get();
        partner.Init(new PartnerInfo { baseHP = 100, baseAtk = 10, hPAdd = 5, inheritHP = 20, atkAdd = 3, inheritAtk = 10, defAdd = 0, inheritDef = 0, lifeTime = 20f }, default);
        BuffInfo row = API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo("Buff_Partner")!;
        ServerPartnerBuff buff = ServerBuffFactory.Ins.GetPartnerBuff(hero.uniqueId);
        // Shares that end below zero are cut towards it: -2.7 gives -2.
        buff.Init(new ServerStaticBuffIndo(row), new ServerPartnerAttrPackInfo(hero, partner, atkRatio: 0, defRatio: -30, hpRatio: 30));
        partner.AddBuff(buff);
        Assert.Equal((550, 45, -2), (buff.bonuses[Bonus.HPAdd], buff.bonuses[Bonus.AtkAdd], buff.bonuses[Bonus.DefAdd]));
        game.Listen(partner);
        partner.StartTimeLine(0.5f);
        game.Host.Run(9.9f);
        Assert.Equal((650, 55, false), (partner.maxHpValue, partner.attackValue, partner.dead));
        game.Host.Run(0.2f);
        Assert.Equal("2014 ", game.Take()[^1]);
    }

    [Fact]
    public void The_heros_own_buffs_leave_those_alone_that_serve_others_by_now()
    {
        using UnitGame game = new(new BuffRow("Own") { Life = 1f }, new BuffRow("Other") { Group = 2, Bonuses = [(Bonus.AtkAdd, 5)] });
        ServerPlayerProp hero = UnitGame.Hero(new HeroInfo { baseHP = 100, baseAtk = 10 });
        ServerBaseBuff own = ServerBuffFactory.Ins.Get("Own", "")!;
        hero.AddDefaultBuff(own);
        game.Host.Run(1.2f);
        Assert.Same(own, UnitGame.Give(hero, "Other"));
        hero.ClearDefaultBuff();
        hero.ForceUpdateBuffProp();
        Assert.Equal(15, hero.attackValue);
    }

    [Fact]
    public void A_buff_that_is_not_let_in_serves_others()
    {
        using UnitGame game = new(new BuffRow("Alone") { Unique = 2 }, new BuffRow("React", ServerBuffType.GetHurt) { Param = "Alone" });
        ServerMonsterProp unit = UnitGame.Monster();
        UnitGame.Give(unit, "Alone");
        UnitGame.Give(unit, "React");
        ServerBaseBuff idle = ServerBuffFactory.Ins.Get("Alone", "")!;
        ServerBuffFactory.Ins.Recycle(idle);
        ServerFragmentUtils.AddBuff(unit, ["Alone"], 1f, 1, "");
        unit.dynamicProp.TriggerInjured(new ServerCalResult { hurtValue = 1, attack = unit, defense = unit });
        Assert.Same(idle, ServerBuffFactory.Ins.Get("Alone", ""));
    }

    [Fact]
    public void The_hero_wears_one_piece_at_each_place()
    {
        using UnitGame game = new(new BuffRow("Buff_SecondLife") { Bonuses = [(Bonus.AtkAdd, 100)] });
        ServerPlayerProp hero = UnitGame.Hero(new HeroInfo { baseHP = 100, baseAtk = 10 });
        (ServerEquip plain, ServerEquip unique, ServerEquip other) = (Equip(1, "EHM021001N", 1), Equip(2L << 32, "EHM023001U", 2), Equip(3, "EWM021001N", 4));
        Assert.Equal(11, AttackWith(plain));
        Assert.Equal(15, AttackWith(other));
        Assert.Equal(116, AttackWith(unique));
        Assert.Same(unique, hero.GetEquip(2L << 32));
        Assert.Null(hero.GetEquip(1));
        game.Log.Take();
        hero.RemoveEquip(plain);
        Assert.Equal(["Error: PlayerProp::RemoveEquip equip not found."], game.Log.Take());
        hero.RemoveEquip(unique);
        hero.RemoveEquip(unique);
        hero.ForceUpdateBuffProp();
        Assert.Equal(14, hero.attackValue);
        hero.ClearEquips();
        hero.ForceUpdateBuffProp();
        Assert.Equal((10, 0), (hero.attackValue, hero.equips.Count));
        Assert.Empty(game.Log.Take());

        int AttackWith(ServerEquip equip)
        {
            hero.AddEquip(equip);
            hero.ForceUpdateBuffProp();
            return hero.attackValue;
        }
    }

    private static ServerEquip Equip(long uniqueId, string itemId, int attack) => ServerItemManager.Ins.CreateEquip(new ProtoEquipInfo
    {
        UniqueId = uniqueId,
        ItemId = itemId,
        AttrPackInfo = new ProtoEquipAttrPackInfo { BaseProp = { new ProtoEquipDyProp { Key = "AtkAdd", Value = attack } } },
    });

    private static ServerBaseBuff Make(string id, int intensity, int unique, int groupUnique)
    {
        Numbers<Bonus> bonuses = new() { [Bonus.AtkAdd] = 1 };
        AttrPackageInfo package = new();
        package.bonuses.Add(bonuses);
        ServerBaseBuff buff = ServerBuffFactory.Ins.Get(typeof(ServerNormalBuff), "");
        buff.Init(new ServerStaticBuffIndo(new BuffInfo { buffID = id, buffTypeID = 1, buffIntensity = intensity, isUnique = unique, classifyUnique = groupUnique }), new ServerStaticAttrPackInfo(package));
        return buff;
    }
}
