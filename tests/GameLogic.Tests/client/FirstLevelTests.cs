using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

/// <summary>A new player's first fights show him what waits for him, besides what he finds.</summary>
public sealed class FirstLevelTests : IDisposable
{
    /// <summary>He has a name, and has used all that he found.</summary>
    private const int HasLearned = HeroGame.Known | 0b1110;

    private readonly HeroGame _game = new();

    private static bool IsGuided => API.UIService.StateRunning<GuidePanelService>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1002, 0, "")]
    [InlineData(1002, 1, "FightPanel:Root/Right/btnGift GiftTipPanel:Root/BtnSure")]
    [InlineData(1003, 0, "")]
    [InlineData(1004, 0, "FightPanel:Root/Right/Exit")]
    [InlineData(1004, 1, "FightPanel:Root/Right/btnGift GiftTipPanel:Root/BtnSure FightPanel:Root/Right/Exit")]
    public void A_gift_and_the_way_home_are_shown_when_they_are_there(int level, int gifts, string touches)
    {
        EnterLevel(level, gifts);
        Assert.Equal(touches != "", IsGuided);
        Follow(touches);
    }

    [Fact]
    public void Who_opens_his_gifts_by_himself_sees_them_and_is_not_shown_how()
    {
        List<int> done = [];
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, store => done.Add(store.GetInt(0)));
        EnterLevel(1004, gifts: 1);
        // As between two levels, when the hero stands there already and the fight has not begun.
        GeneratorSingle2D.Ins.EndFight();
        API.UIService.Close<GuidePanelService>();
        _game.Panels.Settle();
        Hands.Tap(PanelGame.Find("FightPanel", "Root/Right/btnGift"));
        _game.Host.Run(0.1f);
        GeneratorSingle2D.Ins.StartFight();
        _game.Panels.Settle();
        Assert.Equal((true, false, (int)GuidanceType.OpenGifts), (API.UIService.StateRunning<GiftTipPanelService>(), IsGuided, Assert.Single(done)));
        Hands.Tap(PanelGame.Find("GiftTipPanel", "Root/BtnSure"));
        _game.Panels.Settle();
        Follow("FightPanel:Root/Right/Exit");
    }

    private void EnterLevel(int level, int gifts)
    {
        HeroGame.Enter(HasLearned);
        Assert.True(_game.Reach(SceneType.MainScene));
        HeroGame.BeginGuide();
        Assert.True(_game.Host.RunUntil(static () => API.Scene.CurSceneType == SceneType.GuideScene && !HeroGame.IsLoading));
        _game.Host.Run(4f);
        ServerUnitManager.Ins.playerProp!.SetPassLevel(level, gifts);
        global::GameLogic.Server.ServerManager.Ins.RefreshPlayerPropToClient();
        API.UIService.Close<DialoguePanelService>();
        _game.Host.Run(0.2f);
        GeneratorSingle2D.Ins.ResetMap(level);
        _game.Host.Run(3f);
    }

    /// <summary>Touches what a guide asks for, control by control, and sees that it ends there.</summary>
    private void Follow(string touches)
    {
        foreach (string touch in touches.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            _game.Panels.Settle();
            Assert.True(IsGuided);
            if (PanelGame.Find("GuidePanel", "Dialogue/Person").ActiveSelf)
            {
                API.Gui.GetPanel<GuidePanel>()!.EndDialogue();
                _game.Panels.Settle();
            }
            string[] control = touch.Split(':');
            Hands.Tap(PanelGame.Find(control[0], control[1]));
            _game.Panels.Settle();
        }
        Assert.False(IsGuided);
    }
}
