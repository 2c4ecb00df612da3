using GameLogic.Screens;
using GameLogic.UI;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.Screens;

public class PromptTests
{
    private const string NorPop = "NorPopPanel", Wait = "WaitPopPanel", Loading = "LoadingPanel";

    private static readonly List<string> s_said = [];

    private static void Say(string text) => s_said.Add(text);

    private static PanelGame NewGame()
    {
        s_said.Clear();
        return new PanelGame();
    }

    private static void Ask(string text, int type = (int)PopWindowType.Both, Action? onSure = null) => API.CommonUI.ShowMsgBox(
        text, type,
        store => { Say($"{text} yes {store?.GetInt()}"); onSure?.Invoke(); }, VarStore.CreateVarStore().AddInt(1),
        store => Say($"{text} no {store?.GetInt()}"), VarStore.CreateVarStore().AddInt(2));

    private static SceneObject Find(string panel, string path) => ((BaseIPanel)API.Gui.GetPanel(panel)!).uiPrefab!.FindChild(path)!;

    private static string TextAt(string panel, string path) => Find(panel, path).GetComponent<Text>()!.Content;

    public static TheoryData<Action, string> Payloads => new()
    {
        { () => API.CommonUI.ShowMsgBox("Go?", 2), $"NorPop {typeof(MsgBoxData)}," },
        { () => API.CommonUI.ShowSystemText("Hm", LuaColorEnum.Pink), "SystemTips 3,7,Hm," },
        { () => API.CommonUI.ShowFailedUIText("NoSuchKey"), "SystemTips 3,9,NoSuchKey," },
        { () => API.CommonUI.ShowSucceedUIText("NoSuchKey"), "SystemTips 3,8,NoSuchKey," },
        { () => API.CommonUI.ShowSystemError(0), "SystemTips 3,0,ErrorCode0,true," },
        { () => API.CommonUI.ShowSystemError(-1), "" },
        { () => API.CommonUI.PlaySystemRunningLamp("Hear", LuaColorEnum.Red), "SystemBroadCast 1,6,Hear," },
        { () => API.CommonUI.PlayRoomRunningLamp("Hear", 6), "SystemBroadCast 2,6,Hear," },
        { () => API.CommonUI.PlayPembRunningLamp("Hear", 6), "SystemBroadCast 4,6,Hear," },
        { () => API.CommonUI.OpenWaitPanel(10, "", null), "WaitPop 10,,null," },
        { () => API.CommonUI.StartLoading(), "Loading nil" },
    };

    [Theory]
    [MemberData(nameof(Payloads), DisableDiscoveryEnumeration = true)]
    public void Each_prompt_gives_its_script_what_that_expects(Action raise, string expected)
    {
        using PanelGame game = NewGame();
        foreach (string name in (string[])["NorPop", "SystemTips", "SystemBroadCast", "WaitPop", "Loading"])
        {
            PanelGame.Script($"{name}/{name}PanelService", $$"""
                local say = CS.{{typeof(PromptTests).FullName}}.Say
                {{name}}PanelService = {}
                function {{name}}PanelService:Create() return true, self end
                function {{name}}PanelService:Start(store) say("{{name}} " .. tostring(store)) return true end
                """);
        }
        raise();
        Assert.Equal(expected, string.Concat(s_said));
    }

    [Theory]
    [InlineData("English")]
    [InlineData("China")]
    public void Messages_of_one_line_fit_the_screen(string language)
    {
        using PanelGame game = NewGame();
        const float largestScale = 1.2f, screen = 1080f, margin = 36f;
        string[] Read(string table) => Resources.Load<TextAsset>($"Languages/{language}/Language/{table}")!.Text.Split("\r\n");
        IEnumerable<string> errors = Read("SystemString").Where(static line => line.Contains('=') && !line.Contains("[n]"));
        string purchase = Read("UiString").First(static line => line.StartsWith("EquipStorePanel_BuySucceed"));
        foreach (string message in errors.Append(purchase).Select(static line => line.Split('=')[1]))
        {
            API.CommonUI.ShowSystemText(message, LuaColorEnum.Yellow);
            game.Settle();
            Text shown = Enumerable.Range(1, 4).Select(i => Find("SystemTipsPanel", $"Root/Stack/Item{i}/Text").GetComponent<Text>()!).First(text => text.Content == message);
            Assert.True(shown.PreferredWidth * largestScale < screen - 2f * margin, message);
        }
    }

    [Fact]
    public void Questions_asked_while_the_box_loads_are_all_answered_the_newest_first()
    {
        using PanelGame game = NewGame();
        Ask("first");
        Ask("second", onSure: () => Say($"open {API.Gui.HasPanel(NorPop)}"));
        game.Settle();
        Ask("third");
        foreach (string button in (string[])["btnCancel", "btnSure", "btnSure"])
        {
            Say(TextAt(NorPop, "Root/Box/Text"));
            Hands.Tap(Find(NorPop, "Root/Box/Answers/" + button));
            game.Settle();
        }
        Assert.Equal(["third", "third no 2", "second", "second yes 1", "open True", "first", "first yes 1"], s_said);
        Assert.False(API.Gui.HasPanel(NorPop));
        Assert.False(API.CommonUI.CommonUIService.LuaStateRunning("NorPop/NorPopPanelService"));
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_box_comes_however_soon_after_a_change_of_scene_it_is_asked_for()
    {
        using PanelGame game = NewGame();
        for (int frames = 0; frames < 30; frames++)
        {
            Ask("before");
            game.Settle();
            Hands.Tap(Find(NorPop, "Root/Box/Answers/btnSure"));
            // The box still fades while the scene lets go of its assets.
            game.Host.Run(0.05f);
            AssetSystem.Ins.UnloadUnusedAssets(includeResident: false);
            game.Host.Run(frames / 60f);
            Ask("after");
            game.ExpectMessages("after");
        }
    }

    [Fact]
    public void An_answer_may_ask_on_fail_or_close_everything()
    {
        using PanelGame game = NewGame();
        Answer("ask", () => Ask("next"));
        Assert.Equal("next", TextAt(NorPop, "Root/Box/Text"));
        Answer("leave", API.CommonUI.Close);
        Assert.False(API.Gui.HasPanel(NorPop));
        Answer("fail", () => throw new InvalidOperationException("no way"));
        Assert.False(API.Gui.HasPanel(NorPop));
        Assert.Contains(game.Log.Take(), line => line.StartsWith("Error"));
        Answer("leave, and ask there", () => { API.CommonUI.Close(); Ask("there"); });
        Assert.Equal("there", TextAt(NorPop, "Root/Box/Text"));

        void Answer(string text, Action onSure)
        {
            Ask(text, onSure: onSure);
            game.Settle();
            Hands.Tap(Find(NorPop, "Root/Box/Answers/btnSure"));
            game.Settle();
        }
    }

    [Theory]
    [InlineData(PopWindowType.OK, false, "")]
    [InlineData(PopWindowType.Both, true, "")]
    [InlineData(PopWindowType.AutoClose, false, "Go? yes 1")]
    public void A_box_has_the_buttons_of_its_kind_and_one_closes_by_itself(PopWindowType type, bool canDecline, string afterSixSeconds)
    {
        using PanelGame game = NewGame();
        Ask("Go?", (int)type);
        game.Settle();
        Assert.Equal(canDecline, Find(NorPop, "Root/Box/Answers/btnCancel").ActiveInHierarchy);
        game.Host.Run(6f);
        Assert.Equal((afterSixSeconds, afterSixSeconds == ""), (string.Concat(s_said), API.Gui.HasPanel(NorPop)));
    }

    [Fact]
    public void Tips_float_above_each_other_and_fade()
    {
        using PanelGame game = NewGame();
        API.CommonUI.ShowSystemText("one", 0);
        API.CommonUI.ShowSystemText("two", 0);
        game.Settle();
        API.CommonUI.ShowSystemText("three", 0);
        game.Settle();
        Assert.Equal("three two one", string.Join(' ', Shown().OrderBy(text => text.Transform.Position.Y).Select(text => text.Content)));
        const string longer = "Longer ones stay until one has read them to their end.";
        API.CommonUI.ShowSystemText(longer, 0);
        game.Host.Run(3f);
        Assert.Equal((longer, 1f), (Assert.Single(Shown()).Content, Shown().First().Color.A));
        game.Host.Run(2f);
        Assert.Empty(Shown());
        API.CommonUI.ShowSystemText("four", 0);
        game.Settle();
        Assert.Equal("four", Assert.Single(Shown()).Content);

        static IEnumerable<Text> Shown() => Find("SystemTipsPanel", "Root").GetComponentsInChildren<Text>().Where(text => text.Content != "" && text.Color.A > 0f);
    }

    [Fact]
    public void Running_lamps_take_turns_and_then_go()
    {
        using PanelGame game = NewGame();
        API.CommonUI.PlaySystemRunningLamp("The gates are open.", LuaColorEnum.Orange);
        API.CommonUI.PlayRoomRunningLamp("Somebody has found a crown.", LuaColorEnum.Null);
        game.Settle();
        Assert.Equal("The gates are open.", TextAt("SystemBroadCastPanel", "Root/Lamp/View/Text"));
        Assert.True(game.Host.RunUntil(() => TextAt("SystemBroadCastPanel", "Root/Lamp/View/Text").StartsWith("Somebody")));
        Assert.True(game.Host.RunUntil(() => !API.Gui.HasPanel("SystemBroadCastPanel")));
    }

    [Fact]
    public void A_lamp_that_was_put_out_near_its_end_takes_no_other_along()
    {
        using PanelGame game = NewGame();
        API.CommonUI.PlaySystemRunningLamp("The gates are open.", LuaColorEnum.Orange);
        game.Settle();
        Text text = Find("SystemBroadCastPanel", "Root/Lamp/View/Text").GetComponent<Text>()!;
        Assert.True(game.Host.RunUntil(() => text.RectTransform.AnchoredPosition.X < 20f - text.PreferredWidth));
        API.CommonUI.Close();
        API.CommonUI.PlaySystemRunningLamp("They are closed.", LuaColorEnum.Orange);
        game.Host.Run(1f);
        Assert.Equal("They are closed.", TextAt("SystemBroadCastPanel", "Root/Lamp/View/Text"));
    }

    [Fact]
    public void A_wait_keeps_touches_away_at_once_counts_down_and_tells_when_it_lasts_too_long()
    {
        using PanelGame game = NewGame();
        API.CommonUI.OpenWaitPanel(60, "", null);
        Assert.True(API.Gui.TryGetShowPanel(Wait, out _));
        API.CommonUI.OpenWaitPanel(2, "Knocking", () => Say("too long"));
        Assert.Equal(("Knocking", "2"), (TextAt(Wait, "Root/Box/Text"), TextAt(Wait, "Root/Box/Seconds")));
        game.Host.Run(1.5f);
        Assert.Equal(("1", ""), (TextAt(Wait, "Root/Box/Seconds"), string.Concat(s_said)));
        game.Host.Run(5f);
        Assert.Equal(["too long"], s_said);
        Assert.True(API.Gui.HasPanel(Wait));
        API.CommonUI.CloseWaitPanel();
        API.CommonUI.CloseWaitPanel();
        game.Settle();
        Assert.False(API.Gui.HasPanel(Wait));
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Theory]
    [InlineData("start 0.5 0.3 0.7", "0.5 0.7")]
    [InlineData("start 0 -1 1.7 1", "1")]
    [InlineData("0.5 start 0.2", "0.2")]
    [InlineData("start 0.5 start 0.4", "0.5")]
    [InlineData("start 0.5 stop", "0.5 1")]
    [InlineData("start 1 stop start 0.1", "1 0.1")]
    [InlineData("stop 0.5", "")]
    public void Progress_only_grows_and_each_step_is_told_once(string steps, string told)
    {
        using PanelGame game = NewGame();
        API.GameEvent.Add(GameEventId.LOAD_PROGRESS, store => Say($"{store.GetFloat()}"));
        foreach (string step in steps.Split(' '))
        {
            switch (step)
            {
                case "start":
                    API.CommonUI.StartLoading();
                    break;
                case "stop":
                    API.CommonUI.StopLoading();
                    break;
                default:
                    API.CommonUI.SetLoadProgress(float.Parse(step));
                    break;
            }
        }
        Assert.Equal(told, string.Join(' ', s_said));
        Assert.Equal(!steps.StartsWith("stop") && !steps.EndsWith("stop"), API.Gui.HasPanel(Loading));
    }

    [Fact]
    public void The_cover_is_up_and_gone_inside_the_call()
    {
        using PanelGame game = NewGame();
        API.CommonUI.HideTransition();
        API.CommonUI.ShowTransition();
        API.CommonUI.ShowTransition();
        Assert.True(API.Gui.TryGetShowPanel("TransitionPanel", out _));
        API.CommonUI.HideTransition();
        Assert.False(API.Gui.HasPanel("TransitionPanel"));
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Warning"));
    }
}
