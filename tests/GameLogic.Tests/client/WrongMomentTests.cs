/*
 * Plays the hero's whole game headlessly and sends requests twice, too early or too late, then
 * checks that scenes, fights and monsters come out as if nothing odd had happened. A test enters
 * with HeroGame.Enter, walks from scene to scene with Reach, and sends net or game events between
 * spans of host time. Timing is therefore part of each case: moving a Run or Step changes what is
 * tested. The constructor's listeners count events in _heard, and the tests read these counts
 * back. The test framework makes a new instance for each case, so the game and the counts start
 * afresh.
 */
using System.Numerics;
using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.Server;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>What comes twice, too early or too late on the hero's way.</summary>
public sealed class WrongMomentTests : IDisposable
{
    /// <summary>
    /// Made by a field initializer, which runs before the constructor body, so the game is there
    /// when the listeners are added.
    /// </summary>
    private readonly HeroGame _game = new();
    /// <summary>
    /// Keyed by Enum so that game events and net events share one dictionary. Boxed enums are equal
    /// only if their types match too, so members of two enums with the same number keep separate
    /// counts. An event not yet heard has no entry and is read as 0.
    /// </summary>
    private readonly Dictionary<Enum, int> _heard = [];

    public WrongMomentTests()
    {
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => Count(GameEventId.PLAYER_START_FIGHT));
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER, _ => Count(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER));
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_ONREADY, _ => Count(NetEventId.CLIENT_SERVER_ONREADY));
    }

    private int Fights => _heard.GetValueOrDefault(GameEventId.PLAYER_START_FIGHT);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_asks_twice_to_leave_still_arrives()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        // The second request follows 0.95 seconds after the first, before the test has waited for
        // any arrival.
        _game.Host.Run(0.95f);
        HeroGame.LeaveTown();
        Reach(SceneType.FightScene);
        // Two more seconds give a second change of scene time to show itself; checking right after
        // Reach would miss it.
        _game.Host.Run(2f);
        Assert.True(HeroGame.IsIn(SceneType.FightScene));

        // The way back is tested from the other end: the server's answer itself is sent twice, not
        // the client's request.
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, null);
        _game.Host.Run(0.95f);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, null);
        Reach(SceneType.MainScene);
        _game.Host.Run(2f);
        Assert.True(HeroGame.IsIn(SceneType.MainScene));
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void Nobody_begins_a_level_anew_on_his_way_home()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Reach(SceneType.FightScene);
        _game.Host.Run(1.2f);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, null);
        // One step lets the leaving begin, so that the reset falls into the way home and not
        // before it.
        _game.Host.Step();
        API.GameEvent.Send(GameEventId.RESET_LEVEL, null);
        Reach(SceneType.MainScene);
        // The one fight is the one begun on arrival. A reset that still took hold would raise it
        // to 2 or ask for a resurrection.
        Assert.Equal((1, 0), (Fights, _heard.GetValueOrDefault(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER)));
    }

    [Fact]
    public void Nobody_new_comes_to_a_fight_that_is_being_left()
    {
        // The quoted cell keeps its commas, so the row fills the seven columns: monsterBirth is
        // 99,1,99, enemyConfigID is Beetle_1:10, totalWeight is 10 and bossConfigID is empty. It
        // is given before the hero enters, so that the level is built from it.
        TableGame.Give<GameLevelConfigInfo>("GameLevelConfig", "levelID,mapType,mapParams,monsterBirth,enemyConfigID,totalWeight,bossConfigID", "1001,1,2;8;1;1;2,\"99,1,99\",Beetle_1:10,10,");
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Reach(SceneType.FightScene);
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_CREATE_MONSTER, _ => Count(NetEventId.CLIENT_SERVER_CREATE_MONSTER));
        _game.Host.Run(0.5f);
        // Without this check the comparison at the end could hold with 0 on both sides and prove
        // nothing.
        Assert.NotEqual(0, Asked());
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        // The request to leave gets one step to take effect before the count is noted; from then
        // on it must stand still.
        _game.Host.Step();
        int asked = Asked();
        Reach(SceneType.MainScene);
        Assert.Equal(asked, Asked());

        int Asked() => _heard.GetValueOrDefault(NetEventId.CLIENT_SERVER_CREATE_MONSTER);
    }

    [Fact]
    public void Monsters_that_were_asked_for_do_not_come_after_a_player_who_leaves_the_game()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Reach(SceneType.FightScene);
        // Both requests and the return to the login follow each other without a step of the host
        // between them, so no time passes in which the monsters could come first.
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_MONSTER, VarStore.CreateVarStore().AddVector3(default).AddEnum(FightMapType.NormalScene).AddInt(1001).AddInt(1));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_BOSS, VarStore.CreateVarStore().AddVector3(default).AddEnum(FightMapType.NormalScene).AddInt(1001).AddInt(1).AddString("Cobra_1"));
        API.Scene.GoBackLogin();
        // Gives a delayed creation time to happen, since an immediate check would pass too easily.
        _game.Host.Run(0.2f);
        Assert.Empty(SceneObject.FindComponents<Monster>());
    }

    /// <summary>
    /// One payload, a map type and a level, serves all five requests, each followed at once by the
    /// return to the login.
    /// </summary>
    [Theory]
    [InlineData(NetEventId.CLIENT_SERVER_ENTER_LEVEL)]
    [InlineData(NetEventId.CLIENT_SERVER_LEAVE_LEVEL)]
    [InlineData(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER)]
    [InlineData(NetEventId.CLIENT_SERVER_ONREADY)]
    [InlineData(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA)]
    public void What_a_player_asks_for_as_he_leaves_the_game_is_no_error(NetEventId request)
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        API.NetEvent.SendAsync(request, VarStore.CreateVarStore().AddEnum(FightMapType.NormalScene).AddInt(1001));
        API.Scene.GoBackLogin();
        _game.Panels.Settle();
        Assert.Empty(_game.Errors());
    }

    /// <summary>
    /// The moments are seconds between the hero's death and the request to leave, so that the
    /// request meets different stages of what follows a death.
    /// </summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.6f)]
    [InlineData(1.5f)]
    [InlineData(3.9f)]
    public void Who_goes_home_dead_is_alive_there(float moment)
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Reach(SceneType.FightScene);
        _game.Host.Run(1.2f);
        ServerPlayerProp served = ServerUnitManager.Ins.playerProp!;
        // Damage as high as his greatest health kills him whatever he has left after 1.2 seconds
        // of fighting.
        served.ReduceHp(AtkType.None, served.maxHpValue, "");
        _game.Host.Run(moment);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        Reach(SceneType.MainScene);
        // Anything the death had set going gets five seconds to go off in the town, where it would
        // spoil the checks below.
        _game.Host.Run(5f);
        Player hero = HeroGame.Hero;
        // The client's health is compared with the server's maximum, so both halves must agree
        // that he is restored.
        Assert.Equal((SceneType.MainScene, false, served.maxHpValue), (API.Scene.CurSceneType, hero.isDead, hero.unitProp.hpValue));
        // The unit manager must know this very object; a hero left over from the fight under the
        // same id would fail here.
        Assert.Same(hero, UnitManager.Ins.GetUnitById(hero.unitId));
        Assert.Equal((UnitState.IDLE, "idle", true), (hero.state, hero.animationName, hero.isCanMove));
        Assert.False(API.UIService.StateRunning<DeadPanelService>());
        // Vector3 is a struct, so this copy stays where the hero stood while he walks away.
        Vector3 place = hero.Transform.Position;
        hero.GetComponent<RoleClickController>()!.ClickMap(place + Vector3.UnitX * 3f);
        _game.Host.Run(2f);
        // The flags above only say that he may move; this proves that he does. A click 3 units to
        // the right must bring him between 2 and 3.5 units along within two seconds.
        Assert.InRange(hero.Transform.Position.X - place.X, 2f, 3.5f);
        Assert.Empty(_game.Errors());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_fight_waits_for_a_name_and_for_what_it_is_about(bool hasName)
    {
        // Who has a name begins in the town, and is led to the fight once more.
        HeroGame.Enter(guides: hasName ? 1 : 0);
        if (hasName)
        {
            Reach(SceneType.MainScene);
            HeroGame.BeginGuide();
        }
        // The scene type alone is not enough, because it can already name the new scene while that
        // is still loading.
        Assert.True(_game.Host.RunUntil(static () => API.Scene.CurSceneType == SceneType.GuideScene && !HeroGame.IsLoading));
        _game.Host.Run(4f);
        // With a name the hero has landed and no panel asks for one: (true, false). Without a name
        // he is still held back and the panel is open: (false, true).
        Assert.Equal((hasName, !hasName), (HeroGame.IsOnFloor, API.Gui.TryGetShowPanel("UserNamePanel", out _)));
        if (!hasName)
        {
            // The answer that ends the waiting comes twice; the hero must land all the same, and
            // the log check at the end covers what the repetition leaves behind.
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, null);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, null);
            _game.Host.Run(4f);
            Assert.True(HeroGame.IsOnFloor);
        }
        // The end of some other dialogue must not start the fight; only the first guidance
        // dialogue does, and only once.
        Finish(1002);
        Assert.Equal(0, Fights);
        Finish(GuideSceneService.GUIDANCE_FIRST_DIALOGUE);
        Assert.Equal(1, Fights);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        Reach(SceneType.MainScene);
        // Reads the raw log instead of Errors(), so that a line about something that already
        // exists fails the test even if it is no error.
        Assert.DoesNotContain(_game.Log.Take(), static line => line.StartsWith("Error", StringComparison.Ordinal) || line.Contains("already exists", StringComparison.Ordinal));

        static void Finish(int dialogue) => API.GameEvent.Send(GameEventId.DIALOGUE_FINISHED, VarStore.CreateVarStore().AddInt(dialogue));
    }

    [Fact]
    public void Guides_wait_until_the_player_can_follow_them()
    {
        HeroGame.Enter(new G2C_GetUserInfo { UniqueId = 77, Level = 1, GuidanceId = HeroGame.Known, MainSkills = { ItemGame.Skill(5, API.Config!.guideSkill) } });
        // Sent while the town is still loading, so the bag arrives before a guide could be
        // followed.
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, null);
        // Stops in the narrow span where the bag has come and the scene is already named, yet
        // loading goes on, as the next line confirms.
        Assert.True(_game.Host.RunUntil(static () => API.DataService.bagData!.GetItems().Count > 0 && API.Scene.CurSceneType == SceneType.MainScene));
        Assert.True(HeroGame.IsLoading);
        Assert.Equal(0, Guides());
        Reach(SceneType.MainScene);
        Assert.Equal(1, Guides());

        HeroGame.LeaveTown();
        AskForBag();
        Reach(SceneType.FightScene);
        // The bag was asked for on the way out of the town. Its guide is still held back on
        // arrival and opens within the next 1.2 seconds.
        Assert.Equal(0, Guides());
        _game.Host.Run(1.2f);
        Assert.Equal(1, Guides());
        AskForBag();
        Assert.Equal(1, Guides());

        // It is done.
        ((PlayerProp)HeroGame.Hero.unitProp).guidanceId |= 1 << (int)GuidanceType.UseSkill;
        AskForBag();
        Assert.Equal(0, Guides());

        // Reading also closes the panel, so each call tells only whether a guide has opened since
        // the last one. The result is 0 or 1, not a number of panels.
        int Guides()
        {
            int guides = API.UIService.StateRunning<GuidePanelService>() ? 1 : 0;
            API.UIService.Close<GuidePanelService>();
            return guides;
        }
        void AskForBag()
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, null);
            _game.Host.Run(0.1f);
        }
    }

    [Fact]
    public void An_item_that_was_picked_up_is_waited_for_until_it_comes_or_its_level_ends()
    {
        // The shift binds tighter than the bitwise or, so this adds the single bit of
        // UseAssistSkill to the known guides and marks that one as done.
        HeroGame.Enter(HeroGame.Known | 1 << (int)GuidanceType.UseAssistSkill);
        Reach(SceneType.MainScene);
        GuidanceManager guidance = GuidanceManager.Ins;
        GameConfig config = API.Config!;
        // Neither item is waited for: the first belongs to no guide, and the guide of the second
        // is already done.
        Pick("Skill_Nobody_Explains", config.guideAst);
        Assert.False(guidance.Check());
        // The same item is picked up twice but waited for once: a single arrival in the bag and
        // one closed panel end the waiting.
        Pick(config.guideSkill, config.guideSkill);
        Assert.True(guidance.Check());
        guidance.CheckAddBag(new CItem { itemId = config.guideSkill });
        // Now it is explained.
        Assert.True(guidance.Check());
        API.UIService.Close<GuidePanelService>();
        Assert.False(guidance.Check());
        Pick(config.guideEquip);
        // The item never reaches the bag; clearing the dropped items is what ends the waiting
        // here.
        DropItemManager.Ins.Clear();
        Assert.False(guidance.Check());

        void Pick(params string[] items) => Array.ForEach(items, item => guidance.CheckPickItem(new DropItem { itemId = item }));
    }

    /// <summary>
    /// Fails the test at once, naming the scene, so that later checks do not run in the wrong
    /// place.
    /// </summary>
    private void Reach(SceneType scene) => Assert.True(_game.Reach(scene), $"The hero does not come to {scene}.");

    private void Count(Enum what) => _heard[what] = _heard.GetValueOrDefault(what) + 1;
}
