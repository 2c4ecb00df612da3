using System.Numerics;
using System.Reflection;
using GameLogic.Screens;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

/// <summary>A game without a window, with the panels and scripts that a test gives it.</summary>
internal sealed class PanelGame : IDisposable
{
    /// <inheritdoc cref="HeadlessHost(bool, string?)"/>
    public PanelGame(bool realTime = false, string? home = null)
    {
        Host = new HeadlessHost(realTime, home);
        Log = new LibraryLog();
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        ResourceDefine.InitAllPath();
        Put("<Interface/>");
        World = new SceneObject("World") { Tag = "MainCamera" }.AddComponent<Camera>();
        XLuaManager.Ins.InitLuaEnv();
    }

    public HeadlessHost Host { get; }

    public LibraryLog Log { get; }

    public Camera World { get; }

    public static SceneObject Put(string template) => SceneObject.Instantiate(Importers.Template("Template", template));

    /// <summary>Gives a panel's template: what stands in its root, and its flags.</summary>
    public static void Panel(string name, string content = "", string flags = "") => Template(name, $"<Panel><CPanel {flags}/>{content}</Panel>");

    public static void Template(string name, string template) => Resources.Give(ResourceDefine.UIPATH + name, Importers.Template(name, template));

    public static void SubPanel(string name) =>
        Resources.Give(ResourceDefine.UI_SUB_PATH + name, Importers.Template(name, "<Canvas rect='fill'><Raycaster/></Canvas>"));

    /// <summary>Gives a script below the folder of modules.</summary>
    public static void Script(string name, string text) => Resources.Give($"{ResourceDefine.LUA_ROOT_MODULE}{name}.lua", new TextAsset(text));

    /// <summary>What the message box says, once it has opened.</summary>
    private static string? Message =>
        API.Gui.TryGetShowPanel("NorPopPanel", out BaseIPanel? panel) && !panel.isTweenning ? panel.uiPrefab!.FindChild("Root/Box/Text")!.GetComponent<Text>()!.Content : null;

    /// <summary>How many pieces of equipment, boxes and payloads somebody has taken from their pools.</summary>
    public static (int Equips, int Boxes, int Stores) Held
    {
        get
        {
            object stores = typeof(VarStore).GetField("s_varStores", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null)!;
            return (ObjectPoolEx<Equip>.CountActive, ObjectPoolEx<BoxItem>.CountActive, ((VarStorePool<VarStore>)stores).countActive);
        }
    }

    /// <summary>The effect that was heard last, since <see cref="Listen"/>.</summary>
    public static string? Effect => SceneObject.Find("[ObjectAudio]")!.GetComponent<AudioSource>()!.Clip?.Name;

    /// <summary>Lets the game make sounds from now on.</summary>
    public static void Listen() => API.Sound.Init(true, 1f, true, 1f, API.Gui.uiCamera, API.Serializer.GetSerializer<SoundSerializer>()!);

    /// <summary>Gives the screens their real texts.</summary>
    public static void LoadTexts()
    {
        string texts = ResourceDefine.LANGUAGE_PATH;
        TextManager.Ins.Init(texts + "UiString", texts + "SystemString", texts + "TaskString", texts + "Filter", null);
    }

    /// <summary>What stands at a path on a panel.</summary>
    public static SceneObject Find(string panel, string path) => ((BaseIPanel)API.Gui.GetPanel(panel)!).uiPrefab!.FindChild(path)!;

    /// <summary>Runs the time that any animation takes.</summary>
    public void Settle() => Host.Run(0.5f);

    /// <summary>Has scripts and physics let go of what is gone, as they do by themselves now and then.</summary>
    public void Sweep()
    {
        string luaKey = "";
        Resources.Give("Config/Lua/Manager/Sweep.lua", new TextAsset("collectgarbage()"));
        // Scripts and the game hold each other's objects, so it takes turns.
        for (int i = 0; i < 6; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Host.Step();
            XLuaManager.Ins.CreateLuaManagerEvn("Sweep", new LuaSceneManager(), ref luaKey);
            Physics.Ray(default, Vector3.UnitY, 1f, 1, out _);
        }
    }

    /// <summary>Waits for the message box to say these texts, taps each away, and sees that no other one comes.</summary>
    public void ExpectMessages(params string[] texts)
    {
        foreach (string text in texts)
        {
            Assert.True(Host.RunUntil(() => Message == text), $"The player should be told {text}, not {Message ?? "nothing"}.");
            // Nobody has read it sooner.
            Host.Run(0.5f);
            Hands.Tap(Find("NorPopPanel", "Root/Box/Answers/btnSure"));
            Host.Step();
        }
        Settle();
        Assert.True(Host.RunUntil(() => Message is null), $"The player is told {Message} as well.");
    }

    public void Dispose() => Host.Dispose();
}
