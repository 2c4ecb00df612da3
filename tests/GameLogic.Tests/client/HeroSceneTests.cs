using System.Numerics;
using GameLogic.Lua;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>The hero's way through town and fights.</summary>
public sealed class HeroSceneTests : IDisposable
{
    private readonly HeroGame _game = new();

    private static Vector3 Place => HeroGame.Hero.Transform.Position;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_hero_goes_through_the_portal_to_a_fight_and_home()
    {
        int ready = 0, fights = 0;
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_ONREADY, _ => ready++);
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, _ => fights++);
        HeroGame.Enter();
        Reach(SceneType.MainScene, API.Config!.defalutScenePos);

        // He declines, steps out and in again, and accepts.
        Answer(false);
        _game.Host.Run(2f);
        Assert.True(HeroGame.IsIn(SceneType.MainScene));
        TriggerManager.Ins.Trigger((int)TriggerId.ManualScenePortal, 0, HeroGame.Hero.SceneObject);
        Answer(true);
        Assert.False(HeroGame.Hero.SceneObject.ActiveInHierarchy);
        Reach(SceneType.FightScene, new Vector3(420f, 0f, 420f));
        Assert.Equal(0, fights);
        _game.Host.Run(1.1f);
        Assert.Equal(1, fights);

        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        Reach(SceneType.MainScene, API.Config!.manualScenePos);
        Assert.Equal(1, ready);
        Assert.Empty(_game.Errors());

        void Answer(bool yes)
        {
            TriggerManager.Ins.Trigger((int)TriggerId.ManualScenePortal, 1, HeroGame.Hero.SceneObject);
            _game.Panels.Settle();
            Hands.Tap(PanelGame.Find("NorPopPanel", "Root/Box/Answers/" + (yes ? "btnSure" : "btnCancel")));
            _game.Panels.Settle();
        }
    }

    [Fact]
    public void Who_enters_a_portal_twice_before_he_sees_its_question_is_asked_once()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        TriggerManager.Ins.Trigger((int)TriggerId.ManualScenePortal, 1, HeroGame.Hero.SceneObject);
        _game.Host.Step();
        TriggerManager.Ins.Trigger((int)TriggerId.ManualScenePortal, 1, HeroGame.Hero.SceneObject);
        _game.Panels.Settle();
        Hands.Tap(PanelGame.Find("NorPopPanel", "Root/Box/Answers/btnCancel"));
        _game.Panels.Settle();
        Assert.False(API.Gui.TryGetShowPanel("NorPopPanel", out _));
    }

    [Fact]
    public void What_was_earned_meanwhile_is_shown_in_the_town_however_early_it_comes()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        Earn();
        Assert.True(IsShown());
        HeroGame.LeaveTown();
        Earn();
        Reach(SceneType.FightScene);
        Assert.False(IsShown());
        Earn();
        Assert.False(IsShown());
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
        Reach(SceneType.MainScene);
        _game.Panels.Settle();
        Assert.True(IsShown());

        // The machine sleeps again before he has closed the panel.
        Earn();
        Close();
        Assert.True(IsShown());
        Close();
        Assert.False(IsShown());

        static bool IsShown() => API.UIService.StateRunning<OfflineGiftPanelService>();
        void Earn()
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, VarStore.CreateVarStore().AddInt64(600).AddInt(1).AddInt(1).AddInt(0));
            _game.Panels.Settle();
        }
        void Close()
        {
            Hands.Tap(PanelGame.Find("OfflineGiftPanel", "Root/BtnSure"));
            _game.Panels.Settle();
        }
    }

    [Fact]
    public void The_screen_of_a_fight_knows_the_level_also_when_it_comes_later()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Assert.True(_game.Host.RunUntil(static () => GeneratorSingle2D.exists && GeneratorSingle2D.Ins.isPlaying, 20f));
        string before = Gate();
        API.UIService.Close<FightPanelService>();
        API.UIService.OpenGround<FightPanelService>();
        _game.Panels.Settle();
        Assert.Equal(("MapType1_Name-1001", "MapType1_Name-1001"), (before, Gate()));

        static string Gate() => PanelGame.Find("FightPanel", "Root/TopRight/gateTxt").GetComponent<CTextMesh>()!.text;
    }

    [Fact]
    public void Who_leaves_a_fight_while_it_loads_takes_the_world_of_its_bursts_along()
    {
        HeroGame.Enter();
        Reach(SceneType.MainScene);
        HeroGame.LeaveTown();
        Assert.True(_game.Host.RunUntil(static () => API.Scene.CurSceneType == SceneType.FightScene, 20f));
        Assert.True(HeroGame.IsLoading);
        Assert.Contains(typeof(EntityWorld), Census.Take());
        API.Scene.GoBackLogin();
        _game.Panels.Settle();
        Assert.DoesNotContain(typeof(EntityWorld), Census.Take());
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void What_is_on_its_way_to_a_player_who_leaves_is_dropped_and_what_he_asked_for_arrives()
    {
        List<string> arrived = [];
        foreach (NetEventId id in (NetEventId[])[NetEventId.SERVER_CLIENT_DROP_ITEMS, NetEventId.SERVER_CLIENT_CREATE_ROLE, NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO])
        {
            API.NetEvent.Add(id, store => arrived.Add($"{id} {store.GetInt()}"));
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, VarStore.CreateVarStore().AddInt(1));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, VarStore.CreateVarStore().AddInt(2));
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CREATE_ROLE, VarStore.CreateVarStore().AddInt(3));
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, VarStore.CreateVarStore().AddInt(4));
        API.Scene.ResetGame();
        _game.Host.Step();
        Assert.Equal(["CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO 2", "CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO 4"], arrived);
    }

    [Fact]
    public void A_hero_who_fights_by_himself_can_be_left_at_any_moment()
    {
        for (int i = 0; i < 6; i++)
        {
            HeroGame.Enter();
            Reach(SceneType.MainScene);
            HeroGame.LeaveTown(isLed: false);
            Reach(SceneType.FightScene);
            _game.Host.Run(1.2f + i * 0.4f);
            // His last cast has not reached the server yet.
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PLAY_SKILL, VarStore.CreateVarStore().AddString(HeroGame.Hero.unitId));
            API.Scene.GoBackLogin();
            _game.Panels.Settle();
        }
        Assert.Empty(_game.Errors());
    }

    [Fact]
    public void Nothing_stays_of_a_player_who_has_left()
    {
        // The first rounds fill pools, and scripts hold the last few screens until they look for what is gone.
        Play(10);
        Dictionary<Type, (int, string)> before = Census.Take();
        Play(20);
        Assert.Empty(Census.Growth(before, Census.Take(), 5));
        Assert.Empty(_game.Errors());

        void Play(int rounds)
        {
            for (; rounds > 0; rounds--)
            {
                Round();
            }
            _game.Sweep();
        }

        void Round()
        {
            HeroGame.Enter();
            Reach(SceneType.MainScene);
            HeroGame.LeaveTown();
            Reach(SceneType.FightScene);
            _game.Host.Run(1.1f);
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
            Reach(SceneType.MainScene);
            API.Scene.GoBackLogin();
            _game.Panels.Settle();
        }
    }

    private void Reach(SceneType scene, Vector3? place = null)
    {
        Assert.True(_game.Reach(scene), $"The hero does not come to {scene}.");
        if (place is { } expected)
        {
            Assert.InRange(Vector3.Distance(expected, Place), 0f, 0.6f);
        }
    }
}
