using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What the server inside the game decides, as units and screens hear of it.</summary>
public sealed class AnswerTests : IDisposable
{
    private const string Hero = "77";
    private const string Skill = "SItem_FireBall";

    private readonly HeroGame _game = new();
    private readonly List<string> _told = [];

    public AnswerTests()
    {
        HeroGame.Enter(new G2C_GetUserInfo { UniqueId = 77, Level = 1, GuidanceId = HeroGame.Known, MainSkills = { ItemGame.Skill(5, Skill) } });
        Assert.True(_game.Reach(SceneType.MainScene));
        _game.Log.Take();
    }

    private static ServerPlayerProp Served => ServerUnitManager.Ins.playerProp!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_heros_slots_follow_the_server()
    {
        Hear(GameEventId.SKILL_INFO_ADD, static store => ((UsedSkill)store.GetObject()).skillId);
        Hear(GameEventId.SKILL_INFO_SWAP, static store => $"{store.GetInt()} {store.GetInt()}");
        Hear(GameEventId.SKILL_INFO_UPDATE, static store => ((UsedSkill)store.GetObject()).index.ToString());
        Hear(GameEventId.SKILL_INFO_REMOVE, static store => $"{store.GetInt64()} {store.GetInt()}");
        UsedSkillGroup slots = HeroGame.Hero.skillGroup;

        Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, Of(Hero).AddInt64(5).AddString(Skill).AddInt(0));
        string skillId = slots[0]!.skillId;
        Assert.Equal(5, slots[0]!.mainSkillUId);
        Ask(NetEventId.CLIENT_SERVER_SWAP_SKILL_INFO, Of(Hero).AddInt(0).AddInt64(5).AddInt(2).AddInt64(0));
        Assert.Equal((5L, 2), (slots[2]!.mainSkillUId, slots[2]!.index));
        Ask(NetEventId.CLIENT_SERVER_UPDATE_SKILL_INFO, Of(Hero).AddInt64(5).AddInt(2).AddFloat(55f));
        Assert.Equal(55f, slots[2]!.actualCoolTime);
        Ask(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, Of(Hero).AddInt64(5));
        Assert.Null(slots[2]);
        Assert.Equal([$"SKILL_INFO_ADD {skillId}", "SKILL_INFO_SWAP 2 0", "SKILL_INFO_UPDATE 2", "SKILL_INFO_REMOVE 5 2"], _told);
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void In_a_notice_names_are_no_markup_and_keys_become_texts()
    {
        const string item = "EWM023001U_Name";
        PanelGame.LoadTexts();
        Assert.True(_game.Host.RunUntil(static () => API.Text.GetUIString(item) != item));
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_NOTICE_BROADCAST, VarStore.CreateVarStore()
            .AddString("Notice_Found").AddInt(1).AddInt(2).AddString("<size=999>Ben").AddString(item));
        Assert.True(_game.Host.RunUntil(static () => API.Gui.HasPanel("SystemBroadCastPanel")));
        _game.Panels.Settle();
        string notice = PanelGame.Find("SystemBroadCastPanel", "Root/Lamp/View/Text").GetComponent<Text>()!.Content;
        Assert.Contains("<lt>size=999>Ben", notice);
        Assert.Contains(API.Text.GetUIString(item), notice);
    }

    [Fact]
    public void Health_and_mana_follow_the_server_and_death_ends_the_fight()
    {
        Ask(NetEventId.CLIENT_SERVER_CREATE_MONSTER, VarStore.CreateVarStore().AddVector3(new Vector3(2f, 0f, 2f)).AddEnum(FightMapType.NormalScene).AddInt(1001).AddInt(1));
        Monster figure = SceneObject.FindComponent<Monster>()!;
        ServerProp monster = ServerUnitManager.Ins.Get(figure.unitId)!;
        Player hero = HeroGame.Hero;

        monster.ReduceHp(AtkType.None, 1, Hero);
        Served.ReduceHp(AtkType.None, 30, monster.uniqueId);
        Served.AddHp(10);
        Served.ReduceMp(9);
        Served.AddMp(4);
        _game.Host.Step();
        Assert.Equal((monster.hpValue, Served.hpValue, Served.mpValue), (figure.unitProp.hpValue, hero.unitProp.hpValue, hero.unitProp.mpValue));
        Assert.Equal((Served.maxHpValue - 20, Served.maxMpValue - 5), (hero.unitProp.hpValue, hero.unitProp.mpValue));

        Served.ReduceHp(AtkType.None, 100000, monster.uniqueId);
        _game.Host.Step();
        Assert.True(hero.isDead);
        Assert.Null(UnitManager.Ins.GetUnitById(monster.uniqueId));
        Assert.Same(hero, HeroGame.Hero);
        Assert.Empty(_game.Errors());
    }

    [Theory]
    [InlineData(NetEventId.SERVER_CLIENT_USE_SKILL_INFO, "OnUseSkillHandler")]
    [InlineData(NetEventId.SERVER_CLIENT_UN_USE_SKILL_INFO, "OnUnUseSkillHandler")]
    [InlineData(NetEventId.SERVER_CLIENT_UPDATE_SKILL_COOLTIME_INFO, "OnUpdateSkillCoolTimeHandler")]
    [InlineData(NetEventId.SERVER_CLIENT_DEAD, null)]
    [InlineData(NetEventId.SERVER_CLIENT_PLAYER_DEAD, null)]
    [InlineData(NetEventId.SERVER_CLIENT_PROP_REDUCE_HP, null)]
    [InlineData(NetEventId.SERVER_CLIENT_PROP_CHANGE, null)]
    public void Who_has_gone_is_told_nothing(NetEventId answer, string? complains)
    {
        VarStore store = VarStore.CreateVarStore();
        if (complains is not null)
        {
            store.AddBool(true);
        }
        Ask(answer, store.AddString("somebody"));
        string[] warnings = [.. _game.Log.Take().Where(static line => !line.StartsWith("Info", StringComparison.Ordinal))];
        Assert.Equal(complains is null ? [] : [$"Warning: ClientManager::{complains} not found unit. uniqueId = somebody"], warnings);
        Assert.NotNull(UnitManager.Ins.GetUnitById(Hero));
    }

    private static VarStore Of(string unit) => VarStore.CreateVarStore().AddString(unit);

    private void Ask(NetEventId request, VarStore store)
    {
        API.NetEvent.SendAsync(request, store);
        _game.Host.Run(0.1f);
    }

    private void Hear(GameEventId id, Func<VarStore, string> read) => API.GameEvent.Add(id, store => _told.Add($"{id} {read(store)}"));
}
