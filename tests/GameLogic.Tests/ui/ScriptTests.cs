using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using GameLogic.Screens;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class ScriptTests
{
    private const string Shop = """
        Shop = {}
        function Shop:OnStart() this:BindButtonClick("Root/btn", function() say("tap") end) return { gold = 7 } end
        function Shop:OnShow(store) say("show " .. store:GetInt() .. " " .. tostring(this:IsShow()) .. " " .. this.Self.gold) end
        function Shop:OnHide() say("hide") end
        function Shop:OnDestroy() say("destroy") end
        """;

    private static readonly List<string> s_said = [];

    private static void Say(string text) => s_said.Add(text);

    private static PanelGame NewGame()
    {
        PanelGame game = new();
        s_said.Clear();
        PanelGame.Panel("Hud", "<CButton name='btn'><HitArea/></CButton>");
        PanelGame.Panel("Shop", "<CButton name='btn'><HitArea/></CButton><CSubFrame name='Frame'><Frame subIndex='0' frameName='Row'/></CSubFrame>", "disaleRendererOther='true' disableScene='true'");
        Script("Hud", Shop.Replace("Shop", "Hud").Replace("store:GetInt()", "0"));
        return game;
    }

    private static void Script(string name, string text) => PanelGame.Script(name, $"local say = CS.{typeof(ScriptTests).FullName}.Say {text}");

    [Fact]
    public void A_script_leads_its_panel()
    {
        using PanelGame game = NewGame();
        Script("trade/Shop", Shop);
        VarStore store = VarStore.CreateVarStore().AddInt(5);
        API.Gui.ShowPanel("trade/Shop", store);
        store.Destroy();
        game.Settle();
        Hands.Tap(((ILuaElements)API.Gui.GetPanel("Shop")!).GetGameObject("Root/btn")!);
        game.Settle();
        API.Gui.HidePanel("Shop.lua");
        API.Gui.DestroyPanel("Shop");
        game.Settle();
        Assert.Equal(["show 5 true 7", "tap", "hide", "destroy"], s_said);
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Fact]
    public void Nothing_is_left_of_panels_and_rows_that_a_script_has_listened_to()
    {
        using PanelGame game = NewGame();
        PanelGame.Panel("Shop", """
            <CButton name='btn'/><Switch name='switch'/><SliderBar name='bar'/><TextField name='field'/>
            <LoopList name='list' rect='800x800' cells='Lua'><CButton name='btn'/></LoopList>
            """);
        Script("Row", """
            Row = { SetData = function() end, ClearData = function() end, Destroy = function() end }
            function Row:Init() self.btn = this:BindButtonClick("btn", function() say(self.btn) end) end
            """);
        Script("Shop", """
            Shop = { OnShow = function() end, OnHide = function() end, OnDestroy = function() end }
            function Shop:OnStart()
                local function listen() say(self.list) end
                self.button, self.switch = this:BindButtonClick("Root/btn", listen), this:GetToggle("Root/switch")
                self.switch.onValueChanged:Add(listen)
                this:GetSlider("Root/bar").onValueChanged:Add(listen)
                this:GetInputField("Root/field").Submitted:Add(listen)
                self.list = this:GetLoopScrollRect("Root/list")
                self.list:SetCellClass("Row")
                self.list:SetObjectsToFill({ 1, 2 })
                self.list:RefreshCells(true)
                return self
            end
            """);
        WeakReference[] left = Open();
        API.Gui.DestroyPanel("Shop");
        game.Settle();
        game.Sweep();
        Assert.Equal([false, false, false], left.Select(static gone => gone.IsAlive));
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference[] Open()
        {
            API.Gui.ShowPanel("Shop");
            game.Settle();
            BaseIPanel panel = API.Gui.GetPanel("Shop")!;
            return [new(panel), new(panel.uiPrefab), new(panel.uiPrefab!.GetComponentInChildren<LuaScrollCell>())];
        }
    }

    [Fact]
    public void A_script_lets_the_player_choose_a_buff()
    {
        using PanelGame game = NewGame();
        API.Serializer.Load();
        PanelGame.Panel("Choice", """
            <LoopList name="List" rect="800x800">
              <CRawImage name="Icon" rect="left 80x80" isDynamic="true"/><CText name="Name"/><CText name="Desc"/><CButton name="BtnUse"><HitArea/></CButton>
            </LoopList>
            """);
        Script("Choice", """
            Choice = {}
            function Choice:OnStart()
                local list = this:GetGameObject("Root/List"):GetComponent(CS.GameLogic.UI.Kit.SharpLoopVerticalRect)
                local buffs, offers = API.Serializer:GetSerializer(CS.GameLogic.Data.BuffSerializer), CS.System.Collections.ArrayList()
                offers:Add(buffs:GetBuffInfo("Buff_Burn"))
                offers:Add(buffs:GetBuffInfo("Buff_Chill"))
                list:SetCellClass(CS.GameLogic.Screens.PassGateCellCell)
                list:AddEventListener(CS.GameLogic.UI.Kit.SharpScrollCell.CELL_SELECT_EVENT, function(store) say(store:GetObject().buffID .. " " .. store:GetCount()) end)
                list:SetObjectsToFill(offers)
                list:RefreshCells(true)
                return self
            end
            function Choice:OnShow() end
            """);
        API.Gui.ShowPanel("Choice");
        game.Settle();
        List<PassGateCellCell> cells = API.Gui.GetPanel("Choice")!.uiPrefab!.GetComponentsInChildren<PassGateCellCell>();
        Assert.Equal(
            ["Buff_Burn_Name Buff_Burn_Desc", "Buff_Chill_Name Buff_Chill_Desc"],
            cells.Select(static cell => $"{cell.GetChild<CText>("Name")!.text} {cell.GetChild<CText>("Desc")!.text}"));
        Hands.Tap(cells[1].GetChild<CButton>("BtnUse")!.SceneObject);
        game.Settle();
        Assert.Equal(["Buff_Chill 1"], s_said);
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_script_tells_the_makers_what_happens()
    {
        using PanelGame game = NewGame();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        API.Sdk.Load();
        Script("Shop", "Shop = { OnStart = function() CS.Launch.Lua.UmengServiceManager.Instance:Collect('Sale', { 'Item', 'Price' }, { 'Bow', '7' }) end }");
        API.Gui.ShowPanel("Shop");
        game.Settle();
        Assert.EndsWith("""Sale ["Item","Price"] ["Bow","7"]""", File.ReadLines($"{Folders.Persistent}/reports/analytics.log").Last());
    }

    [Fact]
    public void A_script_arranges_tabs_and_lists()
    {
        using PanelGame game = NewGame();
        PanelGame.Panel("Shop", """
            <Object name='Tabs'><CToggle name='a'/><CToggle name='b'><CImage name='mark'/></CToggle></Object><CToggleGroup name='group'/>
            <LoopList name='list' rect='800x800' cells='Lua'/>
            """);
        Script("Shop", """
            Shop = { OnStart = function() end }
            function Shop:OnShow()
                local group, list = this:GetToggleGroup("Root/group"), this:GetLoopScrollRect("Root/list")
                for number, name in ipairs({ "a", "b" }) do
                    local tab = this:GetToggle("Root/Tabs/" .. name)
                    tab:SetToggleIndex(number)
                    tab.group = group
                end
                local tab = this:GetToggle("Root/Tabs/b")
                tab.graphic = this:GetImage("Root/Tabs/b/mark")
                group.allowSwitchOff = true
                group:SetAllTogglesOff()
                say(group:ActiveToggles().Count .. " " .. tab.checks.Count .. " " .. tab.checkbacks.Count)
                group:SelectedIndex(2)
                list.SelectedIndex = 3
                say(group:ActiveToggles()[0].Name .. " " .. tab.graphic.Name .. " " .. list.m_SelectedIndex)
            end
            """);
        API.Gui.ShowPanel("Shop");
        game.Settle();
        Assert.Equal(["0 0 0", "b mark 3"], s_said);
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Theory]
    [InlineData("OnStart")]
    [InlineData("OnShow")]
    [InlineData("OnHide")]
    [InlineData("OnDestroy")]
    public void A_broken_script_leaves_no_panel_behind(string broken)
    {
        using PanelGame game = NewGame();
        List<string> told = [];
        Log.Written += (_, line) => told.Add(line);
        Script("Shop", $"{Shop} function Shop:{broken}() error('oh') end");
        API.Gui.ShowPanelLow("Hud");
        foreach (Action<string> close in new Action<string>[] { API.Gui.HidePanel, API.Gui.DestroyPanel })
        {
            API.Gui.ShowPanel("Shop", VarStore.CreateVarStore().AddInt(1));
            game.Settle();
            Assert.True(API.Gui.TryGetShowPanel("Shop", out _));
            told.Add($"{Record.Exception(() => close("Shop"))}");
            game.Settle();
            Check();
        }
        Assert.False(API.Gui.HasPanel("Shop"));
        game.Log.Take();
        Assert.Contains("Shop:5: oh", string.Concat(told));

        void Check()
        {
            Assert.Equal((false, true, true), (API.Gui.TryGetShowPanel("Shop", out _), API.Gui.TryGetShowPanel("Hud", out _), game.World.SceneObject.ActiveSelf));
            s_said.Clear();
            Hands.Tap(new System.Numerics.Vector2(540f, 960f));
            game.Settle();
            Assert.Equal(["tap"], s_said);
        }
    }

    [Theory]
    [InlineData("", "there is no table")]
    [InlineData("Shop = = 3", "XLuaManager::CreateLuaEvn exception => Shop:1:")]
    public void A_panel_without_its_script_is_never_seen(string script, string complaint)
    {
        using PanelGame game = NewGame();
        Script("Shop", script);
        API.Gui.ShowPanel("Shop");
        game.Settle();
        Assert.False(API.Gui.TryGetShowPanel("Shop", out _));
        API.Gui.DestroyPanel("Shop");
        game.Settle();
        Assert.Empty(SceneObject.FindWithTag("UIRoot")!.GetComponentsInChildren<CPanel>());
        Assert.Equal(script != "", game.Log.Take().Any(line => line.Contains(complaint)));

        PanelGame.SubPanel("Row");
        Script("Row", script);
        Script("Shop", Shop);
        API.Gui.ShowPanel("Shop", VarStore.CreateVarStore().AddInt(1));
        game.Settle();
        LuaSubIPanel? row = API.Gui.ShowSubPanel(0, (LuaIPanel)API.Gui.GetPanel("Shop")!);
        game.Settle();
        Assert.Equal((script == "", false), (row?.SubPrefab != null, row is not null && row.IsShow()));
    }

    // What the service's script does in its steps, and what comes of opening it twice and going back.
    [Theory]
    [InlineData("true", "Create Start", true, " is already created , don't create again !", "Stop Destroy")]
    [InlineData("false", "Create Start Stop", false, "", "")]
    [InlineData("error('oh')", "Create Start Stop", false, "LuaService::Start exception => Trade:", "")]
    public void A_script_can_be_a_service(string start, string opened, bool runs, string complaint, string closed)
    {
        using PanelGame game = NewGame();
        Script("Trade", $$"""
            Trade = {}
            function Trade:Create() say("Create") return true, { name = "trade" } end
            function Trade:Start(store) say("Start") return {{start}} end
            function Trade:Stop() say("Stop") return true end
            function Trade:Destroy() say("Destroy") return true end
            function Trade:Reset() return true end
            """);
        API.UIService.LuaOpen("Trade");
        Assert.Equal(opened, string.Join(' ', s_said));
        Assert.Equal((runs, !runs, runs), (API.UIService.LuaStateRunning("Trade"), API.UIService.LuaStateStoped("Trade"), API.UIService.HasPopService()));
        Assert.Equal("trade", ((LuaService)API.UIService.LuaGet("Trade")!).Self!["name"]);
        if (runs)
        {
            API.UIService.LuaOpen("Trade");
        }
        Assert.Contains(complaint, string.Join('\n', game.Log.Take()));
        s_said.Clear();
        Assert.Equal(runs, API.UIService.Back());
        Assert.False(API.UIService.Back());
        Assert.Equal(closed, string.Join(' ', s_said));
    }

    private sealed class Data : LuaDataServiceManager;

    [Theory]
    [InlineData("Scene")]
    [InlineData("Data")]
    public void Scenes_and_data_have_folders_of_their_own(string folder)
    {
        using PanelGame game = NewGame();
        Resources.Give($"Config/Lua/{folder}/Oasis.lua", new TextAsset($$"""
            Oasis = {}
            function Oasis:Create() return true, self end
            function Oasis:Start(store) CS.{{typeof(ScriptTests).FullName}}.Say("{{folder}} " .. store:GetInt() .. " " .. tostring(this)) return true end
            function Oasis:Stop() return true end
            function Oasis:Destroy() return true end
            function Oasis:Reset() return this:DispatchEvent(7, nil) end
            """));
        LuaServiceBaseManager services = folder == "Data" ? new Data() : API.SceneService;
        services.LuaOpen("Oasis", VarStore.CreateVarStore().AddInt(3));
        Assert.Equal([$"{folder} 3 Oasis"], s_said);
        if (services.LuaGet("Oasis") is LuaDataService data)
        {
            data.AddEventListener(7, _ => s_said.Add("told"));
            Assert.True(data.Reset());
            Assert.Equal("told", s_said[^1]);
        }
        services.LuaClose("Oasis");
        Assert.Null(services.LuaGet("Oasis"));
    }

    [Fact]
    public void The_packaged_managers_answer_to_everything()
    {
        using PanelGame game = NewGame();
        LuaSceneManager scenes = new();
        LuaDataManager data = new();
        Assert.Equal((true, true), (scenes.Create(), data.Create()));
        scenes.Init();
        scenes.OnEnterScene(3, null);
        scenes.OnLeaveScene(3);
        scenes.ResetGame();
        scenes.GoBackLogin();
        scenes.Destory();
        data.LoginOpen();
        data.OpenEntryService();
        data.CloseEntryService();
        data.Reset();
        data.LoginClose();
        data.Destory();
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Fact]
    public void Each_panel_has_sub_panels_of_its_own()
    {
        using PanelGame game = NewGame();
        const string row = "function Row:OnStart() return {} end function Row:OnHide() say('hide') end function Row:OnDestroy() say('destroy') end";
        Script("Shop", Shop);
        Script("Bag", Shop.Replace("Shop", "Bag"));
        Script("Row", $"Row = {{}} function Row:OnShow(store) say('row ' .. (store and store:GetInt() or 0)) end {row}");
        PanelGame.Panel("Bag", "<CSubFrame><Frame subIndex='0' frameName='Row'/></CSubFrame>");
        PanelGame.SubPanel("Row");
        foreach (string name in new[] { "Shop", "Bag" })
        {
            API.Gui.ShowPanel(name, VarStore.CreateVarStore().AddInt(0));
        }
        game.Settle();
        s_said.Clear();
        LuaIPanel shop = (LuaIPanel)API.Gui.GetPanel("Shop")!, bag = (LuaIPanel)API.Gui.GetPanel("Bag")!;

        // Asked for twice while it loads, it is shown once; given up while it loads, never.
        LuaSubIPanel first = API.Gui.ShowSubPanel(0, shop, VarStore.CreateVarStore().AddInt(4))!;
        Assert.Same(first, API.Gui.ShowSubPanel(0, shop));
        API.Gui.HideSubPanel(API.Gui.ShowSubPanel(0, bag));
        game.Settle();
        Assert.Equal(["row 4"], s_said);
        Assert.Equal((true, false, true), (first.IsShow(), API.Gui.HasSubPanel(bag, "Row"), API.Gui.HasSubPanel(0, shop)));

        LuaSubIPanel second = API.Gui.ShowSubPanel(0, bag)!;
        game.Settle();
        API.Gui.HideSubPanel(shop, "Row");
        Assert.Equal((false, true), (first.IsShow(), second.IsShow()));
        API.Gui.DestroyAllSubPanel(bag);
        API.Gui.DestroyAllSubPanel(shop);
        Assert.Equal(["row 4", "row 0", "hide", "hide", "destroy", "destroy"], s_said);
        Assert.Equal((null, null), (first.SubPrefab, second.SubPrefab));
        Assert.Null(API.Gui.ShowSubPanel(3, shop));
        Assert.Equal("Error: GuiSubSystem::ShowSubPanel not found SubPanel, index = 3", game.Log.Take()[^1]);
        Assert.Equal((false, false), (API.Gui.HasSubPanel(null!, "Row"), API.Gui.TryGetSubPanel(null!, "Row", out _)));
        Assert.StartsWith("Error: GuiHelper::TryGetSubPanel SubName = Row Exception = ", game.Log.Take()[^1]);
    }

    /// <summary>Nothing but scripts uses some of this, so nobody else notices when it can no longer be called.</summary>
    [Theory]
    [InlineData("this:TryGetChild('Root/btn')", "true btn")]
    [InlineData("UI.Kit.UGUIUtility.TryGetChild(UI.Kit.CButton, 'Root/btn', this.uiPrefab)", "true btn")]
    [InlineData("this:GetComponent('Velmora.Engine.HitArea', 'Root/btn')", "btn")]
    [InlineData("this:GetComponent('Nobody', 'Root/btn')", "nil")]
    [InlineData("this:GetText('Root/btn')", "nil Error: Shop::GetText not found name = Root/btn")]
    [InlineData("UI.Kit.UGUIUtility.SetActive(this:GetRectTransform('Root/btn'), false), this:GetRectTransform('Root/btn').LocalScale", "nil <0, 0, 0>")]
    [InlineData("this.uiPrefab:GetComponent(UI.Kit.CViewPopUP):Back(2, function() say 'back' end) > 0.1", "true back")]
    [InlineData("UI.Effects.AutoScaleMono.StartScaleAnimation(this:GetGameObject('Root/btn'), 1, 1.5, 1), this:GetComponent('GameLogic.UI.Effects.AutoScaleMono', 'Root/btn').maxScale", "nil 1.5")]
    [InlineData("UI.LuaTools.GetAutoFormatString('{0}, {1}', VarStore.CreateVarStore():AddString('a'):AddString('b'))", "a, b")]
    [InlineData("#UI.LuaTools.Split('a,b', ',')", "2")]
    [InlineData("UI.LuaTools.EX_ClearChild(this:GetRectTransform('Root'), 0), this:GetRectTransform('Root').ChildCount", "nil 0")]
    public void Scripts_reach_the_kit(string call, string expected)
    {
        using PanelGame game = NewGame();
        Script("Shop", $"{Shop} function Shop:OnShow() local all = table.pack({call}) for i = 1, all.n do say(tostring(all[i])) end end");
        API.Gui.ShowPanel("Shop");
        game.Settle();
        Assert.Equal(expected, string.Join(' ', s_said.Concat(game.Log.Take())));
    }

    /// <summary>Whoever writes a panel or a script begins with these, so they have to work.</summary>
    [Fact]
    public void The_examples_in_the_readme_work_together()
    {
        using PanelGame game = new();
        string text = File.ReadAllText(Path.Combine(Resources.Folder, "../../content/README.md"));
        string[] examples = [.. Regex.Matches(text[text.IndexOf("## Panels", StringComparison.Ordinal)..], "```(?:xml|lua)\n(.*?)```", RegexOptions.Singleline).Select(match => match.Groups[1].Value)];
        PanelGame.Template("Shop", examples[0]);
        foreach ((int i, string name) in new[] { "Shop", "ShopRow", "ShopService", "Patch" }.Index())
        {
            PanelGame.Script(name, examples[i + 1]);
        }
        XLuaManager.Ins.CreatePanel("Patch");
        API.UIService.LuaOpen("ShopService", VarStore.CreateVarStore().AddInt(250));
        game.Settle();
        SceneObject shop = API.Gui.GetPanel("Shop")!.uiPrefab!;
        Assert.Equal("250 gold", shop.FindChild("Root/Skin/txtGold")!.GetComponent<CText>()!.text);
        Hands.Tap(shop.FindChild("Root/Skin/Wares")!.GetComponentsInChildren<CButton>()[1].SceneObject);
        game.Settle();
        Hands.Tap(shop.FindChild("Root/Skin/TitleBand/btnClose")!);
        game.Settle();
        Assert.Equal((false, false), (API.Gui.HasPanel("Shop"), API.UIService.HasPopService()));
        string[] log = game.Log.Take();
        Assert.Contains("Info: buy Bow", log);
        Assert.Contains("Info: back", log);
        Assert.DoesNotContain(log, line => line.StartsWith("Error"));
    }
}
