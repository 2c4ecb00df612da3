using System.Numerics;
using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>The way through rooms and levels, with the real server half; the test is the hero and the game server.</summary>
public sealed class RunTests : IDisposable
{
    private const int Level = 1001, LastLevel = 1002;

    private readonly HeroGame _game = new();
    private readonly List<int> _passes = [];
    private readonly Dictionary<int, int> _fallen = [];
    private int _fights;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("4;8;1;1;2", "2,1,3;2,2,4", "", "1:3 2:8 3:8")]
    // The boss stands among the others of the last room, and behind them.
    [InlineData("3;8;1;1;2", "1,3,1", "Jackal_1", "1:3 2:4")]
    [InlineData("2;8;1;1;2", "0,1,0", "Jackal_1", "1:1")]
    // Nobody comes to any room.
    [InlineData("3;8;1;1;2", "0,1,0", "", "")]
    public void Every_monster_of_every_room_has_to_fall_however_fast_the_hero_is(string walk, string births, string boss, string fallen)
    {
        Enter(walk, births, boss);
        Assert.True(_game.Host.RunUntil(() => Strike(static _ => true) && _passes.Count > 0, 120f), Fallen());
        Assert.Equal(fallen, Fallen());
        Assert.Equal([Level], _passes);
        Assert.DoesNotContain(_game.Log.Take(), static line => !line.StartsWith("Info", StringComparison.Ordinal));
    }

    [Fact]
    public void The_hero_stands_in_the_region_of_the_boss_to_whom_his_level_leads()
    {
        Enter("2;8;1;1;2", "0,1,0", "King_1");
        Assert.Equal("Tombs", LevelLook.Current!.Name);
    }

    [Fact]
    public void A_room_waits_for_the_boss_and_for_those_in_the_air()
    {
        Enter("2;8;1;1;2", "2,1,3", "Jackal_1");
        Assert.True(_game.Host.RunUntil(static () => Monsters().Count == 4));
        Monster boss = Monsters().Find(static monster => monster.unitProp.configId == "Jackal_1")!, thrown = Monsters().Find(monster => monster != boss)!;
        thrown.BeAttackFly(true);
        Strike(monster => monster != boss && monster != thrown);
        _game.Host.Run(1f);
        // As after a first wave that fell at once.
        Clean();
        Assert.Empty(_passes);
        Strike(monster => monster == boss);
        _game.Host.Run(1f);
        Clean();
        Assert.Empty(_passes);
        Strike(monster => monster == thrown);
        _game.Host.Run(1f);
        Assert.Equal([Level], _passes);

        void Clean()
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_MONSTER_CLEAN_FINISHED, null);
            _game.Host.Run(0.5f);
        }
    }

    [Fact]
    public void Level_follows_level_and_a_hero_who_falls_with_the_last_monster_begins_his_anew()
    {
        Enter("2;8;1;1;2", "0,1,1", "");
        Clear();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
        // Only the first answer counts.
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
        _game.Host.Run(4f);
        Assert.Equal((LastLevel, 2), (GeneratorSingle2D.Ins.gateLevel, _fights));

        Assert.True(_game.Host.RunUntil(static () => Monsters().Count == 1));
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        hero.ReduceHp(AtkType.None, hero.maxHpValue, "");
        Strike(static _ => true);
        _game.Host.Run(2f);
        Assert.True(HeroGame.Hero.isDead);
        _game.Host.Run(8f);
        Assert.Equal((LastLevel, 3), (GeneratorSingle2D.Ins.gateLevel, _fights));
        Assert.Equal([Level], _passes);
        Assert.False(HeroGame.Hero.isDead);
        Assert.Equal(hero.maxHpValue, HeroGame.Hero.unitProp.hpValue);
        Assert.True(HeroGame.Hero.behaviorTree!.IsRunning);
        Assert.Single(Monsters());
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void Whoever_has_passed_the_last_level_goes_on_playing_it()
    {
        Enter("2;8;1;1;2", "0,1,1", "");
        foreach (int level in new[] { Level, LastLevel, LastLevel })
        {
            Clear();
            Assert.Equal([level], _passes);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
            _game.Host.Run(4f);
        }
        Assert.Equal(LastLevel, GeneratorSingle2D.Ins.gateLevel);
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void A_partner_who_still_follows_the_hero_has_a_floor_until_he_goes()
    {
        Enter("2;8;1;1;2", "0,1,1", "");
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_PARTNER, VarStore.CreateVarStore()
            .AddString(HeroGame.Hero.unitId).AddVector3(HeroGame.Hero.Transform.Position).AddString("Partner_Fox").AddInt(0).AddInt(0).AddInt(0).AddFloat(1f));
        Clear();
        Vector3 place = HeroGame.Hero.Transform.Position;
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
        for (int i = 0; i < 60; i++)
        {
            HeroGame.Hero.Transform.Position = place + new Vector3(0f, 0f, 20f + i / 3 % 2 * 3f);
            _game.Host.Step();
        }
        Assert.DoesNotContain(_game.Log.Take(), static line => line.StartsWith("Warning", StringComparison.Ordinal));
    }

    /// <summary>What ends a run, at any moment of the way to the next level.</summary>
    [Theory]
    [InlineData("leave")]
    [InlineData("reset")]
    [InlineData("disconnect")]
    public void Nothing_goes_on_by_itself_after_a_run_was_cut_off(string cut)
    {
        Enter("2;8;1;1;2", "0,1,1", "");
        // Both fades last half a second, and there are six waits between them.
        for (float moment = 0.05f; moment < 2.8f; moment += 0.21f)
        {
            Clear();
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, null);
            _game.Host.Run(moment);
            _fights = 0;
            Cut(cut);
            _game.Host.Run(6f);
            Assert.Equal((moment, cut == "reset" ? 1 : 0), (moment, _fights));
            Assert.Equal(cut != "disconnect", HeroGame.Hero.behaviorTree!.IsRunning);
            Assert.Equal(cut == "leave" ? SceneType.MainScene : SceneType.FightScene, API.Scene.CurSceneType);
            if (cut == "disconnect")
            {
                API.Scene.GoBackLogin();
                _game.Panels.Settle();
                HeroGame.Enter();
                Assert.True(_game.Reach(SceneType.MainScene));
            }
            if (cut != "reset")
            {
                Begin();
            }
        }
        Assert.Empty(_game.Errors());
    }

    [Theory]
    [InlineData("leave", 1)]
    [InlineData("reset", 1)]
    [InlineData("disconnect", 0)]
    [InlineData("nothing", 1)]
    public void A_cleared_level_that_waits_for_its_loot_counts_as_passed(string cut, int passes)
    {
        Enter("2;8;1;1;2", "0,1,1", "");
        Assert.True(_game.Host.RunUntil(static () => Monsters().Count == 1));
        Drop(new Vector3(0f, 0f, 9f));
        Strike(static _ => true);
        _game.Host.Run(5f);
        Assert.Empty(_passes);
        Assert.True(API.Gui.HasPanel("SystemTipsPanel"), "Nobody says why nothing happens.");
        Cut(cut);
        _game.Host.Run(3f);
        Assert.Equal(cut == "nothing" ? 0 : passes, _passes.Count);
        _game.Host.Run(60f);
        Assert.Equal(passes, _passes.Count);
        Assert.All(_passes, static level => Assert.Equal(Level, level));
    }

    [Fact]
    public void Loot_goes_with_the_connection()
    {
        int picked = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PICK_DROP_ITEM_SUCCEED, _ => picked++);
        Enter("2;8;1;1;2", "0,1,1", "");
        int labels = SceneObject.FindComponents<HUDNameWarp>().Count;
        Drop(HeroGame.Hero.Transform.Position + new Vector3(3f, 0f, 0f));
        _game.Host.Run(1f);
        Assert.Equal((1, labels + 1), (ObjectPoolEx<DropItem>.CountActive, SceneObject.FindComponents<HUDNameWarp>().Count));
        Cut("disconnect");
        HeroGame.Hero.Transform.Position += new Vector3(3f, 0f, 0f);
        _game.Host.Run(1f);
        Assert.Equal((0, 0), (ObjectPoolEx<DropItem>.CountActive, picked));
        Assert.DoesNotContain(SceneObject.FindComponents<HUDNameWarp>(), static label => !label.inPool);
        Assert.Empty(_game.Errors());
    }

    [Theory]
    // A map without a room to fight in, and no way to bring monsters: the hero goes home.
    [InlineData("1;8;1;1;2", null, SceneType.MainScene, "Error: GeneratorSingle2D::GiveUp there are no rooms in level 1001 of NormalScene")]
    [InlineData("2;8;1;1;2", "<BehaviorTree/>", SceneType.MainScene, "Error: GeneratorSingle2D::GiveUp nobody brings the monsters in level 1001 of NormalScene")]
    // A tree that cannot be told what to do ends, and its room with it.
    [InlineData("2;8;1;1;2", """<BehaviorTree asset="trees/births/Deaf"/>""", SceneType.FightScene, "Warning: No params found at birth behavior tree!")]
    public void Bad_content_costs_a_line_and_holds_nobody(string walk, string? birth, SceneType end, string line)
    {
        Resources.Give("trees/births/Deaf", Importers.Import(new AssetFile("trees/births/Deaf", ".tree", "<Tree><Sequence><BirthLifetimeEnd/></Sequence></Tree>"u8.ToArray()))!);
        if (birth is not null)
        {
            Resources.Give("tiles/BatchMonsterBirth", Importers.Template("BatchMonsterBirth", birth));
        }
        Prepare(walk, "0,1,1", "");
        Go();
        _game.Host.Run(12f);
        Assert.True(HeroGame.IsIn(end));
        Assert.Equal(end == SceneType.FightScene ? [Level] : [], _passes);
        Assert.Equal(line, string.Join('\n', _game.Log.Take().Where(static said => !said.StartsWith("Info", StringComparison.Ordinal))));
    }

    private static List<Monster> Monsters() => SceneObject.FindComponents<Monster>().FindAll(static monster => monster is { unitId.Length: > 0, isDead: false });

    /// <summary>Lets a skill item fall to this place.</summary>
    private static void Drop(Vector3 place) => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, VarStore.CreateVarStore().AddVector3(default).AddBool(true).AddBool(true)
        .AddInt(1).AddInt64(5).AddString("SItem_FireBall").AddEnum(ItemType.MainSkill).AddVector3(default).AddVector3(place));

    private static void Cut(string way)
    {
        switch (way)
        {
            case "leave":
                API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
                break;
            case "reset":
                API.GameEvent.Send(GameEventId.RESET_LEVEL, null);
                break;
            case "disconnect":
                API.GameEvent.Send(GameEventId.DISCONNECT, null);
                break;
        }
    }

    /// <summary>Strikes all of these down; always true.</summary>
    private bool Strike(Predicate<Monster> isMeant)
    {
        foreach (Monster monster in Monsters().FindAll(isMeant))
        {
            if (ServerUnitManager.Ins.Get(monster.unitId) is ServerMonsterProp { dead: false } prop)
            {
                _fallen[prop.gateIndex] = _fallen.GetValueOrDefault(prop.gateIndex) + 1;
                prop.ReduceHp(AtkType.None, prop.hpValue, "");
            }
        }
        return true;
    }

    private string Fallen() => string.Join(' ', _fallen.OrderBy(static gate => gate.Key).Select(static gate => $"{gate.Key}:{gate.Value}"));

    /// <summary>Plays the level to its end, up to the question for the next one.</summary>
    private void Clear()
    {
        _passes.Clear();
        Assert.True(_game.Host.RunUntil(() => Strike(static _ => true) && _passes.Count > 0, 20f));
    }

    private void Prepare(string walk, string births, string boss)
    {
        TableGame.Give<GameLevelConfigInfo>("GameLevelConfig", "levelID,mapType,mapParams,monsterBirth,enemyConfigID,totalWeight,bossConfigID",
            [.. new[] { Level, LastLevel }.Select(level => $"{level},1,{walk},\"{births}\",Beetle_1:10,10,{boss}")]);
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => _fights++);
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, store => _passes.Add(store.GetInt()));
        HeroGame.Enter();
        Assert.True(_game.Reach(SceneType.MainScene));
        _game.Log.Take();
    }

    private void Enter(string walk, string births, string boss)
    {
        Prepare(walk, births, boss);
        Begin();
    }

    /// <summary>Goes from the town into the level.</summary>
    private void Begin()
    {
        int fights = _fights;
        Go();
        Assert.True(_game.Host.RunUntil(() => _fights > fights, 20f));
    }

    private static void Go() => API.GameEvent.Send(GameEventId.LEAVE_MAIN_SCENE, VarStore.CreateVarStore()
        .AddEnum(SceneType.FightScene).AddBool(true).AddEnum(FightMapType.NormalScene).AddInt(Level).AddBool(false));
}
