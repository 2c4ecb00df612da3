using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.UI;
using Velmora.Engine;
using Language = Launch.Language;

namespace Velmora.Gallery;

/// <summary>Panels as the game shows them: one in each band, opened in no order, and one with a sub-panel.</summary>
internal sealed class PanelsSheet : Sheet
{
    // From back to front.
    private static readonly (string Name, short Depth)[] s_bands =
    [
        ("Lowest", Depth.DEEP_LOWEST), ("Low", Depth.DEEP_LOW), ("Middle", Depth.DEEP_MIDDLE), ("Guide", Depth.DEEP_GUIDE),
        ("High", Depth.DEEP_HIGH), ("Higher", Depth.DEEP_HIGHER), ("Highest", Depth.DEEP_HIGHEST),
    ];

    private sealed class Hint() : SharpIPanel("Hint");

    protected override void Draw()
    {
        Game.Begin(Language.LanguageType.English);
        foreach (int i in new[] { 3, 0, 6, 2, 5, 1, 4 })
        {
            (string name, short depth) = s_bands[i];
            Give(name, $"""
                <Panel><Skin rect="center 640x440 at {i * 60 - 180},{640 - i * 210}">
                  <TitleBand title="{name}"/>
                  <CText name="txt" rect="bottom *x120 in 48,72" fontSize="42" color="#EFE3C8"/>
                </Skin></Panel>
                """, """this:GetText("Root/Skin/txt").text = "Depth " .. this.deep""");
            API.Gui.ShowSynch(name, null, depth, isResident: false);
        }
        Run(0.5f);
        Shoot();

        // The front one closes, and the next is touched.
        API.Gui.HidePanel("Highest");
        Hands.Tap(new Vector2(300f, 300f));
        Run(0.08f);
        Shoot();

        Give("Codex", """
            <Panel><Skin rect="fill in 60,240">
              <TitleBand title="Codex"/>
              <CSubFrame name="Page" rect="fill in 48,160,48,48"><Frame subIndex="0" frameName="Beetle"/></CSubFrame>
            </Skin></Panel>
            """, "API.Gui:ShowSubPanel(0, this)");
        Give("Beetle", """
            <SubPanel>
              <Image rect="fill" sprite="CommonUI/Well"/>
              <CText rect="fill in 48" fontSize="42" color="#EFE3C8" content="This page is a panel's part, with a script and a template of its own."/>
            </SubPanel>
            """, "", ResourceDefine.UI_SUB_PATH);
        Give("Hint", """
            <Panel><Image name="Tip" rect="bottom 760x140 in 0,64" sprite="CommonUI/Tip">
              <CText rect="fill in 40,20" fontSize="34" alignment="center" color="#EFE3C8" content="This one has a class instead of a script."/>
            </Image></Panel>
            """, "");
        API.Gui.ShowPanelHighestSynch("Codex");
        API.Gui.ShowPanelHighestSynch<Hint>();
        Run(0.5f);
        Shoot();
    }

    private static void Give(string name, string template, string onShow, string? folder = null)
    {
        Resources.Give((folder ?? ResourceDefine.UIPATH) + name, Game.Make(name, template));
        Resources.Give($"{ResourceDefine.LUA_ROOT_MODULE}{name}.lua", new TextAsset($$"""
            {{name}} = {}
            function {{name}}:OnStart() end
            function {{name}}:OnShow() {{onShow}} end
            function {{name}}:OnHide() end
            function {{name}}:OnDestroy() end
            """));
    }
}
