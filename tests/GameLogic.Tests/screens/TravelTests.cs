/*
 * Walks a player from a portal through the choice of a level to the question whether to leave.
 * Enter fires the portal's trigger, Tap presses what the panels show, and a handler for
 * LEAVE_MAIN_SCENE writes down in _left where the journey would go. An empty _left therefore means
 * that nobody left.
 */
using System.Numerics;
using GameLogic.Lua;
using GameLogic.Screens;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public sealed class TravelTests : IDisposable
{
    private const string Normal = "MapChooseNormalPanel", Items = "MapChooseItemPanel";

    private readonly PanelGame _game = new();
    private readonly Fight _fight = new();
    private readonly List<string> _left = [];

    /// <summary>
    /// The values are read from the store one after another, so the order of the holes in the text
    /// has to match the order in which they were put in.
    /// </summary>
    public TravelTests() => API.GameEvent.Add(GameEventId.LEAVE_MAIN_SCENE, store =>
        _left.Add($"{(SceneType)store.GetEnum()} {store.GetBool()} {(FightMapType)store.GetEnum()} {store.GetInt()} {store.GetBool()}"));

    private static IEnumerable<MapChooseCell> Levels => PanelGame.Find(Items, "Root/LoopVerticalScroll").GetComponentsInChildren<MapChooseCell>();

    /// <summary>
    /// Joins the index of whatever toggle is on, so a lone "2001" also proves that no second level
    /// is marked.
    /// </summary>
    private static string Chosen => string.Join(' ', Levels.Select(row => row.GetChild<CToggle>("Toggle")!).Where(toggle => toggle.isOn).Select(toggle => toggle.ToggleIndex));

    private static string Finds => string.Join(' ', PanelGame.Find(Items, "Root/Bottom/LoopScrollBag").GetComponentsInChildren<MapDropItemCell>().Select(row => row.Data));

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1007, 0, true, "FightScene False NormalScene 1007 True")]
    [InlineData(1003, 2, false, "FightScene False NormalScene 1001 False")]
    [InlineData(1000, 0, false, "")]
    public void The_great_gate_leads_to_the_chosen_level(int passed, int choice, bool isLoop, string left)
    {
        ((PlayerProp)_fight.Hero.unitProp).passGateLevel = passed;
        Enter(TriggerId.FightScenePortal_Normal);
        IEnumerable<bool> shown = Enumerable.Range(0, 5).Select(i => PanelGame.Find(Normal, $"Root/CToggleGroup/CToggle_{i}").Transform.LocalScale.X > 0f);
        // One toggle for each level above 1000, at most five: 1007 shows five, 1003 three and 1000
        // none. Toggle 2 at 1003 leads to 1001, so the toggles count downwards.
        Assert.Equal(Math.Clamp(passed - 1000, 0, 5), shown.Count(isShown => isShown));
        if (choice > 0)
        {
            Tap(Normal, $"Root/CToggleGroup/CToggle_{choice}");
        }
        if (isLoop)
        {
            Tap(Normal, "Root/LoopToggle");
        }
        Tap(Normal, "Root/BtnStart");
        // Start either swaps the panel for the question or, with no level to go to, leaves the
        // panel open and asks nothing.
        Assert.Equal((left == "", left != ""), (API.Gui.HasPanel(Normal), API.Gui.HasPanel("NorPopPanel")));
        if (left != "")
        {
            Tap("NorPopPanel", "Root/Box/Answers/btnSure");
        }
        Assert.Equal(left, string.Join(' ', _left));
    }

    [Fact]
    public void An_item_map_shows_its_finds_and_keeps_the_chosen_level_marked()
    {
        Enter(TriggerId.FightScenePortal_Low_Equip);
        string second = Finds;
        Assert.Equal("2002", Chosen);
        Tap(Items, "Root/Bottom/LoopScrollBag/View/Content/Row/Box/raycast");
        Assert.True(API.UIService.StateRunning<EquipTipUnknowrPanelService>());
        // A tap beside the tip closes the tip alone; the map panel beneath stays.
        Hands.Tap(new Vector2(20f, 20f));
        _game.Settle();
        Assert.Equal((false, true), (API.UIService.StateRunning<EquipTipUnknowrPanelService>(), API.Gui.HasPanel(Items)));
        List<int> kinds = [];
        // Added only now, so the list holds just the taps that follow; the first must raise the
        // event exactly once, with the kind of map and not the level.
        PanelGame.Find(Items, "Root/LoopVerticalScroll").GetComponent<SharpLoopVerticalRect>()!.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, store => kinds.Add(store.GetInt()));
        Hands.Tap(Row(2001));
        _game.Settle();
        Assert.Equal(("2001", (int)FightMapType.LowEquipScene), (Chosen, Assert.Single(kinds)));
        Assert.NotEqual(second, Finds);

        // Whoever taps it again still goes there, and sees it.
        Hands.Tap(Row(2001));
        _game.Settle();
        Assert.Equal("2001", Chosen);
        Tap(Items, "Root/BtnStart");
        Tap("NorPopPanel", "Root/Box/Answers/btnCancel");
        // Cancelling leads nowhere, and the map panel does not come back by itself.
        Assert.Equal((false, 0), (API.Gui.HasPanel(Items), _left.Count));
        // Entering anew marks 2002 again; the earlier choice of 2001 is not kept.
        Enter(TriggerId.FightScenePortal_Low_Equip);
        Tap(Items, "Root/BtnStart");
        Tap("NorPopPanel", "Root/Box/Answers/btnSure");
        Assert.Equal(["FightScene False LowEquipScene 2002 True"], _left);
    }

    [Fact]
    public void A_map_without_levels_leads_nowhere()
    {
        // Opened directly with a map type for which no levels come up: nothing is marked, and
        // Start must do nothing.
        API.UIService.Open<MapChooseItemPanelService>(VarStore.CreateVarStore().AddEnum((FightMapType)99));
        _game.Host.Run(1f);
        Assert.Equal(("", ""), (Chosen, Finds));
        Tap(Items, "Root/BtnStart");
        Assert.Equal((true, false), (API.Gui.HasPanel(Items), API.Gui.HasPanel("NorPopPanel")));
    }

    /// <summary>
    /// Gives the toggle, not the row around it, and throws if the level is missing or there twice.
    /// </summary>
    private static SceneObject Row(int level) => Levels.Select(row => row.GetChild<CToggle>("Toggle")!).Single(toggle => toggle.ToggleIndex == level).SceneObject;

    private void Enter(TriggerId portal)
    {
        // The hero must be the one who sets off the trigger; a second of game time then passes
        // before the caller looks for the panel.
        TriggerManager.Ins.Trigger((int)portal, 1, _fight.Hero.SceneObject);
        _game.Host.Run(1f);
    }

    private void Tap(string panel, string path)
    {
        Hands.Tap(PanelGame.Find(panel, path));
        _game.Settle();
    }
}
