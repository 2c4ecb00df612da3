using GameLogic.Client.Messages;
using GameLogic.Lua;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

/// <summary>A hero in the town who has found his first skill, and is shown what to do with it.</summary>
public sealed class GuideTests : IDisposable
{
    private readonly HeroGame _game = new();
    private int _ended;

    public GuideTests()
    {
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, _ => _ended++);
        Enter();
    }

    private static bool IsGuided => API.UIService.StateRunning<GuidePanelService>();

    private static GuidePanel Panel => API.Gui.GetPanel<GuidePanel>()!;

    private static bool IsPointing => PanelGame.Find("GuidePanel", "tipObj").Transform.LocalScale.X > 0f;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false, 2f, true)]
    [InlineData(false, 9f, false)]
    [InlineData(true, 2f, true)]
    [InlineData(true, 9f, false)]
    public void A_control_may_come_late_but_nobody_waits_for_ever(bool isCovered, float seconds, bool isInTime)
    {
        Begin();
        if (isCovered)
        {
            API.UIService.Open<MailPanelService>(null);
            _game.Panels.Settle();
        }
        else
        {
            API.UIService.Close<MainPanelService>();
        }
        Panel.EndDialogue();
        _game.Host.Run(MathF.Min(seconds, 3.4f));
        Assert.Equal((true, false), (IsGuided, IsPointing));
        _game.Host.Run(seconds - MathF.Min(seconds, 3.4f));
        API.UIService.Close<MailPanelService>();
        API.UIService.OpenGround<MainPanelService>();
        _game.Panels.Settle();
        Assert.Equal((isInTime, 0), (IsGuided, _ended));
        // Whoever waits stands still, and the others go on.
        Assert.Equal(isInTime, HeroGame.Hero.behaviorTree!.IsPaused);
        if (isInTime)
        {
            Assert.True(IsPointing);
            Hands.Tap(PanelGame.Find("MainPanel", "Root/Bottom/Menu/Idle"));
            Assert.True(_game.Host.RunUntil(static () => API.Gui.TryGetShowPanel("IdleConfigPanel", out _)));
            // A panel that opens still moves, and so does the control on it.
            Assert.Equal((true, false), (API.Gui.GetPanel("IdleConfigPanel")!.isTweenning, IsPointing));
            _game.Panels.Settle();
            Assert.True(IsPointing);
            // The slot is touched where it shows its skill as well.
            Hands.Tap(PanelGame.Find("IdleConfigPanel", "Root/SkillConfig/Set0/Box"));
            _game.Panels.Settle();
            Hands.Tap(PanelGame.Find("MainSkillSelectPanel", "Root/LoopScroll Rect/View/Content/Row/BtnUse"));
            _game.Panels.Settle();
            // With the skill in its slot he knows all that he has to, whether he sees the last step or not.
            Assert.Equal((true, true, 1), (IsGuided, IsPointing, _ended));
            Hands.Tap(PanelGame.Find("IdleConfigPanel", "Root/BtnClose"));
            _game.Panels.Settle();
            Assert.Equal((false, 1), (IsGuided, _ended));
        }
    }

    [Fact]
    public void A_guide_that_failed_comes_again_after_the_next_login()
    {
        Begin();
        API.UIService.Close<MainPanelService>();
        Panel.EndDialogue();
        _game.Host.Run(6f);
        API.UIService.OpenGround<MainPanelService>();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, null);
        _game.Panels.Settle();
        Assert.False(IsGuided);
        API.GameEvent.Send(GameEventId.SCENE_SWITCH, VarStore.CreateVarStore().AddEnum(SceneType.LoginScene));
        Assert.True(_game.Host.RunUntil(static () => API.Gui.TryGetShowPanel("LoginPanel", out _)));
        Enter();
        Begin();
    }

    [Fact]
    public void Without_its_dialogue_a_guide_goes_straight_to_its_steps()
    {
        Change(nameof(GuideInfo.dialogueId), 9999);
        Begin();
        Assert.True(IsPointing);
        Hands.Tap(PanelGame.Find("MainPanel", "Root/Bottom/Menu/Idle"));
        _game.Panels.Settle();
        Assert.True(API.UIService.StateRunning<IdleConfigPanelService>());
    }

    [Fact]
    public void What_cannot_be_touched_ends_the_guide()
    {
        Begin();
        Panel.GetPanel(new GuidePropInfo { panelName = "MainPanel", buttonPath = "Root/TopLeft/Level" });
        _game.Panels.Settle();
        Assert.Equal((false, 0, false), (IsGuided, _ended, HeroGame.Hero.behaviorTree!.IsPaused));
        Assert.Contains("GuidePanel::GetPanel", Assert.Single(_game.Errors()));
    }

    [Fact]
    public void A_guide_and_what_was_earned_meanwhile_wait_for_each_other()
    {
        // Else there is no way round this one.
        Change(nameof(GuideInfo.guideType), 1);
        Assert.True(_game.Host.RunUntil(static () => API.Scene.CurSceneType == SceneType.MainScene));
        Earn();
        Assert.True(_game.Reach(SceneType.MainScene));
        _game.Host.Run(1f);
        Assert.Equal((false, true), See());
        Hands.Tap(PanelGame.Find("OfflineGiftPanel", "Root/BtnSure"));
        _game.Panels.Settle();
        Assert.Equal((true, false), See());
        Earn();
        Assert.Equal((true, false), See());
        Hands.Tap(PanelGame.Find("GuidePanel", "Dialogue/btn"));
        _game.Panels.Settle();
        Assert.Equal((false, true, 1), (See().Guide, See().Award, _ended));
        API.UIService.CloseAllPopService();
        _game.Panels.Settle();
        Assert.Equal((false, false), See());

        static (bool Guide, bool Award) See() => (IsGuided, API.UIService.StateRunning<OfflineGiftPanelService>());
        void Earn()
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, VarStore.CreateVarStore().AddInt64(600).AddInt(1).AddInt(1).AddInt(0));
            _game.Panels.Settle();
        }
    }

    [Fact]
    public void A_guide_waits_for_the_end_of_a_dialogue()
    {
        Assert.True(_game.Host.RunUntil(static () => API.Scene.CurSceneType == SceneType.MainScene));
        DialoguePanelService.OpenRandom(6);
        Assert.True(_game.Reach(SceneType.MainScene));
        _game.Host.Run(1f);
        Assert.Equal((true, false), (API.UIService.StateRunning<DialoguePanelService>(), IsGuided));
        API.UIService.Close<DialoguePanelService>();
        _game.Panels.Settle();
        Assert.True(IsGuided);
    }

    [Theory]
    [InlineData("Root/TopLeft/Head")]
    [InlineData("Root/Right/Handbook")]
    [InlineData("Root/Bottom/btnSetting")]
    [InlineData("Root/Bottom/Menu/Bag")]
    [InlineData("Root/Bottom/Menu/Idle")]
    public void The_hint_stays_in_the_picture_and_covers_nothing_that_is_to_be_touched(string path)
    {
        Begin();
        Panel.EndDialogue();
        SceneObject target = PanelGame.Find("MainPanel", path);
        Rect picture = new(0f, 0f, Screen.Size.X, Screen.Size.Y);
        foreach (string text in (string[])["Go", string.Join(' ', Enumerable.Repeat("farther", 24))])
        {
            Assert.True(Panel.GetPanel(new GuidePropInfo { panelName = "MainPanel", buttonPath = path, content = text }));
            Rect tip = Place(PanelGame.Find("GuidePanel", "tipObj"));
            Assert.True(picture.Contains(tip), $"{tip}");
            Assert.False(tip.Overlaps(Place(target)) || tip.Overlaps(Place(PanelGame.Find("GuidePanel", "Dialogue/btn"))), $"{tip}");
            Assert.True(tip.Height >= Place(PanelGame.Find("GuidePanel", "tipObj/tipTxt")).Height);
        }
        _game.Host.Run(1.2f);
        // What the finger shows takes touches, and nothing else.
        Assert.Contains(Canvases.Under(Hands.MiddleOf(target))!, target.GetComponentsInChildren<Graphic>());
        Assert.Equal("Mask", Canvases.Under(picture.Center)!.Name);

        static Rect Place(SceneObject element)
        {
            Rect rect = element.RectTransform.Rect;
            return Rect.FromMinMax(CanvasSpace.LocalToScreen(element.Transform, rect.Min), CanvasSpace.LocalToScreen(element.Transform, rect.Max));
        }
    }

    private static void Enter()
    {
        HeroGame.Enter(new G2C_GetUserInfo { UniqueId = 77, Level = 1, GuidanceId = HeroGame.Known, MainSkills = { ItemGame.Skill(5, API.Config!.guideSkill) } });
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, null);
    }

    private static void Change(string column, int value) =>
        typeof(GuideInfo).GetProperty(column)!.SetValue(API.Serializer.GetSerializer<GuideSerializer>()!.GetGuideInfo((int)GuidanceType.UseSkill), value);

    private void Begin()
    {
        Assert.True(_game.Reach(SceneType.MainScene));
        _game.Host.Run(1f);
        Assert.True(IsGuided);
    }
}
