using GameLogic.Client;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Five panels over each other, each with its own way out. For steps that no panel of the game is needed for.</summary>
internal static class Pile
{
    private const string WayOut = "Root/Skin/TitleBand/btnClose";

    private const float Patience = 5f;

    // From back to front. A window hides the panels behind it, and the world.
    private static readonly (string Name, string Rect, bool IsWindow)[] s_panels =
    [
        ("Hint", "760x400 at 0,560", false), ("Map", "fill in 36", true), ("Bag", "fill in 36", true), ("Tip", "760x640 at -60,160", false), ("Question", "760x400 at 60,-340", false),
    ];

    public static void Open()
    {
        foreach ((string name, string rect, bool isWindow) in s_panels)
        {
            string flags = isWindow ? "disableScene='true' disaleRendererOther='true'" : "";
            string template = $"<Panel><CPanel {flags}/><Skin rect='{rect}'><TitleBand title='{name}'/></Skin></Panel>";
            Resources.Give(ResourceDefine.UIPATH + name, Importers.Template(name, template));
            Resources.Give($"{ResourceDefine.LUA_ROOT_MODULE}{name}.lua", new TextAsset($$"""
                {{name}} = {}
                function {{name}}:OnStart() this:BindButtonClick("{{WayOut}}", function() API.Gui:HidePanel("{{name}}") end) end
                function {{name}}:OnShow() end
                function {{name}}:OnHide() end
                function {{name}}:OnDestroy() end
                """));
            API.Gui.ShowPanel(name);
        }
    }

    /// <summary>
    /// Opens the panels and closes all but one, the named one first and the others in every order, so quickly that they
    /// are still on their way. Each time the last one has to be there, its way out in reach, and the world where nothing covers it.
    /// </summary>
    public static async Task Shuffle(string first)
    {
        int round = 0;
        foreach ((string Name, string, bool IsWindow)[] order in Orders(s_panels).Where(order => order[0].Name == first))
        {
            // All at once, or one or two frames apart.
            int pause = round++ % 3;
            foreach ((string name, _, _) in s_panels)
            {
                API.Gui.ShowPanel(name);
                await Frames(pause);
            }
            foreach ((string name, _, _) in order[..^1])
            {
                API.Gui.HidePanel(name);
                await Frames(pause);
            }
            (string left, _, bool isWindow) = order[^1];
            await Player.Until(() => Look(left, isWindow), Patience);
            API.Gui.HidePanel(left);
        }
    }

    private static bool Look(string left, bool isWindow)
    {
        string seen = string.Join(", ", s_panels.Select(panel => panel.Name).Where(name => API.Gui.TryGetShowPanel(name, out _)));
        if (seen != left)
        {
            throw new Fault($"'{seen}' is seen instead of '{left}'");
        }
        Sight.Middle(left, WayOut);
        return API.Camera.mainCamera!.SceneObject.ActiveSelf != isWindow ? true : throw new Fault($"behind '{left}' the world is {(isWindow ? "still" : "not")} drawn");
    }

    private static async Task Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            await Task.Yield();
        }
    }

    private static IEnumerable<T[]> Orders<T>(T[] rest) =>
        rest.Length < 2 ? [rest] : rest.SelectMany(first => Orders([.. rest.Where(other => !Equals(other, first))]).Select(others => (T[])[first, .. others]));
}
