using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.UI;
using Launch;
using Velmora.GameLogic.Tests.UI;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class SceneTests : IDisposable
{
    private readonly PanelGame _game = new();
    private static readonly List<string> s_said = [];

    private static bool IsCovered => API.Gui.TryGetShowPanel<TransitionPanel>(out _);

    public void Dispose() => _game.Dispose();

    private static void Say(string text) => s_said.Add(text);

    public class ShopService : BaseService
    {
        public override bool Stop()
        {
            Say($"shop stops, animations {(API.Gui.switching ? "off" : "on")}");
            return base.Stop();
        }
    }

    [Fact]
    public void The_game_begins_with_the_login_scene()
    {
        Begin();
        Assert.Equal((SceneType.LoginScene, SceneType.None, true), (API.Scene.CurSceneType, API.Scene.PrevSceneType, API.SceneService.StateRunning<LoginSceneService>()));
        Assert.Equal(["enter 1 covered"], s_said);
        Assert.Equal((false, false), (IsCovered, API.Gui.switching));
        _game.Host.RunUntil(() => API.Config is not null);
        Assert.NotNull(API.Config);
        Assert.DoesNotContain(_game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Theory]
    [InlineData("CS.GameLogic.Server.ServerManager, 'Load'")]
    [InlineData("CS.GameLogic.Client.LoginSceneService, 'Start'")]
    public void A_game_that_cannot_begin_says_so_and_ends(string method)
    {
        Begin($"hotfix({method}, function() error('broken') end)");
        Assert.False(IsCovered);
        Assert.Contains("broken", string.Concat(_game.Log.Take()));
        _game.Settle();
        Hands.Tap(SceneObject.FindComponent<GuideMessageBox>()!.btnSure.SceneObject);
        _game.Settle();
        Assert.True(App.IsQuitting);
    }

    [Fact]
    public void Going_back_to_the_login_gives_up_all_of_the_player()
    {
        Begin();
        _game.Host.RunUntil(static () => API.Config is not null && API.Gui.TryGetShowPanel<LoginPanel>(out _));
        HeroGame.Enter();
        Assert.True(_game.Host.RunUntil(static () => HeroGame.IsIn(SceneType.MainScene)));
        API.UIService.OpenGround<ShopService>();
        CommonService shared = Singler<CommonService>.Ins;
        shared.LuaOpen(CommonUIHelper.WaitPopPanelService, VarStore.CreateVarStore().AddInt(60).AddString("Wait").AddDelegate(null));
        Assert.True(shared.LuaStateRunning(CommonUIHelper.WaitPopPanelService));
        API.CommonUI.ShowMsgBox("Hello", (int)PopWindowType.OK);
        _game.Settle();
        Timer timer = Timer.Get();
        timer.Init(1f, 0);
        timer.Start();
        s_said.Clear();
        API.Scene.GoBackLogin();
        Assert.Equal(["go back", "leave 3 covered", "shop stops, animations off", "enter 1 covered", "reset"], s_said);
        Assert.Equal((SceneType.LoginScene, SceneType.MainScene, true), (API.Scene.CurSceneType, API.Scene.PrevSceneType, API.SceneService.StateRunning<LoginSceneService>()));
        Assert.Equal((false, false, false, false), (IsCovered, API.Gui.switching, timer.runing, shared.LuaStateRunning(CommonUIHelper.WaitPopPanelService)));
        // The player sees the cover, and then the login.
        while (!API.Gui.TryGetShowPanel<LoginPanel>(out _))
        {
            Assert.Equal(Layers.UI, SceneObject.Find("TransitionPanel")!.Layer);
            _game.Host.Step();
        }
        _game.Host.Run(1f);
        Assert.Equal(["LoginPanel"], SceneObject.FindWithTag("UIRoot")!.GetComponentsInChildren<CPanel>().Select(static panel => panel.SceneObject.Name));
        // There is nowhere to go back to.
        s_said.Clear();
        API.Scene.GoBackLogin();
        Assert.Equal(["go back"], s_said);
        Assert.False(IsCovered);
        Assert.DoesNotContain(_game.Log.Take(), line => line.StartsWith("Error"));
    }

    [Theory]
    [InlineData("CS.GameLogic.UI.GuiHelper, 'ResetDeep'")]
    [InlineData("CS.GameLogic.UI.CameraManager, 'Reset'")]
    [InlineData("CS.GameLogic.Server.ServerManager, 'Reset'")]
    public void A_failure_on_the_way_leaves_nobody_between_two_scenes(string method)
    {
        Begin();
        Switch(SceneType.MainScene);
        Patch($"hotfix({method}, function() error('broken') end)");
        Switch(SceneType.LoginScene);
        Assert.Equal((SceneType.LoginScene, true, false), (API.Scene.CurSceneType, API.SceneService.StateRunning<LoginSceneService>(), API.Gui.switching));
        Assert.Contains("broken", string.Concat(_game.Log.Take()));
    }

    private static void Switch(SceneType type) => API.GameEvent.Send(GameEventId.SCENE_SWITCH, VarStore.CreateVarStore().AddEnum(type));

    private static void Patch(string patch)
    {
        string luaKey = "";
        Resources.Give("Config/Lua/Manager/Patch.lua", new TextAsset(patch));
        XLuaManager.Ins.CreateLuaManagerEvn("Patch", new LuaSceneManager(), ref luaKey);
    }

    /// <summary>Ends the launch, with a script that tells what it hears.</summary>
    private void Begin(string patch = "")
    {
        s_said.Clear();
        string where = $"(CS.{typeof(SceneTests).FullName}.IsCovered and ' covered' or '')";
        Resources.Give("Config/Lua/Manager/LuaSceneManager.lua", new TextAsset($$"""
            local say = CS.{{typeof(SceneTests).FullName}}.Say
            LuaSceneManager = {}
            function LuaSceneManager:Create() return true, self end
            function LuaSceneManager:Init() end
            function LuaSceneManager:OnEnterScene(scene) say('enter ' .. scene .. {{where}}) end
            function LuaSceneManager:OnLeaveScene(scene) if scene ~= 0 then say('leave ' .. scene .. {{where}}) end end
            function LuaSceneManager:ResetGame() say('reset') end
            function LuaSceneManager:GoBackLogin() say('go back') end
            function LuaSceneManager:Destory() end
            """));
        if (patch.Length > 0)
        {
            Patch(patch);
        }
        AllocUtils.Init(new HashSet<string> { "GameLogic" });
        API.Sdk.Load();
        API.Serializer.Load();
        new SceneObject("Game").AddComponent<API>();
        _game.Host.Step();
        GuideManager.Ins.Start();
    }
}
