using System.Numerics;
using System.Text;
using GameLogic.UI;
using Velmora.BasicLib.Tests;
using Velmora.Engine;

namespace Velmora.GameLogic.Tests.UI;

/// <summary>A game without a window, with the panels and scripts that a test gives it.</summary>
internal sealed class PanelGame : IDisposable
{
    /// <param name="realTime">See <see cref="HeadlessHost"/>.</param>
    public PanelGame(bool realTime = false)
    {
        Host = new HeadlessHost(realTime);
        Log = new LogLines();
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        ResourceDefine.InitAllPath();
        Put("<Interface/>");
        World = new SceneObject("World") { Tag = "MainCamera" }.AddComponent<Camera>();
        XLuaManager.Ins.InitLuaEnv();
    }

    public HeadlessHost Host { get; }

    public LogLines Log { get; }

    public Camera World { get; }

    public static SceneObject Put(string template) => SceneObject.Instantiate(Make("Template", template));

    /// <summary>Gives a panel's template: what stands in its root, and its flags.</summary>
    public static void Panel(string name, string content = "", string flags = "") => Template(name, $"<Panel><CPanel {flags}/>{content}</Panel>");

    public static void Template(string name, string template) => Resources.Give(ResourceDefine.UIPATH + name, Make(name, template));

    public static void SubPanel(string name) =>
        Resources.Give(ResourceDefine.UI_SUB_PATH + name, Make(name, "<Canvas rect='fill'><Raycaster/></Canvas>"));

    /// <summary>Gives a script below the folder of modules.</summary>
    public static void Script(string name, string text) => Resources.Give($"{ResourceDefine.LUA_ROOT_MODULE}{name}.lua", new TextAsset(text));

    /// <summary>Runs the time that any animation takes.</summary>
    public void Settle() => Host.Run(0.5f);

    /// <summary>Taps the message box away until no message is left, and gives what it said.</summary>
    public List<string> AnswerMessages()
    {
        List<string> texts = [];
        Settle();
        while (API.Gui.TryGetShowPanel("NorPopPanel", out BaseIPanel? panel) && texts.Count < 9)
        {
            texts.Add(panel.uiPrefab!.FindChild("Root/Box/Text")!.GetComponent<Text>()!.Content);
            Hands.Tap(panel.uiPrefab.FindChild("Root/Box/Answers/btnSure")!);
            Host.RunUntil(() => !API.Gui.HasPanel("NorPopPanel"), 0.5f);
        }
        return texts;
    }

    public void Dispose() => Host.Dispose();

    private static SceneObject Make(string name, string template) =>
        (SceneObject)Importers.Import(new AssetFile(name, ".xml", Encoding.UTF8.GetBytes(template)))!;
}
